/*
 * Turns the number of all fights into the progress of a prize box and shows what it held when it
 * opened. RefreshPrizeBox stores the reward and moves the bar, and ShowPrize follows when the bar
 * arrives, or at once if it doesn't move. A click on the box shows one possible item as a sample.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The box that fills with every fight.</summary>
public sealed partial class BattleSettlementUI
{
    private const int FullText = 1000422;
    private const int PrizeBoxDrop = 1047;
    private const float OpeningSeconds = 0.5f;

    private ImageFillProgressBar prizeBoxSlider = null!;
    private Label prizeBoxProgressText = null!;
    private SceneObject openVFX = null!;
    private SceneObject openedVFX = null!;
    private Button boxButton = null!;
    private Button tipMask = null!;
    private SceneObject boxTipPanel = null!;
    private PropsCountItem propsBoxItem = null!;
    private IReadOnlyList<ItemProtocol> prizeBoxRewardData = [];

    /// <param name="fightNum">All fights so far.</param>
    /// <param name="reward">What the box held, if it opened.</param>
    public void RefreshPrizeBox(int fightNum, IReadOnlyList<ItemProtocol> reward)
    {
        // Stored before the bar moves, since the end of that movement calls ShowPrize, which reads
        // it.
        prizeBoxRewardData = reward;
        FillPrizeBox(fightNum);
        // A bar that doesn't move or isn't seen doesn't come to its end either.
        if (!isOpen || !prizeBoxSlider.IsTransitioning) ShowPrize();
    }

    private void CreatePrizeBox()
    {
        boxButton.OnClick.AddListener(BoxButtonClick);
        tipMask.OnClick.AddListener(() => boxTipPanel.SetActive(false));
        prizeBoxSlider.SetIgnoreTimeScale(true);
        prizeBoxSlider.SetProgressInstant(0);
        prizeBoxSlider.Event_TransitionFinish += ShowPrize;
    }

    private void ShowPrizeBox()
    {
        boxTipPanel.SetActive(false);
        openVFX.SetActive(false);
        openedVFX.SetActive(false);
    }

    /// <summary>
    /// Takes off each box already passed. With steps of 3 and 5, 7 fights leave 4 and show "4/5";
    /// exactly 3 still show "3/3", as only a greater number moves on.
    /// </summary>
    private void FillPrizeBox(int fights)
    {
        foreach (var step in GameConfig.GetPrizeBoxData())
        {
            if (fights > step)
            {
                fights -= step;
                continue;
            }
            prizeBoxProgressText.SetText($"{fights}/{step}");
            // A full bar belongs to the box before, so the next one fills from empty instead of
            // running backwards.
            if (prizeBoxSlider.Progress == 1) prizeBoxSlider.SetProgressInstant(0);
            prizeBoxSlider.Progress = (float)fights / step;
            return;
        }
        // All boxes are passed: the bar stays full and a text replaces the numbers.
        prizeBoxSlider.Stop();
        prizeBoxSlider.SetProgressInstant(1);
        prizeBoxProgressText.Text = TextSystem.GetText(FullText);
    }

    private void ShowPrize()
    {
        if (prizeBoxRewardData.Count == 0) return;
        var prize = prizeBoxRewardData;
        // Emptied at once, so a second call shows nothing; the local copy keeps the prize for the
        // delayed window.
        prizeBoxRewardData = [];
        openVFX.SetActive(true);
        openedVFX.SetActive(true);
        Tweening.After(OpeningSeconds, () => TipsUIManager.SetTipsItemDatas(prize)).Unscaled();
    }

    private void BoxButtonClick()
    {
        boxTipPanel.SetActive(true);
        if (TableDataSystem.GetSingleDrop_NewDrop(PrizeBoxDrop) is not { Item.Length: > 0 } drop) return;
        var index = GameLogic.Random(0, drop.Item.Length);
        // Item and Num are parallel lists; an item without a number gets the default count.
        propsBoxItem.Data = PropsCountData.GetOne(drop.Item[index], drop.Num.ElementAtOrDefault(index));
    }
}
