using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Tables;

namespace Zelk.Desktop.Playing;

/// <summary>Takes what play has earned and what lies ready for nothing, videos aside. The mail is left: a lesson is about it.</summary>
/// <param name="ask">Sends a request and says whether it was granted.</param>
/// <param name="habits">What is thought of; everything, if none are given.</param>
public sealed class Gifts(Func<IMessage, bool> ask, Habits? habits = null)
{
    private const int FreePack = 4;

    private readonly Habits habits = habits ?? Habits.Diligent;

    // Each is given once; asking for it again is in vain.
    private readonly HashSet<(Type, int)> taken = [];

    /// <param name="day">Since the player began; each is one to think of something else.</param>
    public void Take(int day = 1)
    {
        while (ask(new MainTaskGetRewardReq { Taskid = TaskModel.MainTaskID })) { }
        // Habits draw by these methods' names: under another one a walk of the road goes another way.
        foreach (var kind in (Action[])[TakeForTasks, TakeForGoals, TakeOfPatrols, TouchGold, TakeForLogins, TakeForSigning, TakePacks, TakeForPatrons, TakeForTime, TakeForPlaces, TakeOfFunds])
            if (habits.Remembers(kind.Method.Name, day))
                kind();
        if (!habits.IsDayOfPages(day)) return;
        TakeForSeason();
        TakeForFoes();
    }

    private static int MostOnlineGifts => TableDataSystem.GetConstantRow(Constant.OnlineGifts)?.IntArray?.Length ?? 0;

    private void TakeForTasks()
    {
        foreach (var row in TableDataSystem.GetAllDaliyTaskTableData()) ask(new TaskReceiveAwardReq { Id = row.ID });
        foreach (var row in TableDataSystem.GetAllDaliyTaskActiveTableData()) ask(new TaskActiveReceiveAwardReq { Ids = { row.ID } });
    }

    private void TakeForGoals()
    {
        ask(new AchievementReceiveAllReq());
        TakeOnce(TableDataSystem.GetAllObject_Task(), static id => new SevenGoalReceiveAwardReq { Id = id });
        TakeOnce(TableDataSystem.GetAllObject_Active(), static id => new SevenGoalReceiveScoreReq { Id = id });
    }

    private void TakeForSeason()
    {
        foreach (var row in TableDataSystem.GetAllBattlePassQuestTableData()) ask(new BattlePassQuestRewardReq { Id = row.ID });
        ask(new BattlePassRewardOnceReq());
        while (ask(new BattlePassBoxRewardReq())) { }
    }

    private void TakeForFoes()
    {
        foreach (var group in TableDataSystem.GetAllAdvHandbookTableData().Select(static row => row.Group).Distinct())
            while (ask(new AdvHandbookRewardReq { GroupId = group })) { }
        foreach (var row in TableDataSystem.GetAllMowHandbookTableData())
            while (ask(new MowHandbookRewardReq { Id = row.ID })) { }
    }

    private void TakeOfPatrols()
    {
        foreach (var box in TableDataSystem.GetAllPatrolBoxTableData())
            while (ask(new PatrolTreasureChestOpenReq { Id = box.ID })) { }
    }

    private void TouchGold()
    {
        ask(new CoinDoubleReq { IsFree = true, Times = 1 });
        // Without a mitten a touch would cost diamonds.
        for (var mittens = BagModel.GetPropsCountByID(GoldTouchModel.CostProps); mittens > 0 && ask(new CoinDoubleReq { Times = 1 }); mittens--) { }
    }

    private void TakeForLogins() => TakeOnce(TableDataSystem.GetAllLogin_Gift(), static id => new SevenLoginGiftReceiveReq { SevenLoginGiftId = id });

    private void TakeForSigning()
    {
        foreach (var row in TableDataSystem.GetAllAward_Sign())
        {
            ask(new SignReceiveRewardReq { AwardSignId = row.ID });
            if (row.ExtraItemIDs != null) ask(new SignReceiveExtraRewardReq { Id = row.ID });
        }
    }

    private void TakePacks()
    {
        foreach (var pack in TableDataSystem.GetAllGift_Gift())
            if (pack.Price_Type == FreePack) ask(new GiftBuyReq { GiftId = pack.ID });
    }

    private void TakeForPatrons() => ask(new ReceiveVipExpBoxReq());

    private void TakeForTime()
    {
        for (var gift = 1; gift <= MostOnlineGifts; gift++) ask(new OnlineGiftWatchReq { ReceiveCount = gift });
    }

    private void TakeForPlaces()
    {
        TakeOnce(TableDataSystem.GetAllStage_Award(), static id => new ChapterAwardReceiveReq { ChapterAwardId = id });
        TakeOnce(TableDataSystem.GetAllRankChampionTableData(), static id => new ChampionReceiveReq { ChampionId = id });
    }

    private void TakeOfFunds()
    {
        foreach (var fund in TableDataSystem.GetAllFundCollectionTableData()) ask(new FundAllReceiveReq { FundGroup = fund.ID });
        foreach (var call in TableDataSystem.GetAllHeroBoxTableData())
            foreach (var prize in call.CallNumReward)
                TakeOnce((typeof(HeroBoxTableData), prize.id), new HeroBoxReceiveReq { HeroBoxId = call.ID, ReceiveId = prize.id });
    }

    // Who goes on from an earlier day has taken the first ones then: a refusal says nothing of those that follow.
    private void TakeOnce<T>(IEnumerable<T> rows, Func<int, IMessage> request) where T : TableDataBase
    {
        foreach (var row in rows) TakeOnce((typeof(T), row.ID), request(row.ID));
    }

    private void TakeOnce((Type, int) gift, IMessage request)
    {
        if (!taken.Contains(gift) && ask(request)) taken.Add(gift);
    }
}
