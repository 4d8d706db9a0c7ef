/*
 * Takes a new name and sends it to the server, with a wait between renames. OnEnabled works out
 * the state at each opening: free if there was no rename yet, waiting while the end of the
 * cooldown lies ahead, and finished otherwise. A timer leads from waiting to finished through
 * RenameCooldownFinish, and until then OnUpdate rewrites the time that is left. Of the three
 * states, only the waiting one keeps ChangeName from sending.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Lets the player choose a new name: the first one at once, each further one after a longer while.</summary>
public sealed class EditNamePanel : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private TextField nameInputField = null!;
    private Label tipText = null!;
    private Button changeNameButton = null!;
    private SceneObject adIcon = null!;
    private State state;
    private int cooldownTimer;

    public enum State
    {
        Free = 0,
        Cooldowning = 1,
        CooldownFinish = 2,
    }

    private InputFieldValidator Validator => nameInputField.GetComponent<InputFieldValidator>()!;

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        changeNameButton.OnClick.AddListener(ChangeName);
        nameInputField.OnSubmit.AddListener(_ => ChangeName());
        Validator.SetInputBytesLimit(GameConfig.GetPlayerNameMaxBytes(), GameConfig.GetPlayerNameMaxSingleByteChar());
    }

    protected override void OnEnabled()
    {
        nameInputField.Text = "";
        // Hide doesn't stop the timer, so one from an earlier opening may still run. It is closed
        // before the state is worked out anew.
        TimerSystem.Close(cooldownTimer);
        cooldownTimer = 0;
        adIcon.SetActive(UserInfoModel.RenameCount > 0);
        if (UserInfoModel.RenameCount == 0)
        {
            state = State.Free;
            TextSystem.SetText(tipText, 1160024);
            return;
        }
        // The end is compared with a clock in milliseconds, so both parts must be in milliseconds
        // too: a rename at 1000000 with a cooldown of 60000 ends at 1060000.
        var end = UserInfoModel.LastRenameTimestamp + GameConfig.GetRenameCooldownTime(UserInfoModel.RenameCount);
        if (TimerSystem.TimestampMillisecond < end) cooldownTimer = TimerSystem.StartTimerWithTimestamp(end, RenameCooldownFinish);
        // A timer id of 0 stands for no timer. That is the case when the end has passed, and the
        // cooldown then counts as finished at once.
        if (cooldownTimer == 0) RenameCooldownFinish(null);
        else state = State.Cooldowning;
        // Written right away, or the old text would stand until the next due countdown.
        if (state == State.Cooldowning) ShowCooldown();
    }

    protected override void OnUpdate()
    {
        if (state == State.Cooldowning && Countdowns.IsDue) ShowCooldown();
    }

    private void ShowCooldown()
    {
        var left = TimeUtil.SecondsToHMSTimeText(TimerSystem.GetRemainTimeToSecond(cooldownTimer), false);
        tipText.Text = TextSystem.GetText(1160027) + left;
    }

    private void RenameCooldownFinish(object? argument)
    {
        (state, cooldownTimer) = (State.CooldownFinish, 0);
        TextSystem.SetText(tipText, 1160026);
    }

    private void ChangeName()
    {
        // An empty field is ignored without a tip, for the button and for a submit from the
        // keyboard alike.
        if (nameInputField.Text.Length == 0) return;
        if (Validator.hasBlockWords) TipsUIManager.ShowByTextID(1160058);
        else if (state == State.Cooldowning) TipsUIManager.ShowByTextID(1160056);
        else
        {
            // Whoever is refused changes what stands there.
            NetworkSystem.SendCache(new UpdateNickNameReq { NickName = nameInputField.Text }, reply =>
            {
                if (reply.IsGranted()) Hide();
            });
        }
    }

    private void Hide() => SceneObject.SetActive(false);
}
