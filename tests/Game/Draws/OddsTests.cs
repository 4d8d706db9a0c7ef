/*
 * Draws some thousands of prizes from a test server and compares how often each came with the
 * weights in the tables. DrawFromAll gives Check, for each box, the expected weights and a
 * function that makes one request and returns its prizes as pairs of item and count. Check repeats
 * this with a player of its own until enough are drawn. Time on the server is moved by hand
 * through the shared clock.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Tests;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Draws;

/// <summary>Draws from each box so often that its prizes show their odds, which are those that its screen names.</summary>
public sealed class OddsTests : PlayTest
{
    private const int Draws = 2_000;
    private const int Series = 10;

    private readonly TestClock clock = new();

    /// <summary>
    /// The server reads this clock, so a test can pass days without waiting.
    /// </summary>
    protected override TimeProvider ServerClock => clock;

    [Fact]
    public void Every_box_keeps_to_its_odds()
    {
        TableDataSystem.LoadAllTableData();
        // The game's main thread would wait for itself.
        Task.Run(DrawFromAll).GetAwaiter().GetResult();
    }

    private async Task DrawFromAll()
    {
        // Nine prizes of each ten count, so 2,000 draws take 223 requests and end at 2,007.
        foreach (var box in TableDataSystem.GetAllEquipBoxTableData())
            await Check($"chest {box.ID}", OddsOf(box.Drop1), async player =>
                // The last of ten is a better one for sure.
                (await player.Ask<OpenEquipBoxResp>(new OpenEquipBoxReq { Id = box.ID, Type = 2 })).RewardItem.Take(Series - 1).Select(static prize => (prize.ItemId, prize.ItemCount)));
        foreach (var box in TableDataSystem.GetAllHeroBoxTableData())
            await Check($"call {box.ID}", OddsOf(box.Drop1), async player =>
            {
                // The prizes come in a pushed message and not in the answer, so the answer is only
                // checked for an error.
                Assert.Equal(ErrorCode.NoError, await player.Code(new HeroBoxOpenTenReq { HeroBoxId = box.ID }));
                return player.Pushed<ShowGainItemsNotify>().Item.Take(Series).Select(static prize => (prize.ItemId, prize.ItemCount));
            });
        // The answer names places counted from 1, so the first row is keyed as 1. The count is 0
        // on both sides, since only the place matters.
        var runes = TableDataSystem.GetAllRune_Box().Where(static row => row.Group == 1).ToList();
        await Check("runes", runes.ToDictionary(row => (runes.IndexOf(row) + 1, 0L), static row => row.Weight), static async player =>
            (await player.Ask<OpenTalentBoxTenResp>(GameProtocolNumber.CmdOpenTalentBoxTenReq)).AwardIndex.Select(static place => (place, 0L)));
        await Check("golden touch", TableDataSystem.GetFactors(TableDataSystem.GetCoin_DoubleByLv(1)).ToDictionary(static entry => (entry.Factor, 0L), static entry => entry.Weight), async player =>
        {
            // Each request falls on a new day.
            clock.Pass(TimeSpan.FromDays(1));
            return (await player.Ask<CoinDoubleResp>(new CoinDoubleReq { Times = Series })).RewardInfo.Select(static touch => (touch.CoinDouble, 0L));
        });
        // The rings' first prize of a week is drawn from all of them.
        await Check("rings", TableDataSystem.GetAllRingBoxTableData().Where(static row => row.Type == 1).ToDictionary(static row => (row.Position, 0L), static row => row.Weight), async player =>
        {
            clock.Pass(TimeSpan.FromDays(7));
            // One request brings only one prize here, so this box is drawn 200 times instead of
            // 2,000.
            return [((await player.Ask<RingDrawAwardResp>(new RingDrawAwardReq())).Position, 0L)];
        }, Draws / Series);
    }

    /// <summary>
    /// Places that hold the same item in the same number can't be told apart, so their weights are
    /// added: 10 and 20 become 30.
    /// </summary>
    private static Dictionary<(int, long), int> OddsOf(int drop)
    {
        var row = TableDataSystem.GetSingleDrop_NewDrop(drop)!;
        return Enumerable.Range(0, row.Item.Length).GroupBy(place => (row.Item[place], (long)row.Num[place])).ToDictionary(static prize => prize.Key, prize => prize.Sum(place => row.Weight[place]));
    }

    /// <summary>
    /// The last request may go beyond the wanted number, so expectations are worked out from what
    /// was really drawn.
    /// </summary>
    private async Task Check(string box, Dictionary<(int, long), int> weights, Func<TestClient, Task<IEnumerable<(int, long)>>> draw, int draws = Draws)
    {
        using var player = await TestClient.Playing(Server.Address, $"|||{box}|b|");
        await player.Gain((4, 60_000), (2, 2_000_000_000));
        var drawn = new List<(int, long)>();
        while (drawn.Count < draws)
        {
            drawn.AddRange(await draw(player));
            // Without this, a later round could find the message of an earlier one.
            player.Pushes.Clear();
        }
        var (counts, sum) = (drawn.CountBy(static prize => prize).ToDictionary(), (double)weights.Values.Sum());
        // A prize that the table doesn't list would be missed by the loop below.
        Assert.Empty(counts.Keys.Except(weights.Keys));
        foreach (var (prize, weight) in weights)
        {
            // With weight 10 of 100 and 2,000 draws, 200 are expected. The deviation is the root
            // of 200 * 0.9, about 13.4, so the room is about 68. The added 1 keeps a certain prize
            // from failing at no room at all, and still lets a prize of weight 0 fail if it comes
            // once.
            var (expected, share) = (drawn.Count * weight / sum, weight / sum);
            // Give or take five standard deviations.
            var room = 5 * Math.Sqrt(expected * (1 - share)) + 1;
            Assert.True(Math.Abs(counts.GetValueOrDefault(prize) - expected) < room, $"{box}: {prize} came {counts.GetValueOrDefault(prize)} times instead of {expected:0}.");
        }
    }
}
