/*
 * Runs a main stage battle from its start or resumption to its end. RoomGenerateBase asks it for
 * the first room, for leave to open the door and for what happens on the way out. Progress,
 * rewards and the hero's health go to the server through Report, which first sends again whatever
 * failed before. The running state lies in BattleModel, BattleManager and EntityManager; only the
 * failed reports are kept here.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;

namespace GameFramework;

/// <summary>The main mode's battle: the server keeps it after every room, and pays at its end.</summary>
public sealed class AdvBattleHandler : BattleHandler
{
    /// <summary>
    /// The item id under which ListRewards puts gold among the other rewards.
    /// </summary>
    private const int Gold = 1;

    // What the server could not keep, as on a full disk.
    private readonly List<IMessage> unheard = [];

    public override Room GetStartRoom(int stageId)
    {
        // An interrupted battle goes on at its saved place; without one it starts at 0.
        var index = BattleModel.UncompletedBattleData?.GetChapterIndex(MainStageModel.CurrentSubStageGameData!) ?? 0;
        BattleModel.EnterChapter(index);
        return new Room(stageId, index, RandomRoomAssetName(BattleManager.BattleModeData!.GetRoomAssetNames(index)));
    }

    public override void OnCreateEntityHero(EntityHero hero)
    {
        // Only a resumed battle brings saved health; a new one keeps what the hero was created
        // with.
        if (BattleModel.UncompletedBattleData is not { } battle) return;
        // More than the number can hold comes back below 0.
        if (battle.hp >= 0) hero.entityData.InitHP(battle.hp);
        // OnHeroDeadFinish reports a health of 0, so a battle broken off at that point can come
        // back with a hero who has to die again.
        if (hero.ShouldDie()) hero.Dead();
    }

    public override bool CheckCanOpenDoor()
    {
        // The order matters: passing true may call the next wave, which must not happen once the
        // battle is decided.
        if (BattleManager.IsDecided || !BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(true)) return false;
        // Drops are let in only after the fight, so the check below can refuse until they have all
        // arrived, and has to be asked again.
        DropItemMgr.absorbEnabled = true;
        if (BattleModel.UsedLevelUpCount < BattleModel.LevelUpCount || !DropItemMgr.IsAllDropItemAbsorbed() || MapCreator.HasMapEventEntity) return false;
        if (BattleManager.RoomGenerate.ChapterIndex == 0) SendFirstRoomReward();
        return true;
    }

    public override void OnEnterRoom(Room room)
    {
    }

    public override void OnExitRoom(Room room) => SendRoomProgressToServer(room);

    public override void OnRoomGenerateEnterDoor(Room room, bool completeStage)
    {
        if (!completeStage)
        {
            // The room left still has its own index: leaving room 3 enters chapter 4. ExitRoom
            // follows and reports the room through OnExitRoom.
            BattleModel.EnterChapter(room.ChapterIndex + 1);
            return;
        }
        // EnterDoor skips ExitRoom after the last room, so its progress would go unreported
        // without this call.
        SendRoomProgressToServer(room);
        // This flag tells a finished sub-stage from a refused rebirth, which also calls Decide.
        BattleManager.IsSubStageComplete = true;
        BattleManager.Decide();
    }

    public override void OnHeroDeadFinish(EntityHero hero)
    {
        if (BattleManager.IsDecided) return;
        // Hp is left unset, which Protobuf reads as 0.
        Report(new BattlePlayerHpReq());
        if (BattleModel.RebornWays.Any()) BattleManager.OfferReborn();
        else hero.GiveupReborn();
    }

    public override void OnGiveUpReborn() => BattleManager.Decide();

    public override void OnReborn(EntityHero hero) => Report(new BattlePlayerHpReq { Hp = Cut(hero.entityData.MaxHP) });

    public override void OnMonsterDead(EntityMonsterBase monster)
    {
        RecordKillMonster(monster);
        DropItem(monster);
    }

    public override void RecordKillMonster(EntityMonsterBase monster)
    {
        if (monster.entityType == EntityType.Boss) BattleModel.AddKillBoss(monster.unitID);
        else BattleModel.AddKillMonsters(monster.unitID);
    }

    public override void OnConfirmBackToHome() =>
        NetworkSystem.SendCache(GameProtocolNumber.CmdAbandonBattleReq, null, static data =>
        {
            // If the server refuses, the battle and the guides stay as they are.
            if (!data.isSucceed) return;
            MainStageModel.RefreshDrops();
            if (!GuideSystem.IsGuideEnd("MainStageBattle")) GuideSystem.FinishCurrentGuide();
            if (GuideSystem.IsGuideLocked("Rune"))
            {
                GuideSystem.UnlockGuide("Story", false);
                GuideSystem.UnlockGuide("Rune", false);
            }
            BattleManager.Abandon();
        });

    /// <summary>Called ones and pieces bring nothing.</summary>
    public void DropItem(EntityMonsterBase monster)
    {
        if (monster.IsSummoned || monster.IsDivide || monster.monsterTableData is not { } row) return;
        BattleManager.GenerateDropItem(monster.mountNode.headTop.Position, row);
    }

    public override void ReportAgain()
    {
        // A failed report goes back into the list, so the loop runs over a copy and the list is
        // emptied first.
        var reports = unheard.ToArray();
        unheard.Clear();
        foreach (var report in reports)
            Send(report, isTold: true);
    }

    /// <summary>Reports the battle as it stands, so that it can go on after an interruption.</summary>
    public void SendRoomProgressToServer(Room room)
    {
        // Without a sub-stage or a hero there is nothing to report, and nothing is sent.
        if (MainStageModel.CurrentSubStageGameData is not { } subStage || BattleManager.HeroEntity is not { } hero) return;
        var message = new PassNextRoomReq
        {
            Stage = subStage.StageID,
            SubStage = subStage.SubStageID,
            ChapterId = subStage.GetChapterID(room.ChapterIndex),
            RoomName = room.RoomAssetName,
            Level = hero.entityData.Level,
            Exp = hero.entityData.Exp,
            Hp = Cut(hero.entityData.CurrentHP),
            KillNum = EntityManager.killNumber,
            UsedReborns = hero.entityData.UsedReborns,
            UsedShieldCount = hero.entityData.UsedShieldCount,
            UsedShieldValue = hero.entityData.UsedShieldValue,
            HealthPrice = hero.entityData.HealthPrice,
        };
        message.KillMonsterRecords.AddRange(EntityManager.killMonsterDic.Values);
        message.ItemList.AddRange(ListRewards(BattleModel.RewardGold));
        message.SkillIds.AddRange(hero.learnSkillList);
        Report(message);
    }

    // The server takes rooms in their order only: without one of them, it would take none of those behind it.
    private void Report(IMessage latest)
    {
        // With A and B unheard, reporting C sends A, B, C in that order.
        ReportAgain();
        Send(latest, isTold: false);
    }

    // One reason is enough.
    private void Send(IMessage report, bool isTold) => NetworkSystem.SendCache(report, reply =>
    {
        // Only a failed report is kept. Its first failure leaves IsTold false, and failures of
        // later attempts set it to true.
        if (reply.isSucceed) return;
        unheard.Add(report);
        reply.IsTold = isTold;
    });

    // The gold is a running total, which may be told again; the items are told once.
    private void SendFirstRoomReward()
    {
        var message = new BattleBoxRewardReq();
        message.ItemList.AddRange(ListRewards(BattleModel.RewardGoldInFirstRoom));
        if (message.ItemList.Count == 0) return;
        Report(message);
        // Clearing keeps these items out of the next progress report. The message has its own
        // entries by now, as AddRange has already run through the list.
        BattleModel.RewardList.Clear();
    }

    /// <summary>
    /// Runs only while it is enumerated, so RewardList must stay unchanged until AddRange is done.
    /// </summary>
    private static IEnumerable<ItemProtocol> ListRewards(int gold)
    {
        foreach (var reward in BattleModel.RewardList)
            yield return new ItemProtocol { ItemId = reward.id, ItemCount = reward.count };
        if (gold > 0) yield return new ItemProtocol { ItemId = Gold, ItemCount = gold };
    }

    /// <summary>
    /// A plain cast would turn 3,000,000,000 into -1,294,967,296; this gives 2,147,483,647. Values
    /// below 0 pass unchanged.
    /// </summary>
    private static int Cut(long hp) => (int)Math.Min(hp, int.MaxValue);
}
