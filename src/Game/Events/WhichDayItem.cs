/*
 * Shows one day's name and lock, and reports the day through Eevent_OnClickToggle when its toggle
 * turns on. Init must give it the day first.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The tab of one of the seven days, locked until it has come.</summary>
public sealed class WhichDayItem : BindableBehaviour
{
    private const int DayText = 1150200;
    private const int FirstNumberText = 1150509;
    private const int LockedText = 1000120;

    private Label offText = null!;
    private Label onText = null!;
    private Button lockButton = null!;
    private int whichDay;

    public event Action<int>? Eevent_OnClickToggle;

    private ToggleButton Toggle => GetComponent<ToggleButton>()!;

    public void Init(int day)
    {
        EnsureCreated();
        whichDay = day;
        // Without goal data this compares null with Unlock, so the tab stays locked.
        var isUnlock = ActivityModel.SevenGoalGameData?.DayUnlockStatus.GetValueOrDefault(day) == ReceiveAwardStatus.Unlock;
        lockButton.SceneObject.SetActive(!isUnlock);
        Toggle.Interactable = isUnlock;
        // The day names have consecutive text IDs: day 1 reads 1150509 and day 7 reads 1150515.
        offText.Text = onText.Text = TextSystem.Format(DayText, TextSystem.GetText(FirstNumberText + day - 1));
    }

    public void Choose() => Toggle.IsOn = true;

    protected override void OnCreated()
    {
        lockButton.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(LockedText));
        Toggle.onValueChanged.AddListener(isOn =>
        {
            // whichDay is 0 until Init, so a Choose made before that raises nothing. A toggle
            // turning off is ignored too.
            if (isOn && whichDay > 0) Eevent_OnClickToggle?.Invoke(whichDay);
        });
    }
}
