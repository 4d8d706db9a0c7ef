/*
 * Ties the server's session messages to what the client does about them, all set up once in
 * Register. A logout message only records a reason in LoginModel, while a heartbeat message
 * disconnects at once.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The connection: how the server ends it, and what it says in between.</summary>
internal sealed class SessionFeature : GameFeature
{
    public override void Register()
    {
        LoginModel.HasLoggedIn = Awaits("the login");
        OnPush<LogoutNotify>(LogoutNotifyHandler);
        OnPush<HeartBeatNotify>(static _ => NetworkSystem.Disconnect("服务端检测心跳断开"));
        NetworkSystem.RegisterServerPushMessageCallback(GameProtocolNumber.CmdSysHintNotify, static data =>
        {
            data.IsGranted();
        });
        Quiet(GameProtocolNumber.CmdHeartBeatReq, isPoll: true);
        Renewed(GameProtocolNumber.CmdHeartBeatReq, GameProtocolNumber.CmdLoginReq, GameProtocolNumber.CmdCreateRoleReq, GameProtocolNumber.CmdPropsPackReq);
    }

    private static void LogoutNotifyHandler(LogoutNotify message)
    {
        // Types other than 1 to 3 become None, which is not stored, so a reason recorded before
        // survives: 2 records AccountLoginByAnother, 7 changes nothing.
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
