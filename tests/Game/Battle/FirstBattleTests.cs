/*
 * Plays the first battle through the real screens against a test server, including what happens
 * when the line is cut or a request is refused. Each test signs in as a guest, calls Begin, and
 * then drives the battle with Fight, which Until repeats as part of its condition. ComeBack starts
 * the game again, so that what is compared afterwards comes from the server and not from the
 * client's memory.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Battle;

public sealed class FirstBattleTests : PlayTest
{
    /// <summary>
    /// Cast because the client keeps this code as a plain value, while RefuseNext takes an
    /// ErrorCode.
    /// </summary>
    private const ErrorCode DiskIsFull = (ErrorCode)NetworkSystem.DiskIsFull;

    [Fact]
    public void A_new_player_wins_the_first_battle_and_finds_the_next_one_open()
    {
        PlayAsGuest();
        var energy = UserInfoModel.ActionPoint;
        Begin();
        Assert.Equal(energy - GameConfig.GetEnterStageActionPointCost(), UserInfoModel.ActionPoint);
        Win();
        var gold = UserInfoModel.Gold;
        Assert.True(gold > 0);
        Press<BattleSettlementUI>("continueButton");
        Until("the lobby", static () => IsInLobby);
        Assert.Equal((1, 2), (MainStageModel.UnlockedStageID, MainStageModel.UnlockedSubStageID));
        Assert.False(GameLogic.Paused);
        Assert.Null(BattleManager.HeroEntity);

        // What the server keeps is what the player was shown.
        ComeBack();
        Assert.Equal((gold, 2), (UserInfoModel.Gold, MainStageModel.UnlockedSubStageID));
    }

    [Fact]
    public void A_battle_counts_as_won_when_the_game_ends_behind_the_last_door()
    {
        PlayAsGuest();
        Begin();
        // Set before the victory, so that the end of the battle is never answered and only the
        // last door can vouch for it.
        Server.Switches.CutAt(GameProtocolNumber.CmdEndBattleReq);
        Win();
        // The last door's report has arrived by then.
        Until("the cut", static () => !NetworkSystem.IsOpen);
        var gold = UserInfoModel.Gold;

        ComeBack();
        Until("the next battle", static () => MainStageModel.UnlockedSubStageID == 2);
        Until("what it brought", static () => UISystem.IsOpen<GetItemTipsUI>());
        // The reward was already in the gold shown before the cut, so finishing the battle on
        // return must not add it twice.
        Assert.Equal(gold, UserInfoModel.Gold);
        // By a second return nothing is left to resume, so no question may appear.
        ComeBack();
        Assert.Equal((gold, 2), (UserInfoModel.Gold, MainStageModel.UnlockedSubStageID));
        Assert.False(UISystem.IsOpen<ConfirmUI>());
    }

    [Fact]
    public void A_victory_that_found_the_disk_full_is_told_again_with_its_last_door()
    {
        PlayAsGuest();
        Begin();
        // Fights up to the last room but stops while its monsters live, so its door is still shut.
        // The index counts from zero: of 5 chapters the last is 4.
        Until("the last room", static () =>
        {
            Fight();
            return BattleManager.RoomGenerate.ChapterIndex == MainStageModel.CurrentSubStageGameData!.ChapterCount - 1 && EntityManager.MonsterList.Count > 0;
        });
        // Refused only from here on, or the report of an earlier door would use up the refusal.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdPassNextRoomReq, DiskIsFull);
        Server.Switches.RefuseNext(GameProtocolNumber.CmdEndBattleReq, DiskIsFull);
        Win();
        Press<ConfirmUI>("confirmButton");
        Press<BattleSettlementUI>("continueButton");
        Until("the lobby", static () => IsInLobby);
        var gold = UserInfoModel.Gold;
        Assert.Equal(2, MainStageModel.UnlockedSubStageID);

        // The progress shown in the lobby could be the client's alone; a new start proves that the
        // server has it too.
        ComeBack();
        Assert.Equal((gold, 2), (UserInfoModel.Gold, MainStageModel.UnlockedSubStageID));
    }

    [Fact]
    public void A_revival_that_is_refused_is_offered_no_more()
    {
        PlayAsGuest();
        Begin();
        var hero = BattleManager.HeroEntity!;
        Until("the first room", static () => EntityManager.MonsterList.Count > 0);
        hero.ChangeHP(null, -hero.entityData.MaxHP * 10);
        // Must be in place before the button is pressed, since the press sends the request.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdBattleReliveReq, ErrorCode.ReliveNotCount);
        // A story may lie over the offer, so it is skipped on each try until the button can be
        // found.
        Until("the offer", static () =>
        {
            TryPress<StoryUI>("skipAllButton");
            return Find<BattleRebornUI>("watchADButton")() != null;
        });
        Press<BattleRebornUI>("watchADButton");
        Until("the defeat", static () => UISystem.IsOpen<BattleSettlementUI>());
        Assert.False(UISystem.IsOpen<BattleRebornUI>() || BattleManager.IsSubStageComplete);
    }

    private void Begin()
    {
        LobbyWays.Open(LobbyWay.StageDetail);
        Press<StageDetailUI>("enterStageButton");
        Press<StageDetailUI>("enterStageButton");
        Until("the first battle", static () => UISystem.IsOpen<BattleUI>());
    }

    /// <summary>
    /// Leaves the settlement open for the caller to close. The last assertion is needed because a
    /// defeat opens the same screen.
    /// </summary>
    private void Win()
    {
        Until("the victory", static () =>
        {
            Fight();
            return UISystem.IsOpen<BattleSettlementUI>();
        });
        Assert.True(BattleManager.IsSubStageComplete);
    }

    private void ComeBack()
    {
        Start();
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby again", static () => IsInLobby);
    }

    // The hero hits hard, takes what is offered, and goes on as soon as the door is open.
    private static void Fight()
    {
        // Windows are dealt with before the check for a pause, because one that pauses the game
        // would otherwise never be closed.
        TryPress<StoryUI>("skipAllButton");
        TryPress<BattleChooseSkillUI>("itemButton");
        TryPress<EventDemonUI>("refuseButton");
        if (GameLogic.Paused) return;
        // Works on a copy, as a blow may change the list. Full health is taken at once, and
        // monsters already dying are left alone.
        foreach (var monster in EntityManager.MonsterList.ToArray())
            if (!monster.ShouldDie()) monster.ChangeHP(BattleManager.HeroEntity, -monster.entityData.MaxHP);
        if (BattleManager.RoomGenerate.IsDoorOpen()) BattleManager.RoomGenerate.AutoLeaveRoom(true);
    }

    /// <summary>
    /// Does nothing when the button is missing or can't be pressed yet, so it can be called on
    /// every try.
    /// </summary>
    private static void TryPress<T>(string button) where T : BaseUI
    {
        if (Find<T>(button)() is { IsInteractable: true } found) found.OnClick.Invoke();
    }
}
