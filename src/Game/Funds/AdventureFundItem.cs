/*
 * Init fills the row from one step: the condition, the locks, up to two rewards a side and the
 * pieces of the ladder's line. The click handlers are added once in OnCreated and read fundID and
 * gameData, which Init overwrites, so a row that is given another step claims that one. Nothing is
 * redrawn after a claim here; the row changes when Init is called again.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A step of a fund's ladder. A tap on a reward claims its side, or explains it while there is nothing to claim.</summary>
public sealed class AdventureFundItem : ListViewItem
{
    private Label conditionText = null!;
    private SceneObject freeLockImage = null!;
    private SceneObject buyLockImage = null!;
    private SceneObject canGetLineUp = null!;
    private SceneObject cannotGetLineUp = null!;
    private SceneObject canGetLineDown = null!;
    private SceneObject cannotGetLineDown = null!;
    private SceneObject canGetSquare = null!;
    private SceneObject cannotGetSquare = null!;
    private PropsRewardItem propsRewardItemFree1 = null!;
    private PropsRewardItem propsRewardItemFree2 = null!;
    private PropsRewardItem propsRewardItemBuy1 = null!;
    private PropsRewardItem propsRewardItemBuy2 = null!;
    private int fundID;
    private AdventureFundGameData? gameData;

    /// <summary>
    /// One claimable side is enough. AdventureFundPanel uses this to find the step it scrolls to.
    /// </summary>
    public static bool IsReady(AdventureFundGameData step) =>
        step.FreeReceiveStatus == ReceiveAwardStatus.CanReceive || step.BuyReceiveStatus == ReceiveAwardStatus.CanReceive;

    /// <param name="fund">The fund's row.</param>
    /// <param name="step">What to show.</param>
    /// <param name="place">Its place on the ladder, from 0.</param>
    /// <param name="count">The ladder's length.</param>
    public void Init(int fund, AdventureFundGameData step, int place, int count)
    {
        (fundID, gameData) = (fund, step);
        // Both locks, the lines and the square follow the step's condition alone. Whether the fund
        // was bought isn't looked at here.
        var isReached = step.IsFullCondition;
        conditionText.Text = step.ConditionTextFunc();
        freeLockImage.SetActive(!isReached);
        buyLockImage.SetActive(!isReached);
        Show(propsRewardItemFree1, propsRewardItemFree2, step.FreePropsRewardDatas, step.FreeReceiveStatus);
        Show(propsRewardItemBuy1, propsRewardItemBuy2, step.BuyPropsRewardDatas, step.BuyReceiveStatus);
        ShowPart(cannotGetLineUp, canGetLineUp, place > 0, isReached);
        // The first step has no line above it and the last none below. On a ladder of 3, place 0
        // shows only the lower line, place 1 both and place 2 only the upper one. The test for
        // place 0 matters only on a ladder of one step, which keeps its lower line.
        ShowPart(cannotGetLineDown, canGetLineDown, place == 0 || place < count - 1, isReached);
        ShowPart(cannotGetSquare, canGetSquare, true, isReached);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Claim returns false when the side isn't ready, and the handler turns that into true,
        // which leaves the tap to the icon's explanation. A row without data answers true as well.
        foreach (var icon in (PropsRewardItem[])[propsRewardItemFree1, propsRewardItemFree2])
            icon.Event_OnItemClick += _ => gameData is not { } step || !FundOffer.Claim(fundID, step.ID, true, step.FreeReceiveStatus);
        foreach (var icon in (PropsRewardItem[])[propsRewardItemBuy1, propsRewardItemBuy2])
            icon.Event_OnItemClick += _ => gameData is not { } step || !FundOffer.Claim(fundID, step.ID, false, step.BuyReceiveStatus);
    }

    private static void Show(PropsRewardItem first, PropsRewardItem second, IReadOnlyList<PropsRewardData> rewards, ReceiveAwardStatus status)
    {
        ReadOnlySpan<PropsRewardItem> icons = [first, second];
        for (var i = 0; i < icons.Length; i++)
        {
            // A single reward hides the second icon, and rewards after the second are not shown.
            icons[i].SceneObject.SetActive(i < rewards.Count);
            if (i >= rewards.Count) continue;
            // Written into the step's own reward object before Data hands it over, so the icon
            // gets the status together with the reward.
            rewards[i].status = status;
            icons[i].Data = rewards[i];
        }
    }

    // Each part of the ladder has a form for what was reached.
    private static void ShowPart(SceneObject ground, SceneObject reached, bool isShown, bool isReached)
    {
        ground.SetActive(isShown);
        // The reached form is added to the ground form, which stays on beneath it.
        reached.SetActive(isShown && isReached);
    }
}
