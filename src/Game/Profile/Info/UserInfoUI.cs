/*
 * Shows the player's own card and stage progress, and opens the panels and dialogs for avatar,
 * name, language, settings, gift codes and server. OnShow resets the password part and fills the
 * rest through OnLanguageChange, so a change of language repeats the fill without hiding the
 * password part again. Between those calls, events from UserInfoModel redraw the name and the
 * avatars alone. The three edit panels are switched on and off in place, while settings and gift
 * codes are screens of their own.
 */
using System.Globalization;
using Zelk.Controls;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's own profile, and the ways to change it.</summary>
public sealed class UserInfoUI : BaseUI
{
    private const int PasswordVisibleCount = 5;

    // As many for every password, so that its length stays a secret too.
    private const string Masked = "••••••••";

    private Button mask = null!;
    private Button closeButton = null!;
    private ProfileCard card = null!;
    private Button avatarButton = null!;
    private Button editPlayerNameButton = null!;
    private Button copyPlayerIDButton = null!;
    private Label mainStageProgressText = null!;
    private Button settingsButton = null!;
    private Button redeemButton = null!;
    private Button changeServerButton = null!;
    private Button languageButton = null!;
    private Button passwordButton = null!;
    private SceneObject passwordInfo = null!;
    private Label passwordText = null!;
    private EditAvatarPanel editAvatarPanel = null!;
    private EditNamePanel editNamePanel = null!;
    private LanguagePanel languagePanel = null!;
    private int passwordTapCount;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        // Switching the panel on is enough to fill it, because its OnEnabled reads the model. The
        // name and language panels work the same way.
        avatarButton.OnClick.AddListener(() => editAvatarPanel.SceneObject.SetActive(true));
        editPlayerNameButton.OnClick.AddListener(() => editNamePanel.SceneObject.SetActive(true));
        languageButton.OnClick.AddListener(() => languagePanel.SceneObject.SetActive(true));
        copyPlayerIDButton.OnClick.AddListener(CopyRoleID);
        settingsButton.OnClick.AddListener(static () => UISystem.Show<SettingsUI>());
        redeemButton.OnClick.AddListener(static () => UISystem.Show<RedeemCodeUI>());
        changeServerButton.OnClick.AddListener(AskForRestart);
        passwordButton.OnClick.AddListener(CountPasswordTap);
        RedDotManager.Register(RedDotDefine.UserInfoAvatar, avatarButton.SceneObject, false);
        // These events belong to the type and outlive this screen. Each subscription needs its
        // counterpart in OnDestroyed, or the model would go on calling a destroyed screen.
        UserInfoModel.Event_NameChanged += RefreshName;
        UserInfoModel.Event_AvatarChanged += RefreshAvatar;
    }

    public override void OnShow()
    {
        // Counting starts over with each showing, so the taps don't add up across several visits.
        passwordTapCount = 0;
        passwordInfo.SetActive(false);
        passwordText.Text = Masked;
        OnLanguageChange();
    }

    /// <summary>
    /// Level, experience and stage are read only here. They have no event on this screen and keep
    /// their values until it is shown again or the language changes.
    /// </summary>
    public override void OnLanguageChange()
    {
        RefreshName();
        card.ShowAvatar(UserInfoModel.AvatarData, UserInfoModel.AvatarFrameData);
        card.ShowExperience(UserInfoModel.LevelExp, UserInfoModel.LevelUpExp);
        card.ShowFacts(UserInfoModel.Level, UserInfoModel.RoleID, LoginModel.SelectedServerData?.serverInfoVo?.serverName ?? "");
        mainStageProgressText.SetText($"{MainStageModel.UnlockedStageID}-{MainStageModel.UnlockedSubStageID}");
    }

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_NameChanged -= RefreshName;
        UserInfoModel.Event_AvatarChanged -= RefreshAvatar;
    }

    private static void CopyRoleID()
    {
        // The invariant culture keeps the copied ID the same under every regional setting.
        Application.WriteClipboard(UserInfoModel.RoleID.ToString(CultureInfo.InvariantCulture));
        TipsUIManager.ShowByTextID(1160057);
    }

    // The way to another server leads through the sign-in.
    private static void AskForRestart() => ConfirmUI.Ask(TextSystem.GetText(1902023), TextSystem.GetText(1902037), static isSure =>
    {
        if (isSure) HostCallNative.RestartApplication();
    }, confirmText: 1160054, cancelText: 1160055);

    private void RefreshName() => card.ShowName(UserInfoModel.Name);

    private void RefreshAvatar()
    {
        card.ShowAvatar(UserInfoModel.AvatarData, UserInfoModel.AvatarFrameData);
        // The panel resets its preview to what is worn now and keeps its choice, whose confirm
        // button disappears once the chosen entry is the worn one.
        editAvatarPanel.RefreshUI();
    }

    private void CountPasswordTap()
    {
        // Compared for equality, so the fifth tap shows the password part and further taps change
        // nothing. What appears is the mask that OnShow wrote.
        if (++passwordTapCount == PasswordVisibleCount) passwordInfo.SetActive(true);
    }
}
