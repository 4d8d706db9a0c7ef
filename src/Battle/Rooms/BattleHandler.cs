/*
 * Declares the callbacks through which a battle mode reacts to rooms, heroes and monsters;
 * BattleManager.Init picks the implementation from the mode.
 */
namespace GameFramework;


/// <summary>What a mode makes of what happens in a battle.</summary>
public abstract class BattleHandler
{
    public abstract void OnConfirmBackToHome();

    public abstract void OnEnterRoom(Room room);

    public abstract void OnExitRoom(Room room);

    public abstract void OnRoomGenerateEnterDoor(Room room, bool completeStage);

    public abstract bool CheckCanOpenDoor();

    public abstract Room GetStartRoom(int stageId);

    /// <summary>
    /// Runs from BattleManager.CreatePlayer once the hero has its initial skills, just before it is
    /// placed at the origin.
    /// </summary>
    public abstract void OnCreateEntityHero(EntityHero hero);

    public abstract void OnHeroDeadFinish(EntityHero hero);

    public abstract void OnGiveUpReborn();

    public abstract void OnReborn(EntityHero hero);

    public abstract void OnMonsterDead(EntityMonsterBase monster);

    public abstract void RecordKillMonster(EntityMonsterBase monster);
}
