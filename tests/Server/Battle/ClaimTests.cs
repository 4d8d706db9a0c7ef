/*
 * Sends the server claims that no honest fight could bring and checks that they are cut to what
 * time, rooms, foes and luck allow, while late but honest reports are paid in full. Most battles
 * go through the helpers: Begin starts one, Leave reports rooms and Claim asks for a win with the
 * treasure. No time passes in the helpers, so each test decides with the clock how long the battle
 * lasted. Two tests leave the server out and work on Luck and GoldAccount directly.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Battle;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>Clients that never fought, and honest ones whose reports come late.</summary>
public class ClaimTests : ServerTest
{
    private const int Gold = 1;
    private const int Honeydrop = 12;
    private const int TalentPoint = 24;

    /// <summary>
    /// Amounts that would upset a careless sum: the largest int, which overflows when added to
    /// itself, a negative entry for the same item, and diamonds besides. In a request the whole
    /// array is added to the list.
    /// </summary>
    private static readonly ItemProtocol[] treasure = [Loot(Gold, int.MaxValue), Loot(Gold, -5), Loot(Honeydrop, int.MaxValue), Loot(2, 1000)];

    [Fact]
    public async Task A_battle_that_is_only_claimed_brings_nothing()
    {
        var player = await Player();
        await player.Gain((Gold, 1));
        var gold = player.Amount(Gold);
        await Begin(player);
        Assert.Equal(ErrorCode.ChapterBattleDataError, await player.Code(new BattleBoxRewardReq { ItemList = { treasure } }));
        // No time has passed since the start, so neither room can have been fought, although they
        // come in the right order.
        Assert.Equal([ErrorCode.ChapterBattleDataError, ErrorCode.ChapterBattleDataError], await Leave(player, 3, 4));
        Assert.Empty((await player.Ask<EndBattleResp>(Claim())).ItemList);
        Assert.Equal(gold, player.Amount(Gold));
        // The sub-stage told is the one just fought, though the claim said it was won.
        Assert.Equal(2, (await player.Ask<CurrentChapterResp>(new CurrentChapterReq { Mode = 1 })).SubStage);
    }

    [Fact]
    public async Task Rooms_are_left_one_after_the_other_and_each_once()
    {
        var player = await Player();
        await Begin(player);
        // An hour is plenty for both rooms, so that only their order can be the reason for a
        // refusal.
        clock.Pass(TimeSpan.FromHours(1));
        // Room 4 fails because 3 comes first, 3 passes, 3 again fails, 4 passes and 4 again fails.
        // A refused report does not spoil the right one after it.
        Assert.Equal(
        [
            ErrorCode.ChapterBattleDataError, ErrorCode.NoError, ErrorCode.ChapterBattleDataError, ErrorCode.NoError, ErrorCode.ChapterBattleDataError,
        ], await Leave(player, 4, 3, 3, 4, 4));
    }

    [Fact]
    public async Task The_richest_claim_pays_what_all_foes_can_have_dropped()
    {
        var player = await Player();
        await Begin(player);
        clock.Pass(TimeSpan.FromMinutes(1));
        for (var i = 0; i < 3; i++)
            Assert.Equal(ErrorCode.NoError, await player.Code(new BattleBoxRewardReq { ItemList = { treasure } }));
        await Leave(player, 3, 4);
        // In each room four foes with 20 gold. The sub-stage has only five honeydrops to give.
        Assert.Equal([Loot(Gold, 80), Loot(27, 10)], (await player.Ask<EndBattleResp>(Claim())).ItemList);
        // Two rooms of four foes with 20 gold make 160. The end paid 80, so the other 80 came
        // before it, and repeating the reward request three times did not multiply them.
        Assert.Equal(160, player.Amount(Gold));
        // The honeydrops are missing from the list of the end because all five had been handed out
        // before.
        Assert.Equal(5, player.Pushed<ItemStuffUpdateNotify>().Item.Count);
    }

    [Fact]
    public void Not_every_chance_comes_true_in_one_battle()
    {
        // A Prob of 10000 would be certain, so 350 is 3.5 percent. Of 66 foes about 2.3 drop one
        // on average, and the bound of 12 to 16 leaves room for great luck but not for 66.
        var chance = Luck.Of(Honeydrop, new Drop_NewDrop { Prob = 350, Item = [Honeydrop], Num = [1], Weight = [1] });
        // The luckiest of 100,000 battles with so many foes has 12.
        Assert.InRange(Luck.MostOf([.. Enumerable.Repeat(chance, 66)]), 12, 16);
        // With a single foe the bound is its whole drop, or an honest find would be cut.
        Assert.Equal(1, Luck.MostOf([chance]));
    }

    [Fact]
    public void Only_who_claims_more_than_luck_allows_is_paid_less_in_the_long_run()
    {
        // A foe drops something in 70 percent of cases, and then 14, 20 or 32 gold by weight,
        // which is 17.6 on average. That makes 12.32 for each foe and about 246 for the 20 foes of
        // a battle.
        var drop = new Drop_NewDrop { Prob = 7000, Item = [Gold, Gold, Gold], Num = [14, 20, 32], Weight = [60, 30, 10] };
        var foes = Enumerable.Repeat(Luck.Of(Gold, drop), 20).ToList();
        // A fixed seed keeps the 90,000 honest battles the same in each run on one runtime.
        var random = new Random(1);
        for (var player = 0; player < 300; player++)
        {
            // One account lasts for all battles of a player, because it judges a claim by what was
            // paid before.
            var account = new GoldAccount();
            for (var battle = 0; battle < 300; battle++)
            {
                // Rolls by the same odds as the drop above: 0 to 6 of ten for a drop at all, then
                // 0 to 5 for 14, 6 to 8 for 20 and 9 for 32. If one changes, the other must
                // follow.
                var found = foes.Sum(_ => random.Next(10) < 7 ? random.Next(10) switch { < 6 => 14, < 9 => 20, _ => 32 } : 0);
                Assert.Equal(found, account.Pay(foes, found));
            }
        }
        var greedy = new GoldAccount();
        var most = Luck.MostOf(foes);
        Assert.Equal(most, greedy.Pay(foes, most));
        // Starts at 1 because the first claim was paid above, in full. After 50 battles at the
        // bound, the sum paid must lie between the mean and a fifth more.
        for (var battle = 1; battle < 50; battle++)
            greedy.Pay(foes, most);
        Assert.InRange(greedy.Paid / greedy.Mean, 1, 1.2);
    }

    [Theory]
    [InlineData(0, false)]
    // The date may be corrected meanwhile.
    [InlineData(-24, false)]
    // Some computers forget it with each start.
    [InlineData(-24, true)]
    public async Task Reports_that_arrive_late_and_together_count_in_full(int hours, bool hasRestarted)
    {
        var player = await Player();
        await Begin(player);
        // Thirty seconds cover both rooms, though their reports then arrive at the same moment.
        clock.PassInSilence(TimeSpan.FromSeconds(30));
        if (hasRestarted) clock.PassInSilence(TimeSpan.FromHours(hours));
        else clock.Pass(TimeSpan.FromHours(hours));
        Assert.Equal([ErrorCode.NoError, ErrorCode.NoError], await Leave(player, 3, 4));
        // The reports of the rooms carried the treasure, yet the end pays the 35 gold and 3
        // honeydrops that it names itself.
        Assert.Equal([Loot(Gold, 35), Loot(Honeydrop, 3), Loot(27, 10)],
            (await player.Ask<EndBattleResp>(new EndBattleReq { IsWin = true, ItemList = { Loot(Gold, 35), Loot(Honeydrop, 3) } })).ItemList);
    }

    [Fact]
    public async Task A_dungeon_isnt_won_before_its_last_wave_can_have_come()
    {
        var player = await Player();
        var win = new DungeonsBattleEndReq { IsWin = true };
        Assert.Equal(ErrorCode.DungeonNotStart, await player.Code(win));
        Assert.Equal(ErrorCode.NoError, await player.Code(new DungeonsBattleStartReq { DungeonsId = 101 }));
        // An early win is refused but must leave the dungeon running, for the same request is paid
        // 20 seconds later.
        Assert.Equal(ErrorCode.DungeonNotEnd, await player.Code(win));
        clock.Pass(TimeSpan.FromSeconds(20));
        Assert.Equal([Loot(Gold, 500)], (await player.Ask<DungeonsBattleEndResp>(win)).Items);
        Assert.Equal(ErrorCode.DungeonNotStart, await player.Code(win));
    }

    [Fact]
    public async Task A_run_that_has_just_begun_brings_the_points_of_a_chest_at_most()
    {
        var player = await Player();
        await player.Ask<MowBattleBeginResp>(new MowBattleBeginReq { ChapterId = 1000 });
        // No time has passed, so the largest values for coins, time and kills count for nothing,
        // and neither does a negative number of bosses.
        await player.Ask<MowBattleEndResp>(new MowBattleEndReq { ChapterId = 1000, TalentCoin = int.MaxValue, GameTime = long.MaxValue, KillMonster = int.MaxValue, KillBossNum = -3 });
        Assert.Equal(10, player.Amount(TalentPoint));
    }

    [Fact]
    public async Task A_new_battle_ends_the_one_that_was_interrupted()
    {
        var player = await Player();
        await Begin(player);
        await player.Code(new DungeonsBattleStartReq { DungeonsId = 101 });
        // The first value tells of a battle and the second of a dungeon. Whichever was started
        // last is left, and the other is gone.
        Assert.Equal((false, true), await Interrupted());
        await Begin(player);
        Assert.Equal((true, false), await Interrupted());

        async Task<(bool, bool)> Interrupted() => (
            (await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data != null,
            (await player.Ask<DungeonsUncompletedBattleResp>(GameProtocolNumber.CmdDungeonsUncompletedBattleReq)).HasUncompletedBattle);
    }

    /// <summary>
    /// Leaves the clock alone, so a room reported right afterwards is refused. The health is sent
    /// because a battle without it is not offered again after an interruption.
    /// </summary>
    private static async Task Begin(TestClient player)
    {
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openAllChapter " });
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2, Hp = 99 });
    }

    /// <summary>
    /// Reports the rooms one by one in the given order and returns the codes instead of checking
    /// them, so that refusals can be expected too. Each report claims 9999 kills and the treasure.
    /// </summary>
    private static async Task<List<ErrorCode>> Leave(TestClient player, params int[] rooms)
    {
        var codes = new List<ErrorCode>();
        foreach (var room in rooms)
            codes.Add(await player.Code(new PassNextRoomReq { Stage = 1, SubStage = 2, ChapterId = room, Hp = 9, KillNum = 9999, ItemList = { treasure } }));
        return codes;
    }

    private static EndBattleReq Claim() => new() { IsWin = true, KillNum = 9999, ItemList = { treasure } };

    private static ItemProtocol Loot(int item, int count) => new() { ItemId = item, ItemCount = count };
}
