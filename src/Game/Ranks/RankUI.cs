/*
 * Shows four rankings as cards and opens the detail screen for the one tapped. OnShow draws what
 * RankModel already holds and then asks it to refresh; its update event leads to OnRankUpdate,
 * which lifts the block and redraws the cards. The player info screens are hidden meanwhile, and
 * OnHide brings them back.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>Four rankings, each with its first players. A tap shows a whole one.</summary>
public sealed class RankUI : BaseUI
{
    private Button backwardButton = null!;
    private RankItem mainStageRank = null!;
    private RankItem mowRank = null!;
    private RankItem levelRank = null!;
    private RankItem cupRank = null!;

    public override void OnCreate()
    {
        string[] badges = [RedDotDefine.MainStageRankBtn1, RedDotDefine.MainStageRankBtn2, RedDotDefine.MainStageRankBtn3];
        // The card's slots must be found by now and number at least three, or the index throws.
        for (var i = 0; i < badges.Length; i++)
            RedDotManager.Register(badges[i], mainStageRank.Slots[i].SceneObject, false);
        backwardButton.OnClick.AddListener(Close);
        mainStageRank.Event_OnClick += static () => Open(RankModel.MainStageNormalRankData);
        mowRank.Event_OnClick += static () => Open(RankModel.MowRankData);
        levelRank.Event_OnClick += static () => Open(RankModel.LevelRankData);
        cupRank.Event_OnClick += static () => Open(RankModel.CupRankData);
        RankModel.Event_OnRankUpdate += OnRankUpdate;
    }

    public override void OnShow()
    {
        RefreshCards();
        RankModel.Refresh();
        // The block goes up only when there is no ranking to show; older ones stay in view while
        // new ones are fetched.
        if (RankModel.RankDict.Count == 0) FullScreenBlockUI.Show();
        UISystem.Hide<PlayerInfoPropsUI>();
        UISystem.Hide<PlayerInfoHeadUI>();
    }

    public override void OnHide()
    {
        // The screen may close before an update comes, and the block must not outlast it.
        FullScreenBlockUI.Hide();
        UISystem.Show<PlayerInfoPropsUI>();
        UISystem.Show<PlayerInfoHeadUI>();
    }

    public override void OnLanguageChange() => RefreshCards();

    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed screen.
    /// </summary>
    protected override void OnDestroyed() => RankModel.Event_OnRankUpdate -= OnRankUpdate;

    private static void Open(RankGameData rank)
    {
        if (rank.rankItemDataList.Count == 0) TipsUIManager.ShowByTextID(1280026);
        else UISystem.Show<RankDetailUI>()?.SetDisplay(rank.id);
    }

    private void OnRankUpdate()
    {
        FullScreenBlockUI.Hide();
        RefreshCards();
    }

    private void RefreshCards()
    {
        mainStageRank.Refresh(RankModel.MainStageNormalRankData);
        mowRank.Refresh(RankModel.MowRankData);
        levelRank.Refresh(RankModel.LevelRankData);
        cupRank.Refresh(RankModel.CupRankData);
    }
}
