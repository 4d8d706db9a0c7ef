/*
 * Checks which gifts the scripted player asks for, without any server: each Gifts object gets a
 * function that records the request and answers false. The constructor hooks Load into the table
 * system, so tables come from the built-in JSON files. Dispose unhooks it and unloads them again.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Assets;
using Zelk.Desktop.Playing;
using Zelk.Tables;

namespace Zelk.Game.Tests.Campaign;

public sealed class GiftTests : IDisposable
{
    public GiftTests() => TableDataSystem.Event_OnLoadOneTableData += Load;

    public void Dispose()
    {
        TableDataSystem.Event_OnLoadOneTableData -= Load;
        TableDataSystem.UnloadAllTableData();
    }

    [Fact]
    public void Who_took_the_first_gifts_earlier_asks_for_those_that_follow()
    {
        var asked = new List<IMessage>();
        new Gifts(request =>
        {
            // An answer of false must not end the asking: the requests for all later chapters are
            // still expected.
            asked.Add(request);
            return false;
        }).Take();
        // Without rows the comparison below would pass on two empty lists.
        Assert.NotEmpty(TableDataSystem.GetAllStage_Award());
        Assert.Equal(TableDataSystem.GetAllStage_Award().Select(static row => row.ID), asked.OfType<ChapterAwardReceiveReq>().Select(static request => request.ChapterAwardId));
    }

    [Fact]
    public void An_ordinary_player_forgets_each_gift_on_half_of_the_days()
    {
        const int Days = 200;
        // Note captures today, so the loop variable also dates the requests.
        var (asked, today) = (new Dictionary<Type, HashSet<int>>(), 0);
        var gifts = new Gifts(Note, Habits.Ordinary with { Player = 2 });
        for (today = 1; today <= Days; today++) gifts.Take(today);

        Type[] seldom = [typeof(BattlePassRewardOnceReq), typeof(AdvHandbookRewardReq)];
        // 200 / 7 is 28 in whole numbers, so 28 or 29 days pass.
        Assert.All(seldom, gift => Assert.InRange(asked[gift].Count, Days / 7, Days / 7 + 1));
        Assert.All([typeof(AchievementReceiveAllReq), typeof(SignReceiveRewardReq), typeof(ReceiveVipExpBoxReq)], gift => Assert.InRange(asked[gift].Count, Days * 0.4, Days * 0.6));
        // Each is forgotten on days of its own.
        Assert.False(asked[typeof(SignReceiveRewardReq)].SetEquals(asked[typeof(ReceiveVipExpBoxReq)]));

        bool Note(IMessage request)
        {
            if (!asked.TryGetValue(request.GetType(), out var days)) asked.Add(request.GetType(), days = []);
            days.Add(today);
            return false;
        }
    }

    private static string Load(string table) => File.ReadAllText(Path.Combine(BuiltInAssets.Folder, "tables", table + ".json"));
}
