using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What becomes of the pushes, by which the server tells every change of the player's state.</summary>
public static class ServerPushMessages
{
    /// <summary>Registers the pushes; those of features that are not there yet are only logged.</summary>
    public static void Initailize()
    {
        OnSuccess<HeroInfoNotify>(GameProtocolNumber.CmdHeroInfoNotify, _ => LoginModel.GetHeroInfo = true);
        OnSuccess<RingInfoNotify>(GameProtocolNumber.CmdRingInfoNotify, _ => LoginModel.GetMagicRingInfo = true);
        OnSuccess<UserDataNotify>(GameProtocolNumber.CmdUserDataNotify, UserInfoModel.Initialize);
        OnSuccess<CurrencyUpdateNotify>(GameProtocolNumber.CmdCurrencyUpdateNotify, message => UserInfoModel.UpdateCurrency(message.CurrencyInfoList));
        OnSuccess<LogoutNotify>(GameProtocolNumber.CmdLogoutNotify, LogoutNotifyHandler);
        OnSuccess<HeartBeatNotify>(GameProtocolNumber.CmdHeartBeatNotify, _ => NetworkSystem.Disconnect("服务端检测心跳断开"));
        NetworkSystem.RegisterServerPushMessageCallback(GameProtocolNumber.CmdSysHintNotify, data =>
        {
            if (!data.isSucceed) TipsUIManager.ShowTipsByCodeID(data.responseCode);
        });
    }

    private static void OnSuccess<T>(GameProtocolNumber cmd, Action<T> handler) where T : class, Google.Protobuf.IMessage =>
        NetworkSystem.RegisterServerPushMessageCallback(cmd, data =>
        {
            if (data.isSucceed) handler(data.Message<T>());
        });

    private static void LogoutNotifyHandler(LogoutNotify message)
    {
        var reason = message.Type switch
        {
            1 => DisconnectReason.Banned,
            2 => DisconnectReason.AccountLoginByAnother,
            3 => DisconnectReason.Kickout,
            _ => DisconnectReason.None,
        };
        if (reason != DisconnectReason.None) LoginModel.SetDisconnectReasaon(reason);
    }
}
