/*
 * Each button opens one kind of popup with sample values, so nothing appears until it is pressed.
 * Most handlers are static; those that need a button's position or the grey state capture the
 * page. The two reward buttons share ShowRewards and differ in the number of items and in whether
 * the popup closes by itself.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The gallery's page of everything that pops up.</summary>
public sealed class GalleryPopups : BindableBehaviour
{
    private Button toastButton = null!;
    private Button rollButton = null!;
    private Button confirmShower = null!;
    private Button costShower = null!;
    private Button quitShower = null!;
    private Button rewardButton = null!;
    private Button manyButton = null!;
    private Button helpButton = null!;
    private Button flyButton = null!;
    private Button bubbleButton = null!;
    private Button badgeButton = null!;
    private Button greyButton = null!;
    private bool isGrey;

    protected override void OnStarted()
    {
        toastButton.OnClick.AddListener(static () => TipsUIManager.ShowModuleUnlockByLevelTips(12));
        rollButton.OnClick.AddListener(static () =>
            TipsUIManager.RollNumber(SpriteAtlasSystem.GetCommonIcon("Icon_Power"), "{0} <color=#6BE36E>+{1}</color>", 12_480, 320));
        confirmShower.OnClick.AddListener(static () =>
            ConfirmUI.Ask(TextSystem.GetText(1000204), TextSystem.GetText(1160053), static yes => TipsUIManager.Show(yes.ToString())));
        // No callback is given, so neither answer leads to anything here.
        costShower.OnClick.AddListener(static () =>
            ConfirmUI.Ask(TextSystem.GetText(1000204), "x200", null, itemId: (int)Currency.Diamond, content2: "?"));
        quitShower.OnClick.AddListener(static () => UISystem.Show<QuitGameUI>());
        rewardButton.OnClick.AddListener(static () => ShowRewards(7, true));
        manyButton.OnClick.AddListener(static () => ShowRewards(60, false));
        // Joins ten texts, ids 1000300 to 1000309, with blank lines to get a long page.
        helpButton.OnClick.AddListener(static () => UISystem.Show<FunctionTipsUI>()?.Refresh(1080616, string.Join("\n\n", Enumerable.Range(1000300, 10).Select(TextSystem.GetText))));
        flyButton.OnClick.AddListener(() =>
            TipFlyManager.PlayMultipleFly((int)Currency.Gold, 200, flyButton.Transform.Position, new(0, 560, 0), TipFlyType.UIToUI, null, 1, 0.6f));
        bubbleButton.OnClick.AddListener(() => SmallTips.SetSkillInfo(TableDataSystem.GetAllSkillTableData()[3].ID, (RectTransform)bubbleButton.Transform));
        // The button itself carries the mail badge. A click flips the state in RedDotManager, not
        // on the button, so whatever else is registered for mail shares that state.
        RedDotManager.Register(RedDotDefine.Mail, badgeButton.SceneObject, false);
        badgeButton.OnClick.AddListener(static () => RedDotManager.SetValid(RedDotDefine.Mail, !RedDotManager.IsValid(RedDotDefine.Mail), false));
        // The assignment inside the call flips the state and passes on the new value: the first
        // click greys the button, the second restores it.
        greyButton.OnClick.AddListener(() => greyButton.GetComponent<SetGrayMat>()!.SetGray(isGrey = !isGrey));
    }

    private static void ShowRewards(int count, bool autoClose)
    {
        var rows = TableDataSystem.GetAllProps_Props();
        // Takes items spread over the whole table. With 700 rows and 7 wanted it picks every
        // hundredth; with 130 rows and 60 wanted the step is 2, which finds 65, and Take cuts them
        // to 60. The table must hold at least count rows, or the step becomes 0 and the remainder
        // throws. The amounts lie between 1 and 90 for positive ids.
        TipsUIManager.ShowItemTips(
            [.. rows.Where((row, i) => i % (rows.Count / count) == 0).Take(count).Select(static row => GetPropsTipsData.GetOne(row.ID, row.ID % 90 + 1))], autoClose);
    }
}
