using Com.Zelk.Protocol;
using System.Runtime.InteropServices;

namespace GameFramework;

public static partial class LoginModel
{
    private const int FirstHero = 1006;
    private const int FirstWeapon = 1010101;
    private const int AvatarFrameType = 2;
    private const float OrderServicePause = 60;

    /// <summary>The player is in the game for the first time in this process.</summary>
    public static event Action? Event_Entered;

    /// <summary>One of the answers that are awaited: the server knows who plays.</summary>
    internal static Action? HasLoggedIn { get; set; }

    /// <summary>The player is back after the line was lost; what the server keeps has been read anew.</summary>
    public static event Action? Event_Returned;

    public static void EnterGameServer(ServerInfoData? serverInfoData)
    {
        // Pressed twice, or asked for by two steps at once: one way in is enough.
        if (serverInfoData == null || !NetworkSystem.IsClosed) return;
        Event_StepChanged.Raise(1900005);
        if (!IsReconnecting) ForgetLastPlayer();
        LocalSaveSystem.SaveLastLoginServerID(serverInfoData.serverId);
        NetworkRequestingUI.Show();
        WaitOrElse(LeaveGameServer);
        Take(() => NetworkSystem.Connect(serverInfoData.ip, serverInfoData.port));
    }

    // The end of the line leads to the usual question; who was in the game already gets some tries without one.
    private static void LeaveGameServer()
    {
        if (HasEnteredLobby) SetDisconnectReasaon(DisconnectReason.HeartbeatBroken);
        if (NetworkSystem.IsClosed) NetworkSystem_OnDisconnected("登录失败");
        else NetworkSystem.Disconnect("登录失败");
    }

    // Who signs in here may be somebody else than before.
    private static void ForgetLastPlayer()
    {
        var (uuid, roleID) = (UserInfoModel.UUID, UserInfoModel.RoleID);
        Statics.ClearAccount();
        UserInfoModel.SetID(uuid, roleID);
    }

    private static void NetworkSystem_OnConnected()
    {
        Logger.I("WebSocket连接成功，登录服务器");
        NetworkRequestingUI.Hide();
        FirstAnswers.Begin();
        UserInfoModel.HoldBattlePower();
        SendLogin();
        RequestRechargeServer();
        disconnectedReason = DisconnectReason.None;
        if (!IsReconnecting) return;
        IsReconnecting = false;
        // A first entry that needed several tries is still a first entry.
        IsReconnected = HasEnteredLobby;
    }

    private static void SendLogin() => NetworkSystem.Send(new LoginReq
    {
        // Only who was in the game counts their requests on.
        Uuid = UUID, Userid = UserID, Token = Token, IsRelogin = HasEnteredLobby, IsTest = BuildConfig.IsTest,
        Language = HostCallNative.GetDeviceLanguage(), ChargePlatform = PaymentSystem.GetRechargePlatform(AccountPlatform).ToString(), ClientVersion = HostCallNative.GetAppVersion(),
        Channel = AccountPlatform.ToString(), RoleId = UserInfoModel.RoleID, OsPlatform = RuntimeInformation.OSDescription,
        DeviceId = HostCallNative.GetDeviceUniqueID(),
    }, data => Take(() =>
    {
        if (!data.isSucceed)
        {
            Refuse(data);
            return;
        }
        var reply = data.Message<LoginResp>();
        UserInfoModel.SetPasswordAndRechargeToken(reply.Password, reply.RechargeToken);
        TimerSystem.ResetSeverTimestamp(reply.ServerTimeMs, (int)TimeZoneInfo.Local.BaseUtcOffset.TotalSeconds);
        if (reply.RoleId > 0)
        {
            BeginLoading(UUID, reply.RoleId);
            return;
        }
        Logger.I("当前服务器无角色，创建角色");
        CreateRole();
    }));

    private static void CreateRole() => NetworkSystem.Send(new CreateRoleReq
    {
        Uuid = UUID, Userid = UserID, Token = Token, HeroId = FirstHero, WeaponId = FirstWeapon,
        HeadId = TableDataSystem.GetAllAvatarTableData() is [var first, ..] ? first.ID : 0,
        HeadFrameId = TableDataSystem.GetAllAvatarTableData().FirstOrDefault(row => row.Type == AvatarFrameType)?.ID ?? 0,
    }, data => Take(() =>
    {
        if (!data.isSucceed)
        {
            Logger.E("创建角色失败！");
            Refuse(data);
            return;
        }
        var reply = data.Message<CreateRoleResp>();
        BeginLoading(reply.Uuid, reply.RoleId);
    }));

    private static void Refuse(NetworkGameData data)
    {
        if (data.responseCode == NetworkSystem.NotAnswered) return;
        refusal = data.responseCode;
        NetworkSystem.Disconnect("登录被拒绝");
    }

    /// <summary>The server knows who plays; what it says of them follows.</summary>
    internal static void BeginLoading(long uuid, long roleID)
    {
        UserInfoModel.SetID(uuid, roleID);
        HasLoggedIn?.Invoke();
        // The login stays below it, for the case that something has to be asked.
        if (!IsReconnected) UISystem.Show<LoadingUI>();
    }

    // Without the order service the player comes in all the same, and only the shop is closed.
    private static void RequestRechargeServer()
    {
        var started = run;
        LoginService.PostUntilAnswered<RechargeServerResponseData>("account/recharge_server_info", null, response =>
        {
            if (response is { IsSucceed: true, data: { } server }) PaymentSystem.Initialize(server);
            else RequestLater(started).Forget();
        }, () => started == run);

        static async System.Threading.Tasks.Task RequestLater(int started)
        {
            await Wait.UnscaledSeconds(OrderServicePause);
            if (started == run) RequestRechargeServer();
        }
    }

    private static void RequestPack()
    {
        Logger.I("英雄数据，用户数据都已拿到，开始请求背包数据");
        NetworkSystem.Send(GameProtocolNumber.CmdPropsPackReq, null, data => Take(() =>
        {
            if (data.responseCode == NetworkSystem.NotAnswered) return;
            if (!data.isSucceed)
            {
                TipsUIManager.ShowTipsByCodeID(data.responseCode);
                GiveUp();
                return;
            }
            BagModel.Initialize(data.Message<PropsPackResp>().Pack);
            UserInfoModel.InitializeAvatarData();
            UserInfoModel.ReleaseBattlePower();
            EnterLobby();
        }));
    }

    private static void EnterLobby()
    {
        Logger.I("背包数据获取完毕");
        StopWaiting();
        // A server that opens the line and then says nothing has not taken the player back.
        (reconnectCount, hasRenewedToken) = (0, false);
        if (isOutdated)
        {
            RestartOnceHeard().Forget();
            return;
        }
        Hide<LoadingUI>();
        Hide<ReconnectUI>();
        GameLogic.SetAbsent(Absence.LineLost, false);
        if (IsReconnected)
        {
            Event_Returned.Raise();
            UISystem.Refresh();
        }
        else
        {
            Hide<LoginUI>();
            HasEnteredLobby = true;
            Event_Entered.Raise();
        }
        NetworkSystem.SendKept();
        PaymentSystem.BeginRestore();
        if (!IsReconnected) TellHost();
    }

    // The server may be slow, and the line die again before it has heard of everything. Nobody plays on meanwhile: the veil stays.
    private static async System.Threading.Tasks.Task RestartOnceHeard()
    {
        NetworkSystem.SendKept();
        await Wait.Until(static () => !NetworkSystem.IsAwaitingReply);
        HostCallNative.RestartApplication();
    }

    private static void TellHost() => HostCallNative.EnterGame(LoginService.ToJson(new EnterGameData
    {
        roleID = UserInfoModel.RoleID.ToString(), roleLevel = UserInfoModel.Level, roleName = UserInfoModel.Name,
        serverID = SelectedServerData?.serverInfoVo?.serverId.ToString() ?? "", serverName = SelectedServerData?.serverInfoVo?.serverName ?? "",
        productIDList = TableDataSystem.GetProductList(),
    }));
}
