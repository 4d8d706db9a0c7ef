/*
 * Settles the prizes of a skill wheel before it turns, so that the roll only reveals them. OnShow
 * draws the skills, sets the pointer count from them and puts them into the winning slots, with
 * random fillers in the rest. The roll button starts the roll of the base class, whose callbacks
 * light the slots and, at the end, open the result panel and raise the skills. The confirm button
 * closes the view and lets the run go on.
 */
using Zelk.Controls;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A wheel of twelve skills with one pointer or more: what they stop at is raised at once.</summary>
public sealed class MowBoxWheelSkillView : BasicRollUI
{
    private const int Slots = 12;
    private const int OnePointerPercent = 70;
    private const int MostPointers = 5;
    private const float SkipSeconds = 0.5f;

    private readonly List<MowWheelItem> mowWheelItemList = [];
    private readonly List<MowWheelAwardSkillItem> mowWheelAwardSkillItemList = [];
    private List<MowSkillItemData> canUpgradeSkillList = [];
    private Button rollButton = null!;
    private Button confirmAwardButton = null!;
    private Button skipButton = null!;
    private SceneObject resultPanel = null!;
    private SceneObject itemContainer = null!;

    public override void OnCreate()
    {
        rollButton.OnClick.AddListener(OnWheelBtnClick);
        confirmAwardButton.OnClick.AddListener(OnCloseBtnClick);
        skipButton.OnClick.AddListener(SkipRoll);
        itemContainer.GetComponentsInTree(mowWheelItemList, includeInactive: true);
        resultPanel.GetComponentsInTree(mowWheelAwardSkillItemList, includeInactive: true);
    }

    public override void OnShow()
    {
        MowManager.GamePause();
        // The last run may have ended while its wheel turned, or before the prizes were seen.
        skipButton.SceneObject.SetActive(false);
        resultPanel.SetActive(false);
        if (MowPlayer.Default?.SkillManager is not { } skills) return;
        rollButton.Interactable = true;
        rollButton.SceneObject.SetActive(true);
        canUpgradeSkillList = skills.OnRandomWheelSkill(RandomPointerCount());
        // The count follows the list that came back, not the number asked for, and must be set
        // before CalculateFieldValue works out the winning slots.
        pointerCount = canUpgradeSkillList.Count;
        CalculateFieldValue();
        var won = 0;
        for (var i = 0; i < mowWheelItemList.Count; i++)
        {
            mowWheelItemList[i].OnHideSelect();
            // Prizes are dealt in slot order: with winning slots 2 and 7, slot 2 takes the first
            // and slot 7 the second.
            mowWheelItemList[i].OnInit(pointToItemIndexSet.Contains(i) ? canUpgradeSkillList[won++] : skills.GetSingleFillRandom());
        }
    }

    public override void OnHide() => StopRoll();

    protected override void OnInit() => (randomStartAngle, fixedRoundCount, animationDuration, itemCount) = (true, 3, 6, Slots);

    protected override void OnRollAnimationUpdate()
    {
        // Slots light up by CurIndex but were filled by list position, so their order in the tree
        // must match the numbers in their names, counted from 0.
        foreach (var slot in mowWheelItemList)
            slot.SetItemSelected(pointToItemIndexSet.Contains(slot.CurIndex));
    }

    protected override void OnRollAnimationComplete()
    {
        resultPanel.SetActive(true);
        for (var i = 0; i < mowWheelAwardSkillItemList.Count; i++)
        {
            var row = mowWheelAwardSkillItemList[i];
            row.SceneObject.SetActive(i < pointerCount);
            // A skill is raised only through its row, so the result panel needs at least as many
            // rows as there can be pointers.
            if (i >= pointerCount) continue;
            row.OnInit(canUpgradeSkillList[i]);
            MowPlayer.Default?.SkillManager?.UpgradeSkill(canUpgradeSkillList[i]);
        }
        skipButton.SceneObject.SetActive(false);
    }

    private static int RandomPointerCount() => Chance.Range(0, 100) < OnePointerPercent ? 1 : Chance.Range(2, MostPointers + 1);

    private void OnWheelBtnClick()
    {
        rollButton.Interactable = false;
        rollButton.SceneObject.SetActive(false);
        StartRoll();
        // The result may be open before the half second is over; then the skip button stays
        // hidden.
        Tweening.After(SkipSeconds, () => skipButton.SceneObject.SetActive(!resultPanel.IsActive)).Unscaled().For(this);
    }

    private void OnCloseBtnClick()
    {
        Close();
        RunScreens.GoOn();
    }
}
