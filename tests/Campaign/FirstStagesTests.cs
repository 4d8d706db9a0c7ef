using GameFramework;
using Google.Protobuf;
using Zelk.Desktop.Playing;
using Zelk.Frames;

namespace Zelk.Game.Tests.Campaign;

public sealed class FirstStagesTests : CampaignTest
{
    // Far more than the road asks of most: luck differs from run to run, and only a wall should fail this.
    private const int MostBattles = 40;

    private readonly List<string> battles = [];

    [Fact]
    public void A_new_player_fights_through_the_first_two_stages()
    {
        var spender = new Spender(Ask);
        while (!battles.Contains("2-5 won"))
        {
            Assert.True(battles.Count < MostBattles, string.Join(", ", battles));
            PlayBattle(isDoomed: battles.Count == 1);
            // The first gifts are taken in a lesson.
            if (GuideSystem.IsGuideEnd("Welfare")) spender.Gifts.Take();
            spender.Strengthen();
            CompareWithServer();
        }
        Assert.Equal(["1-1 won", "1-2 lost"], battles.Take(2));
    }

    private void PlayBattle(bool isDoomed)
    {
        PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>());
        if (isDoomed) FallForGood();
        PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>());
        battles.Add($"{MainStageModel.CurrentStageID}-{MainStageModel.CurrentSubStageID} {(BattleManager.IsSubStageComplete ? "won" : "lost")}");
        PlayUntil("the lobby", static () => IsInLobby);
    }

    // A hero can be revived for a video, and then for as long as there are diamonds.
    private static bool IsOver => UISystem.IsOpen<BattleSettlementUI>();

    private void FallForGood()
    {
        var hero = BattleManager.HeroEntity!;
        PlayUntil("the next room", static () => BattleManager.RoomGenerate.ChapterIndex == 1);
        while (!IsOver)
        {
            hero.ChangeHP(null, -hero.entityData.CurrentHP);
            // Nothing hurts for a moment after a revival.
            var next = Clock.UnscaledTime + 1;
            PlayUntil("the next fall or the end", () => IsOver || Clock.UnscaledTime > next);
        }
    }

    private NetworkGameData Ask(IMessage request)
    {
        NetworkGameData? answer = null;
        NetworkSystem.Send(request, data => answer = data);
        Until("an answer", () => answer != null);
        return answer!;
    }

    private void CompareWithServer()
    {
        var shown = Wallet();
        Start();
        PlayUntil("the lobby again", () => IsInLobby);
        Assert.Equal(shown, Wallet());
    }

    private static (long, long, int, int, int, int) Wallet() =>
        (UserInfoModel.Gold, UserInfoModel.Diamond, UserInfoModel.Level, UserInfoModel.LevelExp, MainStageModel.UnlockedStageID, MainStageModel.UnlockedSubStageID);
}
