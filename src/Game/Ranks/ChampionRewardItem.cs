/*
 * Shows one goal of a ranking and lets the player claim its reward once it has a champion. Setting
 * Data redraws the row. A claim goes to the server, and after its consent the diamonds and the
 * received flag are changed on the local goal. As rows are reused while the list scrolls, the
 * reply works on the goal that was claimed and not on the row's current one.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A goal, its champion, and the player's reward.</summary>
public sealed class ChampionRewardItem : ListViewItem
{
    private Label requirementText = null!;
    private Label championNameText = null!;
    private AvatarItem avatarItem = null!;
    private SceneObject unknownChampion = null!;
    private Button receiveButton = null!;
    private SceneObject countObj = null!;
    private Label countText = null!;
    private SceneObject receivedTip = null!;

    /// <summary>
    /// Null is stored but leaves the row's look unchanged.
    /// </summary>
    public ChampionRewardGameData? Data
    {
        get;
        set
        {
            field = value;
            if (value != null) Refresh(value);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        receiveButton.OnClick.AddListener(Receive);
    }

    private void Refresh(ChampionRewardGameData goal)
    {
        // The protocol object is read even for a goal without a champion, so it must exist for
        // each goal.
        var (hasChampion, isReceived) = (goal.HasChampion, goal.championProtocal.IsReceived);
        requirementText.Text = goal.RequirementText;
        championNameText.SceneObject.SetActive(hasChampion);
        avatarItem.SceneObject.SetActive(hasChampion);
        unknownChampion.SetActive(!hasChampion);
        receiveButton.SceneObject.SetActive(hasChampion && !isReceived);
        receivedTip.SetActive(hasChampion && isReceived);
        // Hidden in one case: there is a champion and the reward is taken, when the received tip
        // shows instead.
        countObj.SetActive(!hasChampion || !isReceived);
        // For the player's own goal the extra is written out: 50 and 20 show as 50+20.
        countText.Text = goal.IsOwn ? $"{goal.Reward}+{goal.ExtraReward}" : $"{goal.Reward}";
        if (!hasChampion) return;
        championNameText.Text = goal.championProtocal.Info.Name;
        avatarItem.Refresh(goal.championProtocal.Info.HeadId, goal.championProtocal.Info.HeadFrameId);
    }

    private void Receive()
    {
        if (Data is not { } goal) return;
        NetworkSystem.SendCache(new ChampionReceiveReq { ChampionId = goal.championProtocal.ChampionId }, data =>
        {
            data.IsGranted();
            // A second reply for the same goal stops here, or the diamonds would be added twice.
            if (!data.isSucceed || goal.championProtocal.IsReceived) return;
            UserInfoModel.AddDiamond(goal.Gain);
            goal.championProtocal.IsReceived = true;
            // By now the row may show another goal, which must not be painted over.
            if (Data == goal) Refresh(goal);
            if (goal.rankChampionTableData?.RewardForEveryone is [var reward, ..])
                TipsUIManager.ShowItemTips([new GetPropsTipsData(reward.id, goal.Gain)], true);
        });
    }
}
