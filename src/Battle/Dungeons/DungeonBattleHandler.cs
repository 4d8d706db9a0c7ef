/*
 * Decides how a dungeon's battle runs and ends. CheckCanOpenDoor does more than answer: once
 * nothing is left to do in the room, it sends the hero through the door itself. The win is settled
 * in OnRoomGenerateEnterDoor, a defeat in OnGiveUpReborn, and both end in BattleManager.Decide.
 */
namespace GameFramework;

/// <summary>A dungeon's battle: it is won in the room where it began, and brings experience only.</summary>
public sealed class DungeonBattleHandler : BattleHandler
{
    public override Room GetStartRoom(int stageId) => new(stageId, 0, BattleManager.BattleModeData!.GetRoomAssetNames(0)[0]);

    /// <summary>Drops are taken from the first wave on.</summary>
    public override void OnEnterRoom(Room room) => DropItemMgr.absorbEnabled = true;

    public override void OnExitRoom(Room room)
    {
    }

    public override void OnCreateEntityHero(EntityHero hero)
    {
    }

    public override void OnReborn(EntityHero hero)
    {
    }

    public override void RecordKillMonster(EntityMonsterBase monster)
    {
    }

    /// <returns>Never: a cleared room ends the battle without a door.</returns>
    public override bool CheckCanOpenDoor()
    {
        if (BattleManager.IsDecided || !BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(true)) return false;
        // Level-ups not yet used hold the battle open, as 2 used of 3 would, and so do drops still
        // to be thrown or absorbed.
        if (BattleModel.UsedLevelUpCount < BattleModel.LevelUpCount || !DropItemMgr.IsAllDropItemAbsorbed() || MapCreator.HasMapEventEntity) return false;
        BattleManager.HeroEntity?.SetMoveState(EntityMoveState.ThroughingDoor);
        BattleManager.EnterDoor();
        return false;
    }

    public override void OnRoomGenerateEnterDoor(Room room, bool completeStage)
    {
        if (!completeStage) return;
        // Set before Decide, so that the battle is already marked as won when it is decided.
        BattleManager.IsSubStageComplete = true;
        BattleManager.Decide();
    }

    public override void OnMonsterDead(EntityMonsterBase monster)
    {
        RecordKillMonster(monster);
        // Summoned and divided monsters leave no experience, nor does one without a table row.
        if (monster.IsSummoned || monster.IsDivide || monster.monsterTableData is not { } row) return;
        BattleManager.GenerateDropExp(monster.mountNode.headTop.Position, row);
    }

    public override void OnHeroDeadFinish(EntityHero hero)
    {
        if (BattleManager.IsDecided) return;
        // With one revival allowed, the first death brings the offer; once that is granted, the
        // next death gives up.
        if (DungeonBattleModel.CanRelive) BattleManager.OfferReborn();
        else hero.GiveupReborn();
    }

    public override void OnGiveUpReborn() => BattleManager.Decide();

    public override void OnConfirmBackToHome()
    {
        DungeonModel.GiveUpBattleReq();
        BattleManager.EnableJoy(false);
        BattleManager.Abandon();
    }
}
