namespace GameFramework;

public static partial class LoginModel
{
    private static AccountPlatform bindPlatform;
    private static string bindPlatformUID = "";
    private static bool isBinding;

    /// <summary>Signs in with the account used last.</summary>
    /// <returns>False when there is none.</returns>
    public static bool LoadCachedAccount()
    {
        if (LocalSaveSystem.LoadPlatformUID() is { Length: > 0 } uid)
        {
            Logger.I($"有缓存的Platform账号: {LocalSaveSystem.LoadPlatform()} {Shorten(uid)}，直接进行登录");
            Login(LocalSaveSystem.LoadPlatform(), uid);
            return true;
        }
        if (LocalSaveSystem.LoadUsername() is { Length: > 0 } name && LocalSaveSystem.LoadPassword() is { Length: > 0 } secret)
        {
            Logger.I("有缓存的账号: " + Shorten(name) + "，直接进行登录");
            Login(name, secret);
            return true;
        }
        Logger.I("没有缓存的账号，请进行注册");
        return false;
    }

    public static void Login(AccountPlatform platform, string uid)
    {
        UsePlatform(platform, uid);
        GetToken(isRegistration: false);
    }

    public static void Login(string name, string secret)
    {
        (AccountMode, username, password, platformUID) = (AccountMode.Password, name, secret, "");
        GetToken(isRegistration: false);
    }

    /// <summary>Signs in for the first time on this device and goes straight to the server the service names.</summary>
    public static void Register(AccountPlatform platform, string uid)
    {
        UsePlatform(platform, uid);
        GetToken(isRegistration: true);
    }

    /// <summary>Has the host sign the player in with a store's account.</summary>
    public static void PlatformLogin(AccountPlatform platform)
    {
        FullScreenBlockUI.Show();
        Event_StepChanged.Raise(1900003);
        Logger.I("开始平台登录授权, platform : " + platform);
        AccountPlatform = platform;
        HostCallNative.Login(platform);
    }

    /// <summary>Ties a guest's account to a store's.</summary>
    public static void PlatformBind(AccountPlatform platform)
    {
        FullScreenBlockUI.Show();
        Logger.I("开始绑定平台, platform : " + platform);
        (isBinding, bindPlatform) = (true, platform);
        HostCallNative.Login(platform);
    }

    internal static void PlatformLoginSuccess(string uid)
    {
        FullScreenBlockUI.Hide();
        Logger.I("平台授权成功, platformUID : " + Shorten(uid));
        if (!isBinding)
        {
            Register(AccountPlatform, uid);
            return;
        }
        bindPlatformUID = uid;
        Bind();
    }

    internal static void PlatformLoginFailed(string error)
    {
        FullScreenBlockUI.Hide();
        Logger.I("平台授权失败, error : " + error);
        if (!isBinding) AskToSignIn();
        isBinding = false;
    }

    private static void UsePlatform(AccountPlatform platform, string uid) =>
        (AccountMode, AccountPlatform, platformUID) = (AccountMode.PlatformUID, platform, uid);

    private static void GetToken(bool isRegistration)
    {
        Event_StepChanged.Raise(1900003);
        var started = run;
        var isPassword = AccountMode == AccountMode.Password;
        object request = isPassword
            ? new AccountLoginByPasswordRequestData { uuid = username, password = password }
            : new AccountLoginByPlatformUIDRequestData { userId = platformUID, platform = AccountPlatform.ToString() };
        LoginService.Post<AccountLoginResponseData>(isPassword ? "login/get_token_by_password" : "login/get_token", request, response =>
        {
            if (started != run) return;
            if (response == null)
            {
                Tell(isRegistration ? 1010070 : 1010071, () => GetToken(isRegistration));
                return;
            }
            if (response is not { IsSucceed: true, data: { } data })
            {
                // A refused account leaves the player with the choices, not with an empty screen.
                TipsUIManager.ShowTipsByCodeID(response.code);
                AskToSignIn();
                return;
            }
            accountLoginResponseData = data;
            // The last role may be another account's.
            if (data.uuid != UserInfoModel.UUID) UserInfoModel.SetID(data.uuid, 0);
            if (isRegistration) CollectDataSystem.RecordRegister(AccountPlatform);
            else CollectDataSystem.RecordLogin();
            KeepAccount();
            var entersAtOnce = isRegistration || isPassword;
            if (entersAtOnce && !IsReconnecting)
            {
                SelectedServerData = new ServerData { serverInfoVo = data.newServerInfo };
                EnterGameServer(data.newServerInfo);
                if (isRegistration) return;
            }
            GetServerList();
            GetAnnouncement();
        });
    }

    private static void KeepAccount()
    {
        if (AccountMode == AccountMode.Password)
        {
            LocalSaveSystem.SaveUsername(username);
            LocalSaveSystem.SavePassword(password);
            // Or the next start would sign in the other account.
            LocalSaveSystem.DeletePlatformUID();
            return;
        }
        LocalSaveSystem.SavePlatform(AccountPlatform);
        LocalSaveSystem.SavePlatformUID(platformUID);
    }

    private static void Bind()
    {
        Logger.I($"绑定平台, platform : {bindPlatform} platformUID : {Shorten(platformUID)}");
        var request = new BindAccountRequestData
        {
            uuid = UserInfoModel.UUID.ToString(), userId = UserInfoModel.RoleID.ToString(), platForm = bindPlatformUID, password = UserInfoModel.Password,
        };
        LoginService.Post<bool>("account/bind", request, response =>
        {
            isBinding = false;
            if (response is { IsSucceed: true, data: true })
            {
                LocalSaveSystem.CopyAccountValues(bindPlatformUID);
                UsePlatform(bindPlatform, bindPlatformUID);
                KeepAccount();
                return;
            }
            // An account that belongs to somebody else stays so: the player may give up.
            ConfirmUI.Ask("", TextSystem.GetText(response == null ? 1010075 : 1010074), static confirm =>
            {
                if (confirm) Bind();
            });
        });
    }

    // The whole id is enough to sign in as its owner.
    private static string Shorten(string id) => id.Length <= 8 ? "…" : "…" + id[^4..];
}
