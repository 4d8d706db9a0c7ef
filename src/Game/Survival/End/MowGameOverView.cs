/*
 * Shows how a survival run ended and counts up the talent points it brought. OnShow takes the
 * result and the cups, fills the texts from the run's data, the chapter's saved data and the
 * table, and leaves the rest to OnTalentProgress. The OK button stays hidden until the count is
 * over; it closes the panel, resumes play, ends the run and returns the reward icon. That icon and
 * its data are borrowed through GetOne, and ReturnIcon has to recycle both.
 */
using System.Runtime.CompilerServices;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>How the run went, and what it brought.</summary>
public sealed class MowGameOverView : BaseUI
{
    private const int TalentPoint = 24;
    private const int LongestText = 1060502;
    private const float CountDelay = 0.5f;
    private const float CountSeconds = 2;
    private const string WonStar = "G_Icon_JieSuan_Star1";
    private const string LostStar = "G_Icon_JieSuan_Star2";

    private Button OKBtn = null!;
    private SceneObject VictoryBackground = null!;
    private SceneObject FailureBackground = null!;
    private SceneObject Victory = null!;
    private SceneObject Failure = null!;
    private Label ChapterName = null!;
    private Label cupValueText = null!;
    private Label KillMonsterCount = null!;
    private Label GameTime = null!;
    private Label BestTime = null!;
    private Image star_1 = null!;
    private Image star_2 = null!;
    private Image star_3 = null!;
    private ImageFillProgressBar talentProgress = null!;
    private Label talentNumber = null!;
    private Transform AwardContent = null!;
    private SceneObject emptyTip = null!;
    private PropsCountItem? propsCountItem;
    private PropsCountData? propsCountData;
    private int itemLimit;

    public override void OnCreate() => OKBtn.OnClick.AddListener(OnOKBtnClick);

    public override void OnShow(ITuple param)
    {
        MowManager.GamePause();
        OKBtn.SceneObject.SetActive(false);
        // The caller must pass a bool and a long, in that order. Both are unboxed, so an int for
        // the cups would throw.
        var (isVictory, cups) = ((bool)param[0]!, (long)param[1]!);
        var chapter = MowManager.Data.MowChapterIdSelect.Value;
        var known = MowChapterModel.GetChapterData(chapter);
        OnVictoryOrFailure(isVictory);
        // The saved best is divided by 1000 to compare it with the run's seconds; a chapter
        // without data counts as 0.
        OnInitTime((int)MowManager.Data.GameTime.Value, (known?.BestTime ?? 0) / 1000);
        cupValueText.SetText($"+{cups}");
        KillMonsterCount.SetText($"{MowManager.Data.KillAllMonsterCount.Value}");
        if (TableDataSystem.TryGetSingleMowChapterTableData(chapter, out var row))
        {
            // Has to be set before OnTalentProgress, since ShowPoints measures the bar against it.
            itemLimit = row.ItemLimit;
            ChapterName.Text = TextSystem.GetText(row.NameTextID);
            ChapterName.Color = ColorUtil.ToColor(isVictory ? "#F2BD6D" : "#CDC9FF");
        }
        OnTalentProgress(known?.TalentCoin ?? 0, MowManager.Data.MowCoinCount.Value);
    }

    private void OnVictoryOrFailure(bool isVictory)
    {
        Victory.SetActive(isVictory);
        VictoryBackground.SetActive(isVictory);
        Failure.SetActive(!isVictory);
        FailureBackground.SetActive(!isVictory);
        star_1.Sprite = SpriteAtlasSystem.GetSprite(WonStar, AtlasName.MowAtlas);
        // The first star is lit even after a defeat; the other two follow the result.
        star_2.Sprite = star_3.Sprite = SpriteAtlasSystem.GetSprite(isVictory ? WonStar : LostStar, AtlasName.MowAtlas);
    }

    private void OnInitTime(int seconds, long best)
    {
        // Minutes run on past the hour: 3725 seconds read 62:05.
        GameTime.SetText($"{seconds / 60:D2}:{seconds % 60:D2}");
        // A longer run counts as the best at once: 300 saved and 342 played show 05:42.
        best = Math.Max(best, seconds);
        BestTime.SetText($"{TextSystem.GetText(LongestText)}{best / 60:D2}:{best % 60:D2}");
    }

    private void OnTalentProgress(long old, int gained)
    {
        ShowPoints(old);
        emptyTip.SetActive(gained < 1);
        // Without a gain no tween will end, so the button must be brought up here.
        if (gained < 1)
        {
            OnTalentProgressComplete();
            return;
        }
        OnInitPropCountItem(gained);
        // With 40 points before and 15 gained, the label stays at 40 for half a second, then
        // climbs to 55 in two.
        Tweening.Value(old, old + gained, CountSeconds, ShowPoints).Ease(Ease.InOutSine).Delay(CountDelay).Unscaled().For(this).OnEnd(OnTalentProgressComplete);
    }

    private void OnInitPropCountItem(int number)
    {
        // A pair left from an earlier show goes back first, or its references would be
        // overwritten.
        ReturnIcon();
        propsCountItem = PropsCountItem.GetOne();
        propsCountItem.Data = propsCountData = PropsCountData.GetOne(TalentPoint, number);
        GameTools.SetParentNormal(propsCountItem.Transform, AwardContent);
    }

    private void ShowPoints(long points)
    {
        // Without a limit the bar stays empty, which avoids a division by zero. The bar stops at
        // full while the text doesn't: 120 points of 100 read 120/100.
        talentProgress.SetProgressInstant(itemLimit > 0 ? Math.Min(1, (float)points / itemLimit) : 0);
        talentNumber.SetText($"{points}/{itemLimit}");
    }

    private void OnTalentProgressComplete() => OKBtn.SceneObject.SetActive(true);

    private void OnOKBtnClick()
    {
        Close();
        MowManager.GamePlay();
        MowManager.Instance.EndMowGame();
        ReturnIcon();
    }

    private void ReturnIcon()
    {
        if (propsCountItem != null) PropsCountItem.Recycle(propsCountItem);
        if (propsCountData != null) PropsCountData.Recycle(propsCountData);
        (propsCountItem, propsCountData) = (null, null);
    }
}
