/*
 * Shows the level and attribute of a risen rune before and after, and counts down to its own
 * closing. OnShow starts the timer, Refresh fills in the rune, and OnUpdate keeps the seconds
 * current. Closing by button or by timer ends in OnHide, which stops the timer and calls the
 * listeners once. Callers subscribe anew for each showing.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Shows the rune that has risen, and closes by itself after a while.</summary>
public sealed class RunesWeaponUpgradeUI : BaseUI
{
    private const int FirstName = 1110101;
    private const float Seconds = 5;
    private const int FramesBetweenLooks = 10;

    private Image runesIcon = null!;
    private Label runesName = null!;
    private Label beforeLevel = null!;
    private Label currentLevel = null!;
    private Label attrName = null!;
    private Label beforeAttrValue = null!;
    private Label currentAttrValue = null!;
    private Label downTime = null!;
    private Button closeButton = null!;
    private int timerID;

    /// <summary>Once, when it has closed.</summary>
    public event Action? Event_CloseCallback;

    public override void OnCreate() => closeButton.OnClick.AddListener(Close);

    public override void OnShow()
    {
        // A timer left from an earlier showing would close this one too soon.
        TimerSystem.Close(timerID);
        timerID = TimerSystem.StartTimerWithTimeInterval(Seconds, _ => Close());
        ShowTime((int)Seconds);
    }

    public override void OnHide()
    {
        TimerSystem.Close(timerID);
        timerID = 0;
        // The event is emptied before the listeners run, so one that subscribes again while it is
        // called is kept for the next closing.
        var callback = Event_CloseCallback;
        Event_CloseCallback = null;
        callback.Raise();
    }

    /// <param name="index">The rune's place, from 0.</param>
    /// <param name="growID">What it grows by.</param>
    /// <param name="level">The level it has reached.</param>
    public void Refresh(int index, int growID, int level)
    {
        // Used only for its count, which stands for the top level; this needs one row per level,
        // beginning at 1.
        var rows = TableDataSystem.GetAllRunesWeaponGrowupTableData().Where(row => row.Group == growID).ToList();
        var attribute = AttributeAt(growID, level);
        // PictureOf counts places from 1, index from 0.
        runesIcon.Sprite = TalentSkillItem.PictureOf(index + 1, isActive: true);
        runesName.Text = TextSystem.GetText(FirstName + index);
        beforeLevel.Text = $"+{level - 1}";
        // With 10 rows, level 9 reads +9 and level 10 reads Max.
        currentLevel.Text = level < rows.Count ? $"+{level}" : "Max";
        attrName.Text = attribute?.displayName ?? "";
        // Without a row for the level before, the rune grew from 0.
        beforeAttrValue.Text = AttributeAt(growID, level - 1)?.ValueText ?? "0";
        currentAttrValue.Text = attribute?.ValueText ?? "";
    }

    /// <returns>What a rune brings at a level; nothing before the first.</returns>
    internal static AttributeData? AttributeAt(int growID, int level) =>
        TableDataSystem.GetAllRunesWeaponGrowupTableData().FirstOrDefault(row => row.Group == growID && row.Level == level)?.Attr is { } attr
            ? AttributeData.GetOne(attr.id, attr.value) : null;

    protected override void OnUpdate()
    {
        // Looks at the timer every tenth frame only. The cast drops the fraction, so 3.9 seconds
        // left read 3.
        if (Clock.Frame % FramesBetweenLooks == 0 && TimerSystem.GetTimerData(timerID) is { } timer) ShowTime((int)timer.RemainTimeToSecond);
    }

    private void ShowTime(int seconds) => downTime.Text = $"{TextSystem.GetText(1000201)}{seconds}";
}
