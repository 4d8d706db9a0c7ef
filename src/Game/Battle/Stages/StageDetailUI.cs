using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The chosen sub-stage before its battle: how far the player came, what it drops, and the way in.</summary>
public sealed partial class StageDetailUI : BaseUI
{
    private const int ProgressText = 1051501;
    private const int TitleText = 1931045;
    private const int DropText = 1051503;

    // The row's label has the same name: the panel's own comes first in the template.
    private Label dropProgressText = null!;
    private Label titleText = null!;
    private Label stageProgressText = null!;
    private Label actionPointCostText = null!;
    private ListView dropItemListView = null!;
    private Button closeButton = null!;
    private Button mask = null!;
    private Button enterStageButton = null!;

    /// <summary>Where the action points of a battle fly to.</summary>
    public RectTransform actionPointIcon = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        mask.OnClick.AddListener(Close);
        enterStageButton.OnClick.AddListener(OnEnterStageButtonClick);
        dropItemListView.Event_OnRefreshScrollViewItem += static (row, index) =>
        {
            if (MainStageModel.SelectedSubStageGameData is not { } subStage) return;
            var drop = subStage.DropItem[index];
            row.GetComponent<StageDropItem>()!.Init(drop.id, subStage.ReceivedCount(drop.id), drop.value);
        };
        actionPointCostText.SetText($"-{GameConfig.GetEnterStageActionPointCost()}");
        CreateSweeping();
    }

    public override void OnShow()
    {
        RefreshStageInfo();
        ShowSweeping();
    }

    // Whoever looks at a stage next may have signed in as somebody else.
    public override void OnHide() => sweepsLeft = null;

    public override void OnLanguageChange() => RefreshStageInfo();

    public void RefreshStageInfo()
    {
        if (MainStageModel.SelectedSubStageGameData is not { } subStage) return;
        titleText.Text = TextSystem.Format(TitleText, MainStageModel.GetStageName(subStage.StageID), subStage.StageID, subStage.SubStageID);
        var all = subStage.ChapterCount - 1;
        var done = MainStageModel.IsSubStageCompleted(subStage.StageID, subStage.SubStageID) ? all : MainStageModel.AchievedChapterIndex;
        stageProgressText.Text = TextSystem.Format(ProgressText, done, all);
        var (fraction, count) = MainStageModel.GetSelectedSubStageDropInfo();
        dropItemListView.Refresh(count, true);
        dropProgressText.Text = TextSystem.Format(DropText, fraction * 100);
        ShowSweepsLeft();
    }

    private static void OnEnterStageButtonClick()
    {
        if (UserInfoModel.ActionPoint >= GameConfig.GetEnterStageActionPointCost()) MainStageModel.EnterSelectedSubStage();
        else if (LobbyWays.Has(LobbyWay.BuyActionPoint)) LobbyWays.Open(LobbyWay.BuyActionPoint);
        else TipsUIManager.ShowPropsNotEnoughTips((int)Currency.ActionPoint);
    }
}
