/*
 * Takes a monster from its last health to its removal. OnDead does the counting, clears the
 * warning marks and fires the death weapons, then takes one of two ways. Without a split the room
 * is checked at once and the body goes when the death animation is over. With a split the body
 * goes at once, and the room is checked here only if no piece came out.
 */
namespace GameFramework;

/// <summary>How a monster dies: with a last shot, or in pieces that fight on.</summary>
public partial class EntityMonsterBase
{
    private const float DoorDelay = 1;

    protected override void OnDead()
    {
        base.OnDead();
        EntityManager.CountKill(this);
        SoundSystem.PlayOneShot("Battle_MonsterDeath");
        attackCtrl.RecycleEarlyWarning();
        foreach (var skill in combatSkillList)
            skill.RecycleEarlyWarning();
        monsterAI.ChangeState(EntityAIState.Dead);
        BattleManager.RoomGenerate.AStarPath.RecyclePathDebug(this);
        // Must come before Split, which deinitialises this monster.
        FireDeathWeapons();
        if (divideCount >= 1)
        {
            Split();
            return;
        }
        CheckRoom(unitID);
        // Drops what was still queued, so that only the removal is left to run. The wait follows
        // the animation's scaled time.
        mAction.ActionClear();
        mAction.AddActionWaitDelegate(animatorCtrl.GetAnimationScaledTime(AnimationName.Dead), MonsterDeadDestroyDelayTimerFinish);
    }

    private void MonsterDeadDestroyDelayTimerFinish()
    {
        VFXSystem.PlayUnitDeadEffect(mountNode.bodyCenter.Position);
        DeInit();
    }

    private void FireDeathWeapons()
    {
        foreach (var id in unitTableData.DeathWeaponID)
        {
            // Asked again before each weapon, since the target may be gone after the last shot.
            if (AttackTarget == null) return;
            var weapon = new MonsterWeapon();
            weapon.Init(this, id);
            currentWeapon = weapon;
            attackCtrl.UpdateTargetPosition();
            weapon.GetEarlyWarningData();
            SoundSystem.PlayAttackSound(unitID);
            weapon.Attack();
            weapon.DeInit();
        }
    }

    // The pieces open the door when the last of them falls; without any, this one does.
    private void Split()
    {
        var places = FindPlacesForPieces();
        MonsterDeadDestroyDelayTimerFinish();
        var made = 0;
        // With no free place around, the loop doesn't run, made stays 0 and the room is checked
        // below.
        for (var i = 0; i < divideNum && places.Length > 0; i++)
        {
            // A piece that can't be made is skipped, not retried: three wanted with one failure
            // gives two.
            if (MapCreator.CreateDivideUnitEntity(this, divideID, Position) is not { } piece) continue;
            made++;
            // Each draw is independent, so two pieces may land on the same place.
            piece.PlayDividingAnimation(places[GameLogic.Random(0, places.Length)]);
        }
        if (made == 0) CheckRoom(unitID);
    }

    // They jump away from the hero: nobody sees coming what lands on one's own head.
    private Vector3[] FindPlacesForPieces()
    {
        Vector3[] around = [.. MapCreator.GetEmptyGridRingList(Position, 1, 1).Select(MapCreator.GetWorldPosition)];
        if (BattleManager.HeroEntity is not { } hero) return around;
        // Keeps places farther from the hero than this monster is: at distance 3, a place at 4
        // stays and one at 3 or 2 goes. If none stays, the whole ring serves.
        Vector3[] behind = [.. around.Where(place => hero.GetHorizontalDistanceTo(place) > hero.GetHorizontalDistanceTo(Position))];
        return behind.Length > 0 ? behind : around;
    }

    private static void CheckRoom(int deadUnit)
    {
        BattleManager.RoomGenerate.CheckToCreateMapEventEntity(deadUnit);
        BattleManager.RoomGenerate.CheckToOpenDoor(DoorDelay);
    }
}
