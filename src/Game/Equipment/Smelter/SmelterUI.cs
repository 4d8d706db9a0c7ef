/*
 * Holds the frame of the smelter: four pages behind toggles, with one operate button and one help
 * button that act for whichever page is shown. OnCreate builds the pages and wires the controls,
 * and ChangeTo switches between them and remembers the current one in shownPage. The rest follows
 * from shownPage through operateType: what Refresh lists, and which work the operate button
 * starts. Finished work comes back through Succeed, which celebrates and refreshes.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Turns what the player doesn't need into something better: several pieces into one, items into others, used pieces into what they cost.</summary>
public sealed partial class SmelterUI : BaseUI
{
    private const int FunctionNotOpen = 1014;
    private const int HelpTitle = 1080616;

    private Button closeUIButton = null!;
    private Button tipsButton = null!;
    private Button operateButton = null!;
    private Label operateButtonText = null!;
    private Button onceBtn = null!;
    private SceneObject equipCombine = null!;
    private SceneObject equipReset = null!;
    private SceneObject equipRecycle = null!;
    private SceneObject propsCombine = null!;
    private ToggleButton equipCombineToggle = null!;
    private ToggleButton equipResetToggle = null!;
    private ToggleButton equipRecycleToggle = null!;
    private ToggleButton propsCombineToggle = null!;
    private Shine shine = null!;
    private Page[] pages = [];
    private Page? shownPage;

    /// <summary>
    /// ActionText and HelpText are text ids: the first labels operateButton, the second goes to
    /// FunctionTipsUI under HelpTitle. Module decides whether the page may be opened.
    /// </summary>
    private sealed record Page(SmelterOperateType Type, ToggleButton Toggle, SceneObject Object, ModuleName Module, int ActionText, int HelpText);

    /// <summary>
    /// Is eNone until a first page has been opened, and the operate button then does nothing.
    /// </summary>
    private SmelterOperateType operateType => shownPage?.Type ?? SmelterOperateType.eNone;

    public override void OnCreate()
    {
        pages =
        [
            new(SmelterOperateType.eEquipCombine, equipCombineToggle, equipCombine, ModuleName.EquipCombine1007, 1080609, 1080611),
            new(SmelterOperateType.eEquipReset, equipResetToggle, equipReset, ModuleName.EquipReset1008, 1080608, 1080612),
            new(SmelterOperateType.eEquipRecycle, equipRecycleToggle, equipRecycle, ModuleName.EquipRecycle1009, 1080610, 1080613),
            new(SmelterOperateType.ePropsCombine, propsCombineToggle, propsCombine, ModuleName.PropsCombine1010, 1080609, 1080614),
        ];
        foreach (var page in pages)
        {
            page.Object.SetActive(false);
            // ChangeTo switches toggles on by itself. The comparison with shownPage keeps that
            // from starting another change to the same page.
            page.Toggle.onValueChanged.AddListener(isOn =>
            {
                if (isOn && page != shownPage) ChangeTo(page);
            });
        }
        closeUIButton.OnClick.AddListener(OnClickCloseButton);
        tipsButton.OnClick.AddListener(OnClickFunctionTips);
        operateButton.OnClick.AddListener(OnClickOperateButton);
        onceBtn.OnClick.AddListener(OnClickOnceBtn);
        RedDotManager.Register(RedDotDefine.EquipCompoundBtn, equipCombineToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.GemstoneCompoundBtn, propsCombineToggle.SceneObject, false);
        CreateEquipment();
        CreateItems();
        CreatePreviews();
    }

    /// <summary>Always begins with combining equipment; whoever wants another page switches its toggle on.</summary>
    public override void OnShow()
    {
        TopBars.ShowMoney();
        // The options come before ChangeTo, since the Refresh in there reads and sets the value of
        // equipDropList.
        SetQualityOptions();
        ChangeTo(pages[0]);
    }

    public override void OnHide()
    {
        TopBars.Revert();
    }

    public override void OnLanguageChange()
    {
        SetQualityOptions();
        Refresh();
    }

    /// <summary>Opens the smelter; while it is locked the player reads when it opens.</summary>
    public static void Open(SmelterOperateType page)
    {
        if (!ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.Smelter1006)) UISystem.Show<SmelterUI>()?.ShowPage(page);
    }

    /// <summary>
    /// Needs the pages that OnCreate builds, and a type that has one; eNone has none.
    /// </summary>
    public void ShowPage(SmelterOperateType type) => ChangeTo(Array.Find(pages, page => page.Type == type)!);

    /// <summary>Forgets all choices and lists anew what there is.</summary>
    public void Refresh()
    {
        var isItems = operateType == SmelterOperateType.ePropsCombine;
        equipList.SceneObject.SetActive(!isItems);
        equipDropList.SceneObject.SetActive(!isItems);
        propsList.SceneObject.SetActive(isItems);
        onceBtn.SceneObject.SetActive(operateType == SmelterOperateType.eEquipCombine);
        // Old choices go before the new lists are drawn, so that no row appears chosen. The empty
        // preview also discards replies still on their way.
        ClearEquipment();
        ClearItems();
        ShowPreview([]);
        // If the drop-down already stands at EveryQuality, setting it would change nothing, so the
        // selection handler is called directly. Otherwise the new value is set and the listing is
        // left to that change.
        if (isItems) RefreshItems();
        else if (equipDropList.Value == EveryQuality) OnSelectEquipByQuality(EveryQuality);
        else equipDropList.Value = EveryQuality;
    }

    public void OnClickCloseButton()
    {
        // The bag behind may show pieces that were used up here, so it is redrawn if that window
        // exists.
        UISystem.Get<EquipUI>()?.RefreshBagItems();
        Close();
    }

    private void ChangeTo(Page page)
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(page.Module))
        {
            // The player has already pressed the locked page's toggle, so the previous one is
            // switched on again. Its page is still shownPage, hence the listener does nothing.
            if (shownPage != null) shownPage.Toggle.IsOn = true;
            TipsUIManager.ShowTipsByCodeType(FunctionNotOpen);
            return;
        }
        // Must be set before the toggle, whose listener compares against it, and before Refresh,
        // which takes operateType from it.
        shownPage = page;
        page.Toggle.IsOn = true;
        foreach (var other in pages)
            other.Object.SetActive(other == page);
        TextSystem.SetText(operateButtonText, page.ActionText);
        Refresh();
    }

    private void OnClickFunctionTips()
    {
        if (shownPage is { } page) UISystem.Show<FunctionTipsUI>()?.Refresh(HelpTitle, page.HelpText);
    }

    private void OnClickOperateButton()
    {
        switch (operateType)
        {
            case SmelterOperateType.eEquipCombine:
                CombineEquipment();
                break;
            case SmelterOperateType.eEquipReset:
                ResetEquipment();
                break;
            case SmelterOperateType.eEquipRecycle:
                RecycleEquipment();
                break;
            case SmelterOperateType.ePropsCombine:
                CombineItems();
                break;
        }
    }

    private void Succeed()
    {
        shine.Play();
        SoundSystem.PlayOneShot("UI_Upgrade");
        // Drops the choice as well, so each further operation starts with choosing again.
        Refresh();
    }

    // It still says why when it is pressed.
    private void ShowReady(bool isReady) => operateButton.GetComponent<SetGrayMat>()!.SetGray(!isReady);
}
