/*
 * Runs the start screen by showing one of three parts: the current step, the ways to sign in, or
 * the chosen server with the start button. OnShow starts LoginModel's version check,
 * OnVersionChecked then signs in or asks, and LoginModel's events switch the parts from there. The
 * buttons only hand the input to LoginModel. When the choices are needed while another screen is
 * open, mustChoose carries that through OnShow, so the version check is not run again.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The first screen: updates, the ways to sign in, the server, and the way into the game.</summary>
public sealed partial class LoginUI : BaseUI
{
    private Image logo = null!;
    private Button startGameButton = null!;
    private Button chooseServerButton = null!;
    private Button announcementButton = null!;
    private Label serverNameText = null!;
    private Label healthyGameLabel = null!;
    private Label stepText = null!;
    private Image hotPatchProgressBar = null!;
    private SceneObject enterGameContent = null!;
    private SceneObject loginPanel = null!;
    private SceneObject platformMode = null!;
    private Button guestButton = null!;
    private Button googleButton = null!;
    private Button appleButton = null!;
    private Button reviewButton = null!;
    private Button debugButton = null!;
    private SceneObject debugMode = null!;
    private Dropdown debugPlatformDropdown = null!;
    private TextField debugAccountInputField = null!;
    private Button debugLoginButton = null!;
    private Button debugBackwardButton = null!;
    private SceneObject reviewMode = null!;
    private TextField reviewUUIDInputField = null!;
    private TextField reviewPasswordInputField = null!;
    private Button reviewLoginButton = null!;
    private Button reviewBackwardButton = null!;

    /// <summary>
    /// The parts that exclude one another; ShowOnly goes through them.
    /// </summary>
    private SceneObject[] parts = [];
    private AccountPlatform loginPlatform;
    /// <summary>
    /// Set while this screen is closed, to make the next OnShow offer the choices instead of
    /// starting the version check.
    /// </summary>
    private bool mustChoose;

    /// <summary>A mark for each state a server can be in.</summary>
    [Authored] public List<SceneObject> serverStatus = [];

    public override void OnCreate()
    {
        loginPlatform = HostCallNative.GetPlatform();
        parts = [stepText.SceneObject, loginPanel, enterGameContent];
        startGameButton.OnClick.AddListener(LoginModel.EnterSelectedServer);
        chooseServerButton.OnClick.AddListener(() => UISystem.Show<ServerChooseUI>());
        announcementButton.OnClick.AddListener(ShowAnnouncement);
        // The device's id serves as the guest's uid, so the host does not have to ask anything.
        guestButton.OnClick.AddListener(static () => LoginModel.Register(AccountPlatform.Guest, HostCallNative.GetDeviceUniqueID()));
        googleButton.OnClick.AddListener(static () => LoginModel.PlatformLogin(AccountPlatform.Google));
        appleButton.OnClick.AddListener(static () => LoginModel.PlatformLogin(AccountPlatform.Apple));
        debugButton.OnClick.AddListener(() => ShowMode(debugMode));
        debugBackwardButton.OnClick.AddListener(() => ShowMode(platformMode));
        debugLoginButton.OnClick.AddListener(DebugLogin);
        reviewButton.OnClick.AddListener(() =>
        {
            ShowMode(reviewMode);
            Selection.Select(reviewUUIDInputField.SceneObject);
        });
        reviewBackwardButton.OnClick.AddListener(() => ShowMode(platformMode));
        reviewLoginButton.OnClick.AddListener(ReviewLogin);

        debugAccountInputField.OnSubmit.AddListener(_ => DebugLogin());
        // Each field names the other as its next, so moving on goes round between the two.
        reviewUUIDInputField.Next = reviewPasswordInputField;
        reviewPasswordInputField.Next = reviewUUIDInputField;
        reviewUUIDInputField.OnSubmit.AddListener(_ => ReviewLogin());
        reviewPasswordInputField.OnSubmit.AddListener(_ => ReviewLogin());
        // Lets only ASCII through: 'a' is 97 and stays, 'é' is 233 and becomes '\0'.
        debugAccountInputField.OnValidate += static (_, _, character) => character < 128 ? character : '\0';
        // DebugLogin casts the chosen index to AccountPlatform, so the options must keep this
        // order and the enum's values must run from 0 without gaps.
        debugPlatformDropdown.SetOptions(Enum.GetNames<AccountPlatform>().Select(name => new DropdownOption(name)));
        healthyGameLabel.SceneObject.SetActive(SettingModel.CurrentLanguage?.name == "CNS");
        // A store's button appears only if the host offers that login.
        googleButton.SceneObject.SetActive(HostCallNative.GetLogins().Contains(AccountPlatform.Google));
        appleButton.SceneObject.SetActive(HostCallNative.GetLogins().Contains(AccountPlatform.Apple));
        debugButton.SceneObject.SetActive(BuildConfig.DebugLoginEnable);
        logo.Sprite = SpriteAtlasSystem.GetSprite(
            loginPlatform == AccountPlatform.Tirn ? "D_Icon_Inter_logo_tirn" : "D_Icon_Inter_logo", AtlasName.LoginAtlas) ?? logo.Sprite;

        // The bar's parent is switched, here and in ShowProgress, so whatever surrounds the bar
        // disappears with it.
        hotPatchProgressBar.SceneObject.Parent!.SetActive(false);
        HotPatchSystem.Event_DownloadStart += () => ShowProgress(true);
        HotPatchSystem.Event_DownloadFinished += () => ShowProgress(false);
        HotPatchSystem.Event_DownloadError += () => ShowProgress(false);
        LoginModel.Event_OnGetServerList += RefreshServer;
        LoginModel.Event_OnGetAnnouncement += () =>
        {
            announcementButton.SceneObject.SetActive(true);
            // The news opens by itself only while this screen is up and no connection is open;
            // otherwise just the button appears.
            if (SceneObject.IsActive && NetworkSystem.IsClosed) ShowAnnouncement();
        };
        LoginModel.Event_NeedSignIn += ShowChoices;
        LoginModel.Event_StepChanged += ShowStep;
        UISystem.Event_UIHide += panel =>
        {
            // The player may have picked another server there, so the name and mark are read
            // again.
            if (panel is ServerChooseUI) RefreshServer();
        };
    }

    public override void OnShow()
    {
        // Null matches no part, so the screen starts empty until a step or a choice arrives.
        ShowOnly(null);
        ShowMode(platformMode);
        // After a refusal the known account must not sign in by itself again.
        if (mustChoose) ShowChoices();
        else LoginModel.Initialize(OnVersionChecked);
        // Used up by this showing; the next one begins with the version check again.
        mustChoose = false;
    }

    protected override void OnUpdate()
    {
        // Asks for the whole tree, because it is the parent that gets hidden, not the bar itself.
        if (hotPatchProgressBar.SceneObject.IsActiveInTree) hotPatchProgressBar.FillAmount = HotPatchSystem.CurrentProgress;
    }

    // A known account signs in by itself; otherwise the player chooses, or the host does it all.
    private void OnVersionChecked()
    {
        // On platforms other than these two the host signs the player in each time, and a cached
        // account is not looked at.
        if (loginPlatform is not (AccountPlatform.Google or AccountPlatform.Apple)) LoginModel.PlatformLogin(loginPlatform);
        else if (!LoginModel.LoadCachedAccount()) LoginModel.AskToSignIn();
    }

    private void ShowChoices()
    {
        if (!UISystem.IsOpen<LoginUI>())
        {
            // Must be set before Show, because OnShow reads it and calls this method again, this
            // time with the screen open.
            mustChoose = true;
            UISystem.HideAll();
            UISystem.Show(this);
            return;
        }
        ShowOnly(loginPanel);
        // Offered only while the service names this very version as the one in review.
        reviewButton.SceneObject.SetActive(LoginModel.IsReview);
        // Whoever mistyped goes on where they were.
        if (reviewMode.IsActive) Selection.Select(reviewPasswordInputField.SceneObject);
        else if (!debugMode.IsActive) ShowMode(platformMode);
    }

    /// <summary>
    /// Exactly one of the three ways to sign in is left visible; passing debugMode hides the
    /// platform buttons and the review fields.
    /// </summary>
    private void ShowMode(SceneObject mode)
    {
        foreach (var choice in new[] { platformMode, debugMode, reviewMode })
            choice.SetActive(choice == mode);
    }

    // One thing at a time: what goes on, the choices, or the way in.
    private void ShowOnly(SceneObject? shown)
    {
        // Going through the whole list hides the old part and shows the new one in a single pass.
        foreach (var part in parts)
            part.SetActive(part == shown);
    }

    private void ShowStep(int textID)
    {
        stepText.Text = TextSystem.GetText(textID);
        // A step replaces the choices, so nobody can sign in a second time while a request is
        // under way.
        ShowOnly(stepText.SceneObject);
    }

    private void DebugLogin()
    {
        var account = debugAccountInputField.Text.Trim();
        if (account.Length == 0)
        {
            LoginModel.Logger.I("请输入平台账号");
            return;
        }
        LoginModel.Login((AccountPlatform)debugPlatformDropdown.Value, account);
    }

    private void ReviewLogin()
    {
        // Spaces around the password are dropped as well as those around the account, so " ab " is
        // sent as "ab".
        var (account, secret) = (reviewUUIDInputField.Text.Trim(), reviewPasswordInputField.Text.Trim());
        if (account.Length == 0 || secret.Length == 0)
        {
            LoginModel.Logger.I("请输入UUID和密码");
            // Puts the cursor in the first field that is still empty, the account before the
            // password.
            Selection.Select((account.Length == 0 ? reviewUUIDInputField : reviewPasswordInputField).SceneObject);
            return;
        }
        // The login is handed over as a callback and starts only when AskToReplace runs it.
        LoginModel.AskToReplace(account, () => LoginModel.Login(account, secret));
    }

    private void RefreshServer()
    {
        // Some ways to sign in lead straight to a server.
        if (LoginModel.IsReconnecting || !NetworkSystem.IsClosed) return;
        var server = LoginModel.SelectedServerData?.serverInfoVo;
        ShowOnly(enterGameContent);
        // Without a chosen server the way in is shown, but the start button can't be pressed.
        startGameButton.Interactable = server != null;
        announcementButton.SceneObject.SetActive(AnnouncementModel.HasAnnouncement(AnnouncementModel.News));
        serverNameText.Text = server?.serverName ?? "";
        // The server's state is the index of its mark: Normal is 1 and lights the second one. With
        // no server, or a state beyond the list, all marks stay off.
        for (var i = 0; i < serverStatus.Count; i++)
            serverStatus[i].SetActive(server != null && i == (int)server.serverState);
    }

    private void ShowProgress(bool isShown) => hotPatchProgressBar.SceneObject.Parent!.SetActive(isShown);

    private static void ShowAnnouncement()
    {
        // Checked here for both callers, so an empty panel is not opened.
        if (AnnouncementModel.HasAnnouncement(AnnouncementModel.News)) UISystem.Show<AnnouncementUI>();
    }
}
