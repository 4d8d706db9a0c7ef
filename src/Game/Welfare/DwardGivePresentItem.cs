/*
 * Draws one stage gift with its condition, rewards and claim button. Init keeps the gift, and
 * Refresh asks ActivityModel for its status each time. The button, the reward icons and the
 * welfare lesson all go through Claim, which hands the gift to the handler set by
 * DwardGivePresent.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gift for a stage.</summary>
public sealed class DwardGivePresentItem : ListViewItem
{
    private RewardIcons rewards = null!;
    private Label conditionText = null!;
    private SceneObject cannotGet = null!;
    private SceneObject canGetBG = null!;
    private ClaimButton claimButton = null!;
    private StageGiftGameData? gameData;

    /// <summary>Answers whether a claim was sent.</summary>
    public Func<StageGiftGameData, bool>? Event_OnGetReward { get; set; }

    public void Init(StageGiftGameData gift)
    {
        gameData = gift;
        Refresh();
    }

    public void Refresh()
    {
        if (gameData is not { } gift) return;
        var status = ActivityModel.GetStageGiftReceivedStatus(gift.TableData.ID);
        conditionText.Text = gift.Desc;
        rewards.Show(gift.TableData.Award, status);
        cannotGet.SetActive(status == ReceiveAwardStatus.Init);
        canGetBG.SetActive(status == ReceiveAwardStatus.CanReceive);
        claimButton.Show(status, canGo: false);
    }

    /// <summary>Claims the gift, as the welfare lesson does for the player.</summary>
    public void OnClickGetRewardButton() => Claim();

    protected override void OnCreated()
    {
        base.OnCreated();
        claimButton.Button.OnClick.AddListener(OnClickGetRewardButton);
        // The icon gets the opposite of Claim: false when a request was sent, true when the tap is
        // still its own to answer.
        rewards.Event_OnItemClick += _ => !Claim();
    }

    /// <summary>
    /// False also before Init or without a handler, since a null answer is not equal to true.
    /// </summary>
    private bool Claim() => gameData is { } gift && Event_OnGetReward?.Invoke(gift) == true;
}
