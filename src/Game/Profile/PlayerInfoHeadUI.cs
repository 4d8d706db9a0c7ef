/*
 * Shows portrait, name, level, experience and VIP level, and follows the events of UserInfoModel
 * and VipModel. OnShow sets everything at once, while a change of level or experience goes through
 * ShowProgress, which lets the slider run to its new value. A screen that wants another look calls
 * SaveCurrentStatus, then the setters, and RevertLastStatus when it closes. The saved looks form a
 * stack, so each save needs one revert, and the last one saved comes back first.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The player's portrait, name, level and VIP level in the corner of every lobby screen. Screens change what it shows and put it back when they close.</summary>
public sealed class PlayerInfoHeadUI : BaseUI
{
    private const float ExpSeconds = 0.8f;

    private readonly Stack<UIStatus> uiStatuses = new();
    private CanvasGroup contentCG = null!;
    private AvatarItem avatarItem = null!;
    private Button avatarButton = null!;
    private Button vipButton = null!;
    private Label vipLevel = null!;
    private Label playerLevelText = null!;
    private Label playerNameText = null!;
    private Slider expSlider = null!;
    private Tween? expTween;

    private readonly record struct UIStatus(bool FullContentVisible, bool ExpSliderVisible);

    public override bool IsBar => true;

    public override void OnCreate()
    {
        avatarButton.OnClick.AddListener(static () => LobbyWays.Open(LobbyWay.Profile));
        vipButton.OnClick.AddListener(static () => LobbyWays.Open(LobbyWay.Vip));
        UserInfoModel.Event_NameChanged += RefreshName;
        UserInfoModel.Event_AvatarChanged += RefreshAvatar;
        UserInfoModel.Event_LevelChanged += ShowProgress;
        UserInfoModel.Event_LevelExpChanged += ShowProgress;
        VipModel.Event_VipDataUpdate += RefreshVip;
        RedDotManager.Register(RedDotDefine.MainVIP, vipButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.Avatar, avatarButton.SceneObject, false);
    }

    public override void OnShow()
    {
        RefreshLevel();
        RefreshVip();
        RefreshName();
        RefreshAvatar();
        // A tween that still runs would overwrite the value set below, so it is ended first.
        expTween?.Kill();
        expSlider.Value = LevelProgress.Current;
        SetExpSliderVisible(true);
    }

    public override void OnLanguageChange()
    {
        RefreshLevel();
        RefreshVip();
    }

    /// <summary>Remembers what shows now, for whoever closes later.</summary>
    public PlayerInfoHeadUI SaveCurrentStatus()
    {
        // Whether the content shows is read back from Interactable, so SetVisible has to switch
        // that flag along with the rest.
        uiStatuses.Push(new(contentCG.Interactable, expSlider.SceneObject.IsActive));
        return this;
    }

    public void RevertLastStatus()
    {
        // With nothing saved, for instance after ClearStatus, the bar stays as it is.
        if (!uiStatuses.TryPop(out var status)) return;
        SetFullContentVisible(status.FullContentVisible);
        SetExpSliderVisible(status.ExpSliderVisible);
    }

    /// <summary>
    /// Drops the saved looks without applying any of them; what shows now stays.
    /// </summary>
    public PlayerInfoHeadUI ClearStatus()
    {
        uiStatuses.Clear();
        return this;
    }

    public PlayerInfoHeadUI SetFullContentVisible(bool visible)
    {
        contentCG.SetVisible(visible);
        return this;
    }

    public void SetExpSliderVisible(bool visible) => expSlider.SceneObject.SetActive(visible);

    private void RefreshName() => playerNameText.Text = UserInfoModel.Name;

    private void RefreshAvatar()
    {
        // A missing portrait or frame leaves the earlier one in place and doesn't clear it.
        if (UserInfoModel.AvatarData is { } avatar) avatarItem.AvatarData = avatar;
        if (UserInfoModel.AvatarFrameData is { } frame) avatarItem.AvatarFrameData = frame;
    }

    private void RefreshLevel() => playerLevelText.SetText($"{TextSystem.GetText(1090100)}{UserInfoModel.Level}");

    private void RefreshVip()
    {
        // The button needs both: a way to the VIP screen in this lobby and the unlocked module.
        vipButton.SceneObject.SetActive(LobbyWays.Has(LobbyWay.Vip) && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.VIP));
        // A negative VIP level is shown as 0.
        vipLevel.Text = TextSystem.Format(1271000, Math.Max(VipModel.VipLevel, 0));
    }

    private void ShowProgress()
    {
        expTween?.Kill();
        // Starts from where the slider stands now, so a change in the middle of a run goes on
        // without a jump: on the way from 0.4 to 0.6, at 0.5, a new target of 0.9 runs from 0.5.
        // After a new level the target can be lower, and the slider runs back.
        expTween = Tweening.To(() => expSlider.Value, value => expSlider.Value = value, LevelProgress.Current, ExpSeconds).For(this);
        RefreshLevel();
        // The VIP button depends on a module being unlocked, which is checked again here along
        // with the new progress.
        RefreshVip();
    }
}
