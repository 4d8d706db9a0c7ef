using Com.Zelk.Protocol;
using Zelk.Platform;

namespace GameFramework;

/// <summary>
/// Brings the player from the start of the game into the lobby: version, updates, account, server, connection, first data. After a lost
/// connection it does the same again behind a veil.
/// </summary>
public static partial class LoginModel
{
    public static readonly Debug Logger = new("登录");

    private static Action? examineFinishCallback;
    private static AccountLoginResponseData? accountLoginResponseData;
    private static string username = "";
    private static string password = "";
    private static string platformUID = "";
    private static bool isListening;

    // Models and screens are made of old tables: whoever was in the game begins at the start screen, once the server has heard what waits for it.
    private static bool isOutdated;

    // Counts the sign-ins; answers to an earlier one are not heard any more.
    private static int run;

    static LoginModel() => Statics.Register(typeof(LoginModel), () =>
    {
        run++;
        StopWaiting();
        (isListening, isOutdated, refusal, hasRenewedToken, isBinding) = (false, false, 0, false, false);
        accountLoginResponseData = null;
        (username, password, platformUID) = ("", "", "");
        (IsReconnecting, IsReconnected, HasEnteredLobby, reconnectCount, disconnectedReason) = (false, false, false, 0, DisconnectReason.None);
        (SelectedServerData, SelectedGroupData) = (null, null);
    });

    /// <summary>The player must choose how to sign in, again or for the first time.</summary>
    public static event Action? Event_NeedSignIn;

    /// <summary>What is going on, for the player to read; a text id.</summary>
    public static event Action<int>? Event_StepChanged;

    public static AccountMode AccountMode { get; private set; }

    public static AccountPlatform AccountPlatform { get; private set; }

    public static string UserID => AccountMode == AccountMode.Password ? username : platformUID;

    public static long UUID => accountLoginResponseData?.uuid ?? 0;

    public static string Token => accountLoginResponseData?.token ?? "";

    /// <summary>The store is looking at this very version.</summary>
    public static bool IsReview { get; private set; }

    /// <summary>Starts anew, beginning with the version check.</summary>
    /// <param name="callback">What comes when this version may play and its updates are in place.</param>
    public static void Initialize(Action callback)
    {
        Listen();
        run++;
        examineFinishCallback = callback;
        LoginService.UseJsonHeaders();
        StartQuestions.AskAll(GetExamineInfo);
    }

    private static void Listen()
    {
        if (isListening) return;
        isListening = true;
        NetworkSystem.IsKept = static request => HasEnteredLobby && !GameFeatures.RenewedRequests.Contains(request);
        NetworkSystem.CanWait = static request => request != GameProtocolNumber.CmdHeartBeatReq && GameFeatures.QuietRequests.Contains(request);
        NetworkSystem.OnConnected += NetworkSystem_OnConnected;
        NetworkSystem.OnDisconnected += NetworkSystem_OnDisconnected;
        FirstAnswers.Event_Complete += RequestPack;
        HotPatchSystem.Event_DownloadVersionError += static error => Tell(TextSystem.Format(1010079, error), GetExamineInfo);
        HotPatchSystem.Event_DownloadError += static () => Tell(TextSystem.Format(1010079, HotPatchSystem.Fault), GetExamineInfo);
        HotPatchSystem.Event_NeedPatch += AskForDownload;
        HotPatchSystem.Event_DownloadStart += static () => Event_StepChanged.Raise(1900038);
        HotPatchSystem.Event_HotPatchFinished += EndExamination;
        AssetSystem.Event_Renewed += static () =>
        {
            if (HasEnteredLobby) isOutdated = true;
            else if (IsReconnecting) HostCallNative.RestartApplication();
        };
    }

    private static void GetExamineInfo()
    {
        Event_StepChanged.Raise(1900001);
        Ask<ExamineResponseData>("login/examine/check", null, 1010077, GetExamineInfo, response =>
        {
            if (response is not { IsSucceed: true, data: { } data })
            {
                Tell(1010076, GetExamineInfo);
                return;
            }
            IsReview = data.IsReviewing();
            if (TextUtil.CompareVersion(HostCallNative.GetAppVersion(), data.minVersion) == VersionCompareResult.Lower)
            {
                StopWaiting();
                AskForNewVersion(data.updateURL);
                return;
            }
            if (data.hotpatch == null)
            {
                EndExamination();
                return;
            }
            Event_StepChanged.Raise(1900002);
            var address = Array.Find(data.hotpatch, static entry => entry?.version == HostCallNative.GetAppVersion())?.url;
            // Updates have time limits and questions of their own.
            StopWaiting();
            HotPatchSystem.CheckToUpdate(address);
        });
    }

    private static void EndExamination()
    {
        WaitOrElse(static () => Tell(1010076, GetExamineInfo));
        Take(() => examineFinishCallback?.Invoke());
    }

    private static void AskForDownload(long size) => ConfirmUI.Ask("", TextSystem.Format(1010078, TextUtil.ToByteKMB(size)), static confirm =>
    {
        if (confirm) HotPatchSystem.StartDownloadAssetBundles();
        else Application.Quit();
    }, ConfirmUI.ButtonLayout.NoClose, 1010080, 1010081, red: ConfirmUI.RedButton.Cancel);

    // Who comes back from the store without the new version is asked again.
    private static void AskForNewVersion(string? address) => ConfirmUI.Ask("", TextSystem.GetText(1010083), _ =>
    {
        Application.OpenAddress(address);
        AskForNewVersion(address);
    }, ConfirmUI.ButtonLayout.OnlyConfirm, 1010080);

    private static void Tell(int textID, Action again) => Tell(TextSystem.GetText(textID), again);

    /// <summary>Tells the player what went wrong. They may try again or leave the game.</summary>
    private static void Tell(string text, Action again) => Tell(text, again, 1010081, Application.Quit, ConfirmUI.RedButton.Cancel);

    private static void Tell(string text, Action again, int otherwiseText, Action otherwise, ConfirmUI.RedButton red = ConfirmUI.RedButton.None)
    {
        // What was asked before the question is not heard any more.
        run++;
        StopWaiting();
        AskNow(text, isAgain =>
        {
            if (isAgain) again();
            else otherwise();
        }, ConfirmUI.ButtonLayout.NoClose, 1010082, otherwiseText, red);
    }

    // Nothing else can be answered before.
    private static void AskNow(string text, ConfirmUI.ResultCallback callback, ConfirmUI.ButtonLayout layout, int confirmText, int cancelText = 0,
        ConfirmUI.RedButton red = ConfirmUI.RedButton.None)
    {
        // Both lie above every question.
        Hide<LoadingUI>();
        NetworkRequestingUI.Clear();
        ConfirmUI.AskNow("", text, callback, layout, confirmText, cancelText, red);
    }

    /// <summary>Gives the choices back to the player; whoever signs in then enters as for the first time.</summary>
    public static void AskToSignIn()
    {
        run++;
        StopWaiting();
        (IsReconnecting, IsReconnected, HasEnteredLobby, reconnectCount, hasRenewedToken) = (false, false, false, 0, false);
        NetworkSystem.DropKept();
        ConfirmUI.Forget();
        GameLogic.SetAbsent(Absence.LineLost, false);
        Hide<LoadingUI>();
        Hide<ReconnectUI>();
        Event_NeedSignIn.Raise();
    }

    private static void Hide<T>() where T : BaseUI
    {
        if (UISystem.IsOpen<T>()) UISystem.Hide<T>();
    }
}
