using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Battle;

public sealed class FirstBattleTests : PlayTest
{
    [Fact]
    public void A_new_player_wins_the_first_battle_and_finds_the_next_one_open()
    {
        PlayAsGuest();
        LobbyWays.Open(LobbyWay.StageDetail);
        var energy = UserInfoModel.ActionPoint;
        Press<StageDetailUI>("enterStageButton");
        Press<StageDetailUI>("enterStageButton");
        Until("the first battle", static () => UISystem.IsOpen<BattleUI>());
        Assert.Equal(energy - GameConfig.GetEnterStageActionPointCost(), UserInfoModel.ActionPoint);
        Until("the victory", () =>
        {
            Fight();
            return UISystem.IsOpen<BattleSettlementUI>();
        });
        Assert.True(BattleManager.IsSubStageComplete);
        var gold = UserInfoModel.Gold;
        Assert.True(gold > 0);
        Press<BattleSettlementUI>("continueButton");
        Until("the lobby", static () => IsInLobby);
        Assert.Equal((1, 2), (MainStageModel.UnlockedStageID, MainStageModel.UnlockedSubStageID));
        Assert.False(GameLogic.Paused);
        Assert.Null(BattleManager.HeroEntity);

        // What the server keeps is what the player was shown.
        Start();
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby again", static () => IsInLobby);
        Assert.Equal((gold, 2), (UserInfoModel.Gold, MainStageModel.UnlockedSubStageID));
    }

    // The hero hits hard, takes what is offered, and goes on as soon as the door is open.
    private static void Fight()
    {
        TryPress<StoryUI>("skipAllButton");
        TryPress<BattleChooseSkillUI>("itemButton");
        TryPress<EventDemonUI>("refuseButton");
        if (GameLogic.Paused) return;
        foreach (var monster in EntityManager.MonsterList.ToArray())
            if (!monster.ShouldDie()) monster.ChangeHP(BattleManager.HeroEntity, -monster.entityData.MaxHP);
        if (BattleManager.RoomGenerate.IsDoorOpen()) BattleManager.RoomGenerate.AutoLeaveRoom(true);
    }

    private static void TryPress<T>(string button) where T : BaseUI
    {
        if (Find<T>(button)() is { IsInteractable: true } found) found.OnClick.Invoke();
    }
}
