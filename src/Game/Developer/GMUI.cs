/*
 * Builds command lines from buttons, dropdowns and fields and sends them to the server. OnShow
 * asks for the known commands and fills allCommands in the same order as commandDropdown, so an
 * index into one serves the other. The window's commands go through Execute, which refuses them on
 * server 0 and runs local changes around Send. Send reports success only after a granted reply,
 * and also serves the equipment list.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>Lets developers command their test server. The server checks their right to by itself.</summary>
public sealed class GMUI : BaseUI
{
    private static readonly string[] amounts = ["10000", "1000", "100", "10", "1"];

    private readonly List<GMCommandProtocol> allCommands = [];
    private Button closeButton = null!;
    private Dropdown commandDropdown = null!;
    private Label paramTypeText = null!;
    private Label noteText = null!;
    private TextField paramInputField = null!;
    private Button executeButton = null!;
    private Dropdown currencyDropdown = null!;
    private Dropdown amountDropdown = null!;
    private TextField amountInputField = null!;
    private Button addCurrencyButton = null!;
    private Button unlockAllStageButton = null!;
    private Button unlockNextSubStageButton = null!;
    private Button unlockAllMowChapterButton = null!;
    private Button unlockNextMowChapterButton = null!;
    private Button addEquipButton = null!;
    private Button removePendingPurchaseButton = null!;
    private GMAddEquipSubUI addEquipSubUI = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        commandDropdown.OnValueChanged.AddListener(RefreshCommandInfo);
        executeButton.OnClick.AddListener(ExecuteChosen);
        var currencies = Enum.GetValues<Currency>();
        currencyDropdown.SetOptions(currencies.Select(static currency => new DropdownOption(currency.ToString())));
        amountDropdown.SetOptions(amounts.Select(static amount => new DropdownOption(amount)));
        // A choice only fills the field, and the command reads the field, so an amount typed by
        // hand works too.
        amountDropdown.OnValueChanged.AddListener(index => amountInputField.Text = amounts[index]);
        amountInputField.Text = amounts[0];
        // The dropdown's value is an index into currencies, not the currency's number, hence the
        // lookup before the cast. A currency numbered 3 and an amount of 100 give "item gain 3
        // 100".
        addCurrencyButton.OnClick.AddListener(() => Execute($"item gain {(int)currencies[currencyDropdown.Value]} {amountInputField.Text}"));
        unlockAllStageButton.OnClick.AddListener(static () => Execute("chapter openAllChapter ", MainStageModel.UnlockAllStage, RefreshStages));
        // The difficulty is sent one higher than its enum number: 0 goes out as 1.
        unlockNextSubStageButton.OnClick.AddListener(static () =>
            Execute($"chapter openNextChapter {(int)MainStageModel.CurrentDifficulty + 1}", MainStageModel.CompleteSubStage, RefreshStages));
        unlockAllMowChapterButton.OnClick.AddListener(static () => Execute("mow openAllChapter", after: MowChapterModel.OnMowChapterRequest));
        unlockNextMowChapterButton.OnClick.AddListener(static () => Execute("mow openNextChapter", after: MowChapterModel.OnMowChapterRequest));
        addEquipButton.OnClick.AddListener(() => addEquipSubUI.SceneObject.SetActive(true));
        removePendingPurchaseButton.OnClick.AddListener(HostCallNative.ClearPurchase);
        addEquipSubUI.SceneObject.SetActive(false);
    }

    public override void OnShow() => NetworkSystem.Send(GameProtocolNumber.CmdGmcommandBookReq, null, data =>
    {
        if (!data.isSucceed) return;
        // Cleared only once the request has succeeded, so a failed one leaves the former commands
        // in place together with their dropdown.
        allCommands.Clear();
        allCommands.AddRange(data.Message<GMCommandBookResp>().CommandList);
        commandDropdown.SetOptions(allCommands.Select(static command => new DropdownOption($"{command.Group} {command.Command}")));
        // Index 0 does not exist in an empty list, hence the check. The assignment also yields the
        // 0 that is passed on, so the texts are filled even if the dropdown raises no event for an
        // unchanged value.
        if (allCommands.Count > 0) RefreshCommandInfo(commandDropdown.Value = 0);
    });

    internal static void Send(string command, string success) =>
        NetworkSystem.Send(new GMCommandReq { Command = command }, data =>
        {
            if (data.IsGranted()) TipsUIManager.Show(success);
        });

    /// <summary>
    /// Neither action depends on the server's answer: before runs ahead of the sending, after as
    /// soon as Send returns. Work that needs the reply belongs in the callback in Send.
    /// </summary>
    private static void Execute(string command, Action? before = null, Action? after = null)
    {
        if (DebugUI.ServerIndex == 0)
        {
            TipsUIManager.Show("正式服无法使用GM功能");
            return;
        }
        before?.Invoke();
        Send(command, "命令执行成功");
        after?.Invoke();
    }

    private static void RefreshStages()
    {
        UISystem.Get<HomeUI>()?.RefreshStage();
        ModuleUnlockSystem.RefreshChapterUnlockModule();
    }

    private void RefreshCommandInfo(int index)
    {
        // The index must lie within allCommands; it comes from the dropdown, which is filled from
        // that list.
        paramTypeText.Text = string.Join(' ', allCommands[index].CommandParamTypeList);
        noteText.Text = allCommands[index].Note;
    }

    private void ExecuteChosen()
    {
        // Until commands have arrived this yields null and the button does nothing. Trim cuts only
        // the ends of the input, so the spaces between several parameters remain.
        if (allCommands.ElementAtOrDefault(commandDropdown.Value) is { } command)
            Execute($"{command.Group} {command.Command} {paramInputField.Text.Trim()}");
    }
}
