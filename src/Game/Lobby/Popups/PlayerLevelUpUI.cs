/*
 * Takes one level with its rewards from UnlockAnnouncements at each showing and fills the card
 * with pooled icons. Closing it calls LobbyPopups.ShowNext, which can open it again for a further
 * level.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Celebrates a new level of the account and shows what came with it.</summary>
public sealed class PlayerLevelUpUI : BaseUI
{
    /// <summary>
    /// Up to five rewards keep scale 1; with eight the container shrinks to 5 / 8 = 0.625.
    /// </summary>
    private const int FullSizeRewards = 5;

    private readonly List<PropsRewardData> shown = [];
    private BehaviourPool<PropsRewardItem>? rewardItemPool;
    private Label levelText = null!;
    private Transform rewardContainer = null!;
    private Button closeButton = null!;

    public override void OnCreate() => closeButton.OnClick.AddListener(OnCloseButtonClick);

    public override void OnShow()
    {
        SoundSystem.PlayOneShot("Jingle_LevelUp");
        var (level, rewards) = UnlockAnnouncements.TakeLevel();
        levelText.SetText($"{level}");
        rewardItemPool ??= new(AssetSystem.Load<PropsRewardItem>("RewardIcon")!, GameNode.PoolRoot, rewardContainer);
        rewardItemPool.RecycleAllInstance();
        // The last showing's data goes back only now, after the icons that held it were recycled.
        // The list is then cleared, or the next showing would recycle the same data twice.
        foreach (var data in shown)
            PropsRewardData.Recycle(data);
        shown.Clear();
        foreach (var reward in rewards)
        {
            var data = PropsRewardData.GetOne(reward.ItemId, reward.ItemCount);
            data.status = Com.Zelk.Protocol.ReceiveAwardStatus.CanReceive;
            shown.Add(data);
            rewardItemPool.GetInstance().Data = data;
        }
        // More of them are smaller, so that all stay on the card.
        rewardContainer.LocalScale = new(Math.Min(FullSizeRewards / (float)Math.Max(rewards.Count, 1), 1));
    }

    private void OnCloseButtonClick()
    {
        Close();
        LobbyPopups.ShowNext();
    }
}
