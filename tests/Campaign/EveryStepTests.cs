/*
 * Raises heroes, rings and weapon and general runes to their last level by single requests to a
 * server, and checks that client and server agree after each group. First the player gets stages,
 * a won battle and plenty of items. The Raise methods then work out how many steps are left and
 * send them through Ask, which waits for the answers and notes refusals. AssertAgreement breaks
 * the connection and compares what the client knew before with what the new login brings.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Server.Tests;
using Zelk.Tables;

namespace Zelk.Game.Tests.Campaign;

/// <summary>Heroes, rings and runes from their first step to their last, each step a request of its own.</summary>
public sealed class EveryStepTests : PlayTest
{
    private const long Plenty = 1_500_000_000;
    private const int WeaponRunes = 1;
    private const int Normal = 1;

    private readonly TestClock clock = new();
    /// <summary>
    /// Refusals don't stop the run at once. They are gathered here, end the loop in RaiseRunes, and
    /// fail the test after the last group.
    /// </summary>
    private readonly List<string> refusals = [];

    /// <summary>
    /// The server lives by the test's clock, so minutes of battle can pass without waiting.
    /// </summary>
    protected override TimeProvider ServerClock => clock;

    [Fact]
    public void Everything_rises_to_its_end_and_both_sides_agree_on_the_way()
    {
        PlayAsGuest();
        Command("chapter openAllChapter");
        WinLastBattle();
        foreach (var item in (int[])[4, 1, 2, 10, 11, 12, 17, 18, .. Enumerable.Range(1101, 8), .. MagicRingModel.AllGameDataList.Select(static ring => 2000 + ring.ID)])
            Command($"item gain {item} {Plenty}");

        RaiseHeroes();
        AssertAgreement();
        RaiseRings();
        AssertAgreement();
        RaiseRunes();
        AssertAgreement();
        Assert.Empty(refusals);
        Assert.All(HeroModel.HeroGameDataList, static hero => Assert.True(hero is { HadOwned: true, IsMaxLevel: true, IsMaxStarLevel: true }));
        Assert.All(MagicRingModel.AllGameDataList, static ring => Assert.True(ring is { IsActive: true, IsMaxLevel: true, IsMaxStarLevel: true }));
        Assert.All(RunesModel.GeneralRuneGameData.Values, static rune => Assert.True(rune.IsMaxLevel));
        Assert.True(RunesModel.WeaponRuneGameDatas[WeaponRunes].MaxLevel);
    }

    // Some heroes and rings ask for stages.
    private void WinLastBattle()
    {
        var stage = TableDataSystem.GetAllMainStageTableData().Last(static row => row.Mode == Normal);
        var rooms = TableDataSystem.GetAllMainStageChapterTableData()
            .Where(row => (row.Mode, row.StageID, row.SubStageID) == (stage.Mode, stage.StageID, stage.SubStageID));
        Ask<StartBattleResp>([new StartBattleReq { Mode = (Com.Zelk.Protocol.BattleMode)Normal, Stage = stage.StageID, SubStage = stage.SubStageID, Hp = 1 }]);
        // The clock moves on after the start is answered and before the first room is reported, so
        // the server sees a battle of five minutes.
        clock.Pass(TimeSpan.FromMinutes(5));
        Ask<IMessage>(rooms.Select(room => new PassNextRoomReq { Stage = stage.StageID, SubStage = stage.SubStageID, ChapterId = room.ChapterID, Hp = 1 }));
        Ask<EndBattleResp>([new EndBattleReq { IsWin = true }]);
    }

    private void RaiseHeroes()
    {
        var heroes = HeroModel.HeroGameDataList.ToList();
        Ask<HeroUnlockResp>(heroes.Where(static hero => !hero.HadOwned).Select(static hero => new HeroUnlockReq { Id = hero.ID }), static reply => HeroModel.UnlockHero(reply.Hero));
        foreach (var hero in heroes)
        {
            // One request for each level still to come: a growth table of 100 rows and a hero at
            // level 1 make 99. The count is fixed before the first answer raises the hero.
            var levels = TableDataSystem.GetAllHero_Grow().Count(row => row.Type == hero.BasicTableData.GrowID);
            Ask<HeroLvUpResp>(Enumerable.Repeat(new HeroLvUpReq { Id = hero.ID }, levels - hero.Level), reply =>
                AssertStronger(() => HeroModel.UpgradeHero(hero, reply.Level)));
            // Each star takes its UpTime steps and one more to reach the next. Rows with 3 and 4
            // would make 4 + 5 = 9 requests.
            var steps = hero.GetAllUpgradeTableData().Sum(static star => star.UpTime + 1);
            Ask<HeroStarLvUpResp>(Enumerable.Repeat(new HeroStarLvUpReq { Id = hero.ID }, steps), reply =>
                AssertStronger(() => HeroModel.UpStarHero(hero, reply.StarLv, reply.StarLvUpCount)));
        }
    }

    private void RaiseRings()
    {
        foreach (var ring in MagicRingModel.AllGameDataList)
        {
            Ask<RingActiveResp>([new RingActiveReq { RingId = ring.ID }]);
            // Each level takes a pair: fill the experience, then break through. The order within
            // the pair matters, since the server takes the requests one by one. Ten rows make nine
            // pairs, as the first level is there from the start.
            Ask<IMessage>(Enumerable.Range(1, ring.UpgradeTableDatas.Count - 1)
                .SelectMany<int, IMessage>(_ => [new RingAddExpMaxReq { RingId = ring.ID }, new RingBreakLvUpReq { RingId = ring.ID }]));
            Ask<RingStarLvUpResp>(Enumerable.Repeat(new RingStarLvUpReq { RingId = ring.ID }, ring.StarTableDatas.Count - 1));
        }
    }

    private void RaiseRunes()
    {
        // The number of steps isn't worked out here, so they are sent in batches of 30 until the
        // end is reached. Without the look at refusals, a server that says no would keep the loop
        // going forever.
        while (!RunesModel.WeaponRuneGameDatas[WeaponRunes].MaxLevel && refusals.Count == 0)
            Ask<WeaponSlotOutLevelUpResp>(Enumerable.Repeat(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = WeaponRunes }, 30), RunesModel.WeaponRuneUpgrade);
        foreach (var rune in RunesModel.GeneralRuneGameData.Values)
            Ask<BigTalentLvUpResp>(Enumerable.Repeat(new BigTalentLvUpReq { BigTalentId = rune.Group }, rune.MaxLevel - rune.Level));
    }

    /// <summary>
    /// Applies one answer to the client's model and demands that the power grows strictly. A step
    /// that changes nothing fails here, even when the end result would be right.
    /// </summary>
    private static void AssertStronger(Action step)
    {
        var before = HeroModel.BattlePower;
        step();
        Assert.True(HeroModel.BattlePower > before);
    }

    // All are on their way at once: the server takes them one after the other.
    private void Ask<T>(IEnumerable<IMessage> requests, Action<T>? take = null) where T : class, IMessage
    {
        // Counts requests without an answer. It goes down for refusals too, so a refused request
        // doesn't leave the wait below hanging. Callers that mix kinds of requests use IMessage
        // and pass no action, so no single reply type is needed.
        var open = 0;
        foreach (var request in requests)
        {
            open++;
            NetworkSystem.Send(request, reply =>
            {
                open--;
                if (!reply.isSucceed) refusals.Add($"{request.Descriptor.Name} {request}: {(ErrorCode)reply.responseCode}");
                else take?.Invoke(reply.Message<T>());
            });
        }
        Until("the answers", () => open == 0);
    }

    private void Command(string words) => Ask<GMCommandResp>([new GMCommandReq { Command = words }]);

    // The next login brings what the client has worked out.
    private void AssertAgreement()
    {
        // The power is sent before the break, so that the server has the client's latest figure to
        // give back.
        Ask<RecordPlayerPowerResp>([new RecordPlayerPowerReq { Power = UserInfoModel.BattlePower }]);
        var known = Describe();
        NetworkSystem.Disconnect("Debug断线测试");
        // The veil must be seen first. Without this wait, the next one could pass before the break
        // was even noticed, and the client would be compared with itself.
        Until("the veil", static () => UISystem.IsOpen<ReconnectUI>());
        Until("the game", static () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        Assert.Equal(known, Describe());

        static string Describe() => string.Join('\n', ((IFeatureState[])[new HeroState(), new RingState(), new RuneState()])
            .SelectMany(static feature => feature.Describe()).Append($"power {UserInfoModel.BattlePower}"));
    }
}
