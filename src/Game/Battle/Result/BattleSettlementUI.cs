/*
 * Shows what a finished battle brought and credits its gold. OnShow sets the order: GenerateReward
 * collects the rewards from BattleModel, GainReward adds the gold and works out the new level, and
 * UpdateUI draws both before the prize box and the ways out appear. The parts share rewardList:
 * the list view reads its rows by index, AddVictoryReward puts more in front, and
 * BattleEndUIControl takes from it the boxes to open.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The result of a battle of the main mode: what it brought, and the ways on.</summary>
public sealed partial class BattleSettlementUI : BaseUI
{
    private const int ReachedText = 1051209;
    private const int AtEntranceText = 1051210;
    private const int LevelText = 1051204;

    // Up to this row a player still learns the game and needs no other ways; those of harder difficulties come later.
    private const int LastRowWithoutShortcuts = 3;
    private const float LevelHeight = 70;
    private const float LevelHeightAboveShortcuts = 37;

    // The rewards come one after the other, once the window has.
    private const float RewardDelay = 0.3f;
    private const float RewardInterval = 0.09f;
    private const float RewardSeconds = 0.25f;

    private readonly List<PropsCountData> rewardList = new(5);

    private SceneObject winContents = null!;
    private SceneObject failedContents = null!;
    private Label reachChapterText = null!;
    private Label playerLevelText = null!;
    private Label playerExpText = null!;
    private ImageFillProgressBar playerExpSlider = null!;
    private Transform playerLevelTran = null!;
    private Label cupValueText = null!;
    private ListView rewardListView = null!;
    private SceneObject emptyTip = null!;
    private SceneObject rays = null!;
    private SceneObject heroShine = null!;
    private Image heroImage = null!;

    private int goldReward;
    private int expReward;
    /// <summary>
    /// Where the experience bar starts: the progress before this battle's experience.
    /// </summary>
    private float oldLevelUpProgress;
    private int levelUpCount;
    /// <summary>
    /// Level and experience as they will be with expReward added; the window shows these instead of
    /// the values in UserInfoModel.
    /// </summary>
    private int simulatedLevel;
    private int simulatedLevelExp;
    private bool isOpen;
    private float shownAt;

    private static bool IsWin => BattleManager.IsSubStageComplete;

    /// <summary>
    /// False without a current sub-stage. After a defeat, row 3 still shows no shortcuts and row 4
    /// does.
    /// </summary>
    private static bool HasShortcuts => !IsWin && MainStageModel.CurrentSubStageGameData is { RowID: > LastRowWithoutShortcuts };

    public override void OnCreate()
    {
        rewardListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            row.GetComponent<PropsCountItem>()!.Data = rewardList[index];
            // Only rows filled within 0.3 seconds of opening pop up. Rows refreshed later, by
            // scrolling for instance, appear at full size at once.
            if (Clock.UnscaledTime < shownAt + RewardDelay) PopUp(row.Transform, index);
        };
        playerExpSlider.SetIgnoreTimeScale(true);
        CreatePrizeBox();
        CreateWays();
    }

    public override void OnShow()
    {
        // OnHide releases this pause again. The opening time has to be set before UpdateUI fills
        // the list, because the row handler compares the clock with it.
        HoldPause();
        (isOpen, shownAt) = (true, Clock.UnscaledTime);
        cupValueText.Text = "+0";
        MainStageModel.UpdateAchievedChapterID(BattleModel.ChapterID, IsWin);
        GenerateReward();
        GainReward();
        UpdateUI();
        ShowPrizeBox();
        ShowWays();
        UISystem.Get<GuideUI>()?.HideCurrentStep();
        Report();
    }

    public override void OnHide()
    {
        isOpen = false;
        ReleasePause();
    }

    /// <summary>Whether the battle brought anything.</summary>
    public bool HaveReward() => goldReward > 0 || rewardList.Count > 0;

    private void GenerateReward()
    {
        (expReward, goldReward) = (BattleModel.GetRewardExp(), BattleModel.RewardGold);
        rewardList.Clear();
        // Rewards with the same id become one row: 2 and then 3 of an item show as 5. The rows are
        // new objects, so adding to them leaves BattleModel's own entries alone.
        foreach (var reward in BattleModel.RewardList)
        {
            if (rewardList.Find(row => row.id == reward.id) is { } known) known.count += reward.count;
            else rewardList.Add(new PropsCountData(reward.id, reward.count));
        }
        // Gold comes last in a row of its own, and only from 1 upwards, so no row says zero.
        if (goldReward >= 1) rewardList.Add(new PropsCountData((int)Currency.Gold, goldReward));
    }

    private void GainReward()
    {
        // Read before the experience is simulated. The simulation leaves UserInfoModel.Level at
        // the old level, which the subtraction below relies on: from 7 to 9 gives 2 level-ups.
        oldLevelUpProgress = UserInfoModel.LevelUpProgress;
        UserInfoModel.AddGold(goldReward);
        (simulatedLevel, simulatedLevelExp) = UserInfoModel.SimulateAddExp(expReward);
        levelUpCount = simulatedLevel - UserInfoModel.Level;
    }

    private void UpdateUI()
    {
        winContents.SetActive(IsWin);
        failedContents.SetActive(!IsWin);
        rays.SetActive(IsWin);
        heroShine.SetActive(IsWin);
        heroImage.Sprite = SpriteAtlasSystem.GetCharacterIllustration(HeroModel.CurUseHeroGameData?.ID ?? 0);
        heroImage.Material = IsWin ? null : SetGrayMat.GrayMaterial;
        playerLevelTran.LocalPosition = playerLevelTran.LocalPosition with { Y = HasShortcuts ? LevelHeightAboveShortcuts : LevelHeight };
        // The first room has no number.
        if (!IsWin) reachChapterText.Text = BattleModel.ChapterIndex == 0 ? TextSystem.GetText(AtEntranceText) : TextSystem.Format(ReachedText, BattleModel.ChapterIndex);
        playerLevelText.Text = TextSystem.Format(LevelText, simulatedLevel);
        var levelExp = TableDataSystem.GetCharacterLevelExp(simulatedLevel);
        // A bar still moving from an earlier result is stopped before it is put at its starting
        // point.
        playerExpSlider.Stop();
        playerExpSlider.SetProgressInstant(oldLevelUpProgress);
        // The whole part counts levels gained and the fraction is the progress within the new one:
        // two level-ups and 30 of 120 experience give 2.25. Without the cast the integer division
        // would drop the fraction.
        playerExpSlider.Progress = (float)simulatedLevelExp / levelExp + levelUpCount;
        playerExpText.SetText($"{simulatedLevelExp}/{levelExp}");
        emptyTip.SetActive(!HaveReward());
        rewardListView.Refresh(rewardList.Count, true);
    }

    private static void PopUp(Transform reward, int place)
    {
        // A row may be filled again while its last animation still runs, and two of them would
        // fight over the scale.
        Tweening.Kill(reward);
        reward.LocalScale = Vector3.Zero;
        // Each place starts 0.09 seconds after the one before: place 2 waits 0.3 + 0.18 = 0.48
        // seconds, grows for 0.25 and is done at 0.73. Unscaled time keeps it moving when game
        // time stands still.
        Tweening.Sequence().Wait(RewardDelay + place * RewardInterval).Append(reward.ScaleTo(1, RewardSeconds).Ease(Ease.OutBack)).Unscaled().For(reward);
    }

    // The row shows four at a time: before what foes dropped comes what the harder difficulties pay for the victory itself.
    private void AddVictoryReward(IEnumerable<ItemProtocol> items)
    {
        // Cups are left out because ShowCups has its own label for them. An item whose id already
        // has a row is left out too, and that row keeps its count.
        var paid = items.Where(item => item.ItemId != (int)Currency.Cup && !rewardList.Exists(row => row.id == item.ItemId))
            .Select(static item => new PropsCountData(item.ItemId, item.ItemCount)).ToList();
        if (paid.Count == 0) return;
        rewardList.InsertRange(0, paid);
        emptyTip.SetActive(false);
        // The insertion has moved every older reward to a higher index, so the rows must be filled
        // anew.
        rewardListView.Refresh(rewardList.Count);
    }

    /// <summary>
    /// Cups spread over several entries are added up; with none among the items the label reads +0,
    /// as OnShow set it.
    /// </summary>
    private void ShowCups(IEnumerable<ItemProtocol> items) =>
        cupValueText.SetText($"+{items.Where(static item => item.ItemId == (int)Currency.Cup).Sum(static item => item.ItemCount)}");
}
