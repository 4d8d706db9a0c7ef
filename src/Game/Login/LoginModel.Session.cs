using Com.Zelk.Protocol;
using System.Runtime.InteropServices;

namespace GameFramework;

public static partial class LoginModel
{
    private const int FirstHero = 1006;
    private const int FirstWeapon = 1010101;
    private const int AvatarFrameType = 2;

    private static bool hasUserData;
    private static bool hasHeroInfo;
    private static bool hasMagicRingInfo;
    private static bool hasRechargeServer;

    /// <summary>The player is in the game for the first time in this process.</summary>
    public static event Action? Event_Entered;

    /// <summary>The player is back after the line was lost; what the server keeps has been read anew.</summary>
    public static event Action? Event_Returned;

    /// <summary>The wait for the bag needs all four.</summary>
    public static bool GetUserDataNotify { get => hasUserData; set => Signal(ref hasUserData, value); }

    public static bool GetHeroInfo { get => hasHeroInfo; set => Signal(ref hasHeroInfo, value); }

    public static bool GetMagicRingInfo { get => hasMagicRingInfo; set => Signal(ref hasMagicRingInfo, value); }

    public static bool GetRechargeServer { get => hasRechargeServer; set => Signal(ref hasRechargeServer, value); }

    private static bool isWaitingForData;

    public static void EnterGameServer(ServerInfoData? serverInfoData)
    {
        // Pressed twice, or asked for by two steps at once: one way in is enough.
        if (serverInfoData == null || !NetworkSystem.IsClosed) return;
        Event_StepChanged.Raise(1900005);
        if (!IsReconnecting) ForgetLastPlayer();
        LocalSaveSystem.SaveLastLoginServerID(serverInfoData.serverId);
        NetworkRequestingUI.Show();
        NetworkSystem.Connect(serverInfoData.ip, serverInfoData.port);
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
        Uuid = UUID, Userid = UserID, Token = Token, IsRelogin = IsReconnecting, IsTest = BuildConfig.IsTest,
        Language = HostCallNative.GetDeviceLanguage(), ChargePlatform = PaymentSystem.GetRechargePlatform(AccountPlatform).ToString(), ClientVersion = HostCallNative.GetAppVersion(),
        Channel = AccountPlatform.ToString(), RoleId = UserInfoModel.RoleID, OsPlatform = RuntimeInformation.OSDescription,
        DeviceId = HostCallNative.GetDeviceUniqueID(),
    }, data =>
    {
        if (!data.isSucceed)
        {
            Refuse(data);
            return;
        }
        var reply = data.Message<LoginResp>();
        UserInfoModel.SetPasswordAndRechargeToken(reply.Password, reply.RechargeToken);
        TimerSystem.ResetSeverTimestamp(reply.ServerTimeMs, (int)TimeZoneInfo.Local.BaseUtcOffset.TotalSeconds);
        isWaitingForData = true;
        if (reply.RoleId > 0)
        {
            UserInfoModel.SetID(UUID, reply.RoleId);
            ShowLoading();
            return;
        }
        Logger.I("当前服务器无角色，创建角色");
        CreateRole();
    });

    private static void CreateRole() => NetworkSystem.Send(new CreateRoleReq
    {
        Uuid = UUID, Userid = UserID, Token = Token, HeroId = FirstHero, WeaponId = FirstWeapon,
        HeadId = TableDataSystem.GetAllAvatarTableData() is [var first, ..] ? first.ID : 0,
        HeadFrameId = TableDataSystem.GetAllAvatarTableData().FirstOrDefault(row => row.Type == AvatarFrameType)?.ID ?? 0,
    }, data =>
    {
        if (!data.isSucceed)
        {
            Logger.E("创建角色失败！");
            Refuse(data);
            return;
        }
        var reply = data.Message<CreateRoleResp>();
        UserInfoModel.SetID(reply.Uuid, reply.RoleId);
        ShowLoading();
    });

    // The choices come back, so that the player can try again or take another account.
    private static void Refuse(NetworkGameData data)
    {
        if (data.responseCode == NetworkSystem.NotAnswered) return;
        TipsUIManager.ShowTipsByCodeID(data.responseCode);
        isRefused = true;
        NetworkSystem.Disconnect("登录被拒绝");
    }

    // The login stays below it, for the case that something has to be asked.
    private static void ShowLoading()
    {
        if (!IsReconnected) UISystem.Show<LoadingUI>();
    }

    private static void RequestRechargeServer()
    {
        var started = run;
        LoginService.PostUntilAnswered<RechargeServerResponseData>("account/recharge_server_info", null, response =>
        {
            if (response is not { IsSucceed: true, data: { } server })
            {
                Tell(1010072, RequestRechargeServer);
                return;
            }
            Logger.I("请求背包数据前置条件之一满足：充值服务器地址获取完毕");
            PaymentSystem.Initialize(server);
            GetRechargeServer = true;
        }, () => started == run);
    }

    private static void ClearSignals()
    {
        hasUserData = hasHeroInfo = hasMagicRingInfo = hasRechargeServer = false;
        isWaitingForData = false;
    }

    private static void Signal(ref bool signal, bool value)
    {
        signal = value;
        if (!isWaitingForData || !hasUserData || !hasHeroInfo || !hasMagicRingInfo || !hasRechargeServer) return;
        isWaitingForData = false;
        Logger.I("英雄数据，用户数据都已拿到，开始请求背包数据");
        RequestPack();
    }

    private static void RequestPack() => NetworkSystem.Send(GameProtocolNumber.CmdPropsPackReq, null, data =>
    {
        if (data.responseCode == NetworkSystem.NotAnswered) return;
        if (!data.isSucceed)
        {
            TipsUIManager.ShowTipsByCodeID(data.responseCode);
            Tell(1010073, RequestPack);
            return;
        }
        BagModel.Initialize(data.Message<PropsPackResp>().Pack);
        UserInfoModel.InitializeAvatarData();
        PaymentSystem.BeginRestore();
        Logger.I("背包数据获取完毕");
        // A server that opens the line and then says nothing has not taken the player back.
        reconnectCount = 0;
        Hide<LoadingUI>();
        Hide<ReconnectUI>();
        if (IsReconnected)
        {
            Event_Returned.Raise();
            return;
        }
        Hide<LoginUI>();
        HasEnteredLobby = true;
        Event_Entered.Raise();
        HostCallNative.EnterGame(LoginService.ToJson(new EnterGameData
        {
            roleID = UserInfoModel.RoleID.ToString(), roleLevel = UserInfoModel.Level, roleName = UserInfoModel.Name,
            serverID = SelectedServerData?.serverInfoVo?.serverId.ToString() ?? "", serverName = SelectedServerData?.serverInfoVo?.serverName ?? "",
            productIDList = TableDataSystem.GetProductList(),
        }));
    });
}
