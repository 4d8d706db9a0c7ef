/*
 * Pays for a battle in two steps: PayFirstRoom while no room has been left, and End for the rest.
 * The client claims its loot, BattleBounds cuts the claim to what rooms, kills and drops left
 * allow, and Pay hands it over. state.FirstRoom remembers what was paid early, so that End leaves
 * that room out. End also gives the rewards of a win, experience and at times a prize box, then
 * closes the battle.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>What a battle pays: in its first room at once, else at its end.</summary>
internal sealed class BattleResult : Feature
{
    private const int CupsOfWin = 10;
    private const int PrizeBox = 1047;

    [Answers(GameProtocolNumber.CmdBattleBoxRewardReq)]
    public static Answer PayFirstRoom(Player player, BattleBoxRewardReq request)
    {
        var state = player.State<BattleState>();
        // ChapterId is 0 until LeaveRoom accepts the first room, after which this request is
        // refused.
        if (state.Snapshot is not { ChapterId: 0 } battle)
            return ErrorCode.ChapterBattleDataNotStart;
        var bounds = new BattleBounds(player);
        if (!bounds.HasTimeFor(1))
            return ErrorCode.ChapterBattleDataError;
        // The list is made in full before anything joins state.FirstRoom, because the iterator
        // reads it to subtract earlier payments: gold told as 50 and then 80 pays 50 and then 30,
        // within the room's limit.
        var loot = bounds.FirstRoomLoot(request.ItemList).ToList();
        state.FirstRoom.AddRange(loot);
        Pay(player, loot);
        StageFeature.CountDrops(player, battle.Stage, battle.SubStage, loot.Where(static item => item.ItemId != (int)Currency.Gold));
        // Its gold still flies there.
        return new Answer(ErrorCode.NoError).WithoutPushOf((int)Currency.Gold);
    }

    [Answers(GameProtocolNumber.CmdEndBattleReq)]
    public static Answer End(Player player, EndBattleReq request)
    {
        var state = player.State<BattleState>();
        if (state.Snapshot is not { } battle)
            return ErrorCode.ChapterBattleDataNotStart;
        var bounds = new BattleBounds(player);
        var passed = bounds.Left;
        // Only who has left the last room has won.
        var isWin = request.IsWin && passed == bounds.Rooms.Count;
        // Who fell in one has told only of those before.
        var hasFought = passed < bounds.Rooms.Count && bounds.HasTimeFor(passed + 1);
        // Has to come before the loot, whose limit depends on the total of kills.
        if (hasFought)
            BattleFeature.CountKills(player, bounds, request.KillNum, request.KillMonsterRecords);

        // With 4 of 10 rooms left behind, loot of the fifth counts too if there was time for it;
        // otherwise that of the first four.
        var rooms = hasFought ? passed + 1 : passed;
        // EvenOut books the gold in the player's account across battles, so it must run only once
        // for each battle.
        var loot = bounds.EvenOut(bounds.Loot(request.ItemList, rooms), rooms);
        Pay(player, loot);
        // The client has counted it already, by its own lights.
        player.TellAmount((int)Currency.Gold);
        // Done before the rewards of a win join the list, or they would be counted as drops of the
        // stage.
        StageFeature.CountDrops(player, battle.Stage, battle.SubStage, loot);
        if (isWin)
        {
            // Gain changes what the player has, while adding to loot only makes the reply show it;
            // each reward needs both.
            foreach (var reward in Goods.Of(StageFeature.RowOf(battle.Mode, battle.Stage, battle.SubStage)?.VictoryReward ?? []))
            {
                player.Gain(reward);
                loot.Add(reward.ToItem());
            }
            loot.Add(new ItemProtocol { ItemId = (int)Currency.Cup, ItemCount = CupsOfWin });
            player.Gain(((int)Currency.Cup, CupsOfWin));
            player.Report(ConditionType.NormalChapterNum1055);
            // LeaveRoom doesn't record the last room as reached, so that is made up for here.
            StageFeature.Reach(player, battle.Mode, battle.Stage, battle.SubStage, battle.ChapterId);
            StageFeature.Complete(player, battle.Mode, battle.Stage, battle.SubStage);
        }
        // Only rooms left behind give experience; the one where the hero fell gives loot at most.
        player.GainExperience(bounds.Rooms.Take(passed).Sum(room => room.Exp));
        // Lost battles count towards the prize box as well, abandoned ones don't.
        state.Fights++;
        var box = OpenPrizeBox(player, state.Fights);
        // The local variable still holds the Snapshot, so the reply can read it after the state
        // has let go of it.
        BattleFeature.Close(player);
        return Answer.With(new EndBattleResp
        {
            Exp = player.Profile.LevelExp,
            Lv = player.Profile.Level,
            ItemList = { loot },
            Stage = battle.Stage,
            SubStage = battle.SubStage,
            Hp = battle.Hp,
            FightNum = state.Fights,
            BattleBox = { box },
        });
    }

    private static void Pay(Player player, IEnumerable<ItemProtocol> loot)
    {
        foreach (var item in loot)
            player.Gain((item.ItemId, item.ItemCount));
    }

    // Each step of the table is a number of fights after the last box.
    private static List<ItemProtocol> OpenPrizeBox(Player player, int fights)
    {
        // A box is due when the steps bring the number to exactly 0. With steps of 3 and 5, boxes
        // come at fights 3 and 8: 8 - 3 - 5 = 0, while 7 ends at -1. Beyond the last step the rest
        // stays above 0 and there are no more.
        foreach (var step in GameConfig.GetPrizeBoxData())
        {
            fights -= step;
            if (fights <= 0)
                break;
        }
        if (fights != 0 || TableDataSystem.GetSingleDrop_NewDrop(PrizeBox) is not { } drop)
            return [];
        var index = player.Draw(drop.Weight);
        var prize = new ItemProtocol { ItemId = drop.Item[index], ItemCount = drop.Num.ElementAtOrDefault(index) };
        player.Gain((prize.ItemId, prize.ItemCount));
        return [prize];
    }
}
