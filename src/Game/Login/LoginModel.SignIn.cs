/*
 * Gets an account token from the login service and decides where the player goes next: straight to
 * a game server, to the server list, or back to the choices. Cached accounts, typed passwords,
 * first registrations and store accounts all end in GetToken, which reads AccountMode and the
 * credential fields, so those must be set before it runs. AskHost puts a question to the host, and
 * PlatformLoginSuccess or PlatformLoginFailed takes the answer; isBinding decides whether that
 * answer registers an account or binds one. Credentials are saved after the service has accepted
 * them, not before.
 */
namespace GameFramework;

public static partial class LoginModel
{
    // The player may have a password to type there.
    private const float LongestHostLogin = 180;

    /// <summary>
    /// Kept apart from AccountPlatform until the bind succeeds, so a refused bind leaves the
    /// current account as it was.
    /// </summary>
    private static AccountPlatform bindPlatform;
    private static string bindPlatformUID = "";
    /// <summary>
    /// Tells the host's answer what it is for, since a login and a bind come back through the same
    /// two methods.
    /// </summary>
    private static bool isBinding;
    /// <summary>
    /// Goes up when a question is asked and again when it is answered, so a timer that holds an
    /// older number knows its question is over.
    /// </summary>
    private static int hostQuestions;

    /// <summary>Signs in with the account used last.</summary>
    /// <returns>False when there is none.</returns>
    public static bool LoadCachedAccount()
    {
        // A saved platform account comes before a saved name and password.
        if (LocalSaveSystem.LoadPlatformUID() is { Length: > 0 } uid)
        {
            Logger.I($"有缓存的Platform账号: {LocalSaveSystem.LoadPlatform()} {Shorten(uid)}，直接进行登录");
            Login(LocalSaveSystem.LoadPlatform(), uid);
            return true;
        }
        // A name without a password, or the reverse, counts as no account.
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
    public static void Register(AccountPlatform platform, string uid) => AskToReplace(uid, () =>
    {
        UsePlatform(platform, uid);
        GetToken(isRegistration: true);
    });

    /// <summary>Has the host sign the player in with a store's account.</summary>
    public static void PlatformLogin(AccountPlatform platform)
    {
        Event_StepChanged.Raise(1900003);
        Logger.I("开始平台登录授权, platform : " + platform);
        // The host's answer brings only the uid, so the platform has to be kept here for the
        // Register call in PlatformLoginSuccess.
        AccountPlatform = platform;
        AskHost(platform).Forget();
    }

    /// <summary>Ties a guest's account to a store's.</summary>
    public static void PlatformBind(AccountPlatform platform)
    {
        Logger.I("开始绑定平台, platform : " + platform);
        (isBinding, bindPlatform) = (true, platform);
        AskHost(platform).Forget();
    }

    internal static void PlatformLoginSuccess(string uid)
    {
        TakeHostAnswer();
        Logger.I("平台授权成功, platformUID : " + Shorten(uid));
        if (!isBinding)
        {
            // Goes through Register and not Login, so AskToReplace has its say before the account
            // is used.
            Register(AccountPlatform, uid);
            return;
        }
        // Kept in a field because Bind may run again from the retry question, without another
        // answer from the host.
        bindPlatformUID = uid;
        Bind();
    }

    internal static void PlatformLoginFailed(string error)
    {
        TakeHostAnswer();
        Logger.I("平台授权失败, error : " + error);
        // Somebody who was only binding is signed in already and stays where they are. The flag
        // must be read before the next line clears it.
        if (!isBinding) AskToSignIn();
        isBinding = false;
    }

    private static async Task AskHost(AccountPlatform platform)
    {
        // LongestWait would run out while the player is still typing, so that watch ends here and
        // LongestHostLogin takes its place.
        StopWaiting();
        FullScreenBlockUI.Show();
        // If this question is number 5, an answer raises the count to 6, and the timer below finds
        // 5 != 6 and does nothing. Without an answer both are still 5, and the login fails.
        var question = ++hostQuestions;
        try
        {
            HostCallNative.Login(platform);
        }
        catch (Exception exception)
        {
            // A host that throws counts as a refusal at once; the return keeps the timer from
            // starting.
            PlatformLoginFailed(exception.Message);
            return;
        }
        await Wait.UnscaledSeconds(LongestHostLogin);
        if (question == hostQuestions) PlatformLoginFailed("no answer");
    }

    /// <summary>
    /// Must come first in both answers: it makes the pending timer void and lifts the block that
    /// AskHost laid over the screen.
    /// </summary>
    private static void TakeHostAnswer()
    {
        hostQuestions++;
        FullScreenBlockUI.Hide();
    }

    private static void UsePlatform(AccountPlatform platform, string uid) =>
        (AccountMode, AccountPlatform, platformUID) = (AccountMode.PlatformUID, platform, uid);

    private static void GetToken(bool isRegistration)
    {
        Event_StepChanged.Raise(1900003);
        // Read once before asking, so the answer is handled by the mode the request was made in.
        var isPassword = AccountMode == AccountMode.Password;
        object request = isPassword
            ? new AccountLoginByPasswordRequestData { uuid = username, password = password }
            : new AccountLoginByPlatformUIDRequestData { userId = platformUID, platform = AccountPlatform.ToString() };
        var service = isPassword ? "login/get_token_by_password" : "login/get_token";
        // A retry calls GetToken with the same flag and builds the request anew from the fields.
        Ask<AccountLoginResponseData>(service, request, isRegistration ? 1010070 : 1010071, () => GetToken(isRegistration), response =>
        {
            if (response is not { IsSucceed: true, data: { } data })
            {
                // A refused account leaves the player with the choices, not with an empty screen.
                if (isPassword) TipsUIManager.ShowByTextID(1900036);
                else TipsUIManager.ShowTipsByCodeID(response.code);
                AskToSignIn();
                return;
            }
            accountLoginResponseData = data;
            // The last role may be another account's.
            if (data.uuid != UserInfoModel.UUID) UserInfoModel.SetID(data.uuid, 0);
            if (isRegistration) CollectDataSystem.RecordRegister(AccountPlatform);
            else CollectDataSystem.RecordLogin();
            KeepAccount();
            // With a renewed token and a server already chosen, the player returns to that server,
            // whatever server the answer names.
            if (hasRenewedToken && !IsReconnecting && SelectedServerData?.serverInfoVo is { } chosen)
            {
                EnterGameServer(chosen);
                return;
            }
            // The && binds before the ||. A platform account that is not new, a reconnect, or an
            // answer without a server goes to the list; a registration or a password login with a
            // server enters it directly.
            if (!isRegistration && !isPassword || IsReconnecting || data.newServerInfo == null)
            {
                GetServerList();
                return;
            }
            SelectedServerData = new ServerData { serverInfoVo = data.newServerInfo };
            EnterGameServer(data.newServerInfo);
            // The direct way in has skipped the list, so a password login fetches it afterwards.
            if (isPassword) GetServerListBehind();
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
        // A saved name and password may stay, because LoadCachedAccount looks for the platform uid
        // first.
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
            // Cleared on a failed answer too; the retry below calls Bind directly and needs only
            // bindPlatform and bindPlatformUID.
            isBinding = false;
            if (response is { IsSucceed: true, data: true })
            {
                LocalSaveSystem.CopyAccountValues(bindPlatformUID);
                // KeepAccount saves from these fields, so they must be switched to the store's
                // account first.
                UsePlatform(bindPlatform, bindPlatformUID);
                KeepAccount();
                return;
            }
            // An account that belongs to somebody else stays so: the player may give up.
            ConfirmUI.Ask("", TextSystem.GetText(response == null ? 1010075 : 1010074), static confirm =>
            {
                if (confirm) Bind();
            }, ConfirmUI.ButtonLayout.All, 1010082);
        });
    }

    // The whole id is enough to sign in as its owner.
    private static string Shorten(string id) => id.Length <= 8 ? "…" : "…" + id[^4..];
}
