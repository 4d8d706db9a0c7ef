/*
 * Checks that the chests shown in a battle's result are the ones the server books, also when the
 * player went home or restarted the client in between. ComeBack starts the client and rewrites the
 * drop table, Fight leads a strengthened hero to a given room, and AssertPaid compares the growth
 * of the server's count with the result screen.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Requests;

/// <summary>A place has ten chests in all difficulties together, and here every foe drops one.</summary>
public sealed class ChestTests : CampaignTest
{
    private const int Chest = 4001;
    private const int Place = 1;

    protected override bool IsGuided => false;

    [Fact]
    public void Every_chest_that_a_result_shows_is_paid()
    {
        PlayAsGuest();
        Earn("chapter openAllChapter");
        ComeBack();

        Fight(DifficultyLevel.Normal, room: 2);
        BattleManager.BattleHandler!.OnConfirmBackToHome();
        PlayUntil("the lobby", static () => IsInLobby);

        // What was left behind is still there.
        Fight(DifficultyLevel.Normal, room: 2);
        // The client is restarted in the middle of the battle, so the result must also hold for a
        // battle taken up again.
        ComeBack();
        Assert.InRange(AssertPaid(), 1, 10);

        Fight(DifficultyLevel.Hard, room: 1);
        // No range is asked for here: the ten are shared among the difficulties, so this result
        // may rightly show none.
        AssertPaid();
    }

    private void ComeBack()
    {
        Start();
        // A start may lead to the lobby or straight back into the interrupted battle.
        PlayUntil("the game", static () => IsInLobby || IsFighting);
        // Each row that can hold a chest now holds nothing else, one piece at a time. This must
        // follow Start, which may load the tables anew.
        foreach (var row in TableDataSystem.GetAllDrop_NewDrop().Where(static row => row.Item.Contains(Chest)))
            (row.Prob, row.Item, row.Num, row.Weight) = (10_000, [Chest], [1], [1]);
        StrengthenHero();
    }

    private void Fight(DifficultyLevel difficulty, int room)
    {
        MainStageModel.SetDifficultyLevel(difficulty);
        MainStageModel.SelectStage(Place);
        MainStageModel.SelectSubStage(Place);
        MainStageModel.EnterSelectedSubStage();
        PlayUntil("a battle", static () => IsFighting);
        StrengthenHero();
        PlayUntil("a later room", () => BattleManager.RoomGenerate.ChapterIndex == room);
    }

    private static bool IsFighting => UISystem.IsOpen<BattleUI>() && BattleManager.HeroEntity != null;

    private static void StrengthenHero()
    {
        // Without a hero entity, as in the lobby, this does nothing; Fight therefore calls it
        // again once the battle stands.
        foreach (var attribute in (string[])[AttributeName.Attack, AttributeName.HPMax])
            BattleManager.HeroEntity?.entityData.ApplyAttributes(attribute, 1_000_000);
    }

    // The first room has paid by itself.
    private long AssertPaid()
    {
        // Must be read before the result. With 2 booked before and 5 shown, the server has to say
        // 7 afterwards.
        var before = Received();
        PlayUntil("the result", static () => UISystem.IsOpen<BattleSettlementUI>());
        var shown = BattleModel.RewardList.Where(static reward => reward.id == Chest).Sum(static reward => reward.count);
        PlayUntil("the lobby", static () => IsInLobby);
        Assert.Equal(before + shown, Received());
        return shown;
    }

    private long Received()
    {
        // Asks the server itself and not the client's model. Entries for the place are added up,
        // and the sum is 0 if it has none.
        AllRewardChapterResp? reply = null;
        NetworkSystem.Send(GameProtocolNumber.CmdAllRewardChapterReq, null, data => reply = data.Message<AllRewardChapterResp>());
        Until("the server's count", () => reply != null);
        return reply!.AllReward.Where(static place => (place.Stage, place.SubStage) == (Place, Place))
            .SelectMany(static place => place.RewardItems).Where(static item => item.ItemId == Chest).Sum(static item => item.ItemCount);
    }
}
