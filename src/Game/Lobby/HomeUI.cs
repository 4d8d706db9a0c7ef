namespace GameFramework;

/// <summary>The lobby: the chosen stage in its scenery, the way into battle, and the ways into every feature.</summary>
public sealed partial class HomeUI : BaseUI
{
    private const string RiseFormat = "<color=#8FD27A>▲{0}</color>";
    private const string FallFormat = "<color=#D76762>▼{0}</color>";

    private SceneObject mainObj = null!;
    private bool hasOpened;

    public override void OnCreate()
    {
        CreateEntries();
        CreateStage();
        CreateModes();
        UserInfoModel.Event_BattlePowerChanged += ShowBattlePower;
        ModuleUnlockSystem.ModuleUnlockedEvent += RefreshModuleUnlockState;
    }

    public override void OnShow()
    {
        UISystem.Show<PlayerInfoPropsUI>()?.ClearStatus().MoveDown().SetDiamondVisible(true).SetGoldVisible(true)
            .SetPropsOrActionPointVisible(true, 0).SetCoinVisible(false);
        UISystem.Show<PlayerInfoHeadUI>()?.ClearStatus().SetFullContentVisible(true).SetExpSliderVisible(true);
        RefreshStage();
        RefreshMode();
        hasOpened = true;
        UpdateActivity();
    }

    public override void OnLanguageChange()
    {
        RefreshMode();
        ShowStageName(stageID);
        subStageListView.Refresh(MainStageModel.SelectedStageGameData?.SubStageCount ?? 0, true);
    }

    /// <summary>Tells the player by how much the strength rose or fell, on whatever screen.</summary>
    public void ShowBattlePower(long oldBattlePower, long deltaBattlePower)
    {
        // While a login fills the models one by one, the growing total is no news.
        if (deltaBattlePower == 0 || !LoginModel.HasEnteredLobby) return;
        var change = string.Format(deltaBattlePower > 0 ? RiseFormat : FallFormat, Math.Abs(deltaBattlePower));
        TipsUIManager.RollNumber($"<color=#FFFFFF>{TextSystem.GetText(1000208)}</color><color=#E6CB73>{{0}}</color>{change}", oldBattlePower, deltaBattlePower);
    }

    protected override void OnUpdate()
    {
        if (Clock.UnscaledTime >= nextActivityUpdate) UpdateActivity();
        if (hasOpened) ShowPopup();
    }

    // Not before the next frame: whoever opens the lobby may lead on to another tab at once, and nothing must be told behind that.
    private void ShowPopup()
    {
        hasOpened = false;
        var isTutorialAllowed = GamePlaySystem.Current is { Id: GamePlaySystem.AdvMode } && !MainUI.IsPlayingVideo;
        if (LobbyPopups.IsAnyWaiting || isTutorialAllowed) LobbyPopups.ShowNext();
    }
}
