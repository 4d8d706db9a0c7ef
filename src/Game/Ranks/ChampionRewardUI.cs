/*
 * Lists the goals of one ranking type. RefreshUI asks ChampionRewardModel for them, and the list
 * is filled when the model raises its update event. Closing by either button also refreshes the
 * model's red dot.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The goals of a difficulty, who reached them first, and what they bring.</summary>
public sealed class ChampionRewardUI : BaseUI
{
    private Button mask = null!;
    private Button closeButton = null!;
    private ListView rewardListView = null!;
    private List<ChampionRewardGameData> goals = [];

    public override void OnCreate()
    {
        mask.OnClick.AddListener(OnCloseButtonClick);
        closeButton.OnClick.AddListener(OnCloseButtonClick);
        rewardListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            // Skips a row whose index lies past the current goals.
            if (index < goals.Count) row.GetComponent<ChampionRewardItem>()!.Data = goals[index];
        };
        ChampionRewardModel.Event_OnRewardUpdate += OnRewardUpdate;
    }

    public override void OnLanguageChange() => rewardListView.Refresh(goals.Count);

    public void RefreshUI(int type) => ChampionRewardModel.Refresh(type);

    protected override void OnDestroyed() => ChampionRewardModel.Event_OnRewardUpdate -= OnRewardUpdate;

    private void OnRewardUpdate()
    {
        goals = ChampionRewardModel.RewardGameDataList;
        rewardListView.Refresh(goals.Count);
        // Jumps to the first goal not yet received, whether or not it has a champion. If all are
        // received, FindIndex gives -1 and the list stays put.
        if (goals.FindIndex(static goal => !goal.championProtocal.IsReceived) is >= 0 and var next) rewardListView.MoveToTargetPosition(next, true);
    }

    private void OnCloseButtonClick()
    {
        Close();
        ChampionRewardModel.RefreshRedDot();
    }
}
