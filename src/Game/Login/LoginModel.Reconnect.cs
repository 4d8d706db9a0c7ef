/*
 * Decides what follows when the line to the game server ends. The disconnect handler first clears
 * what was waiting, then deals with a refused sign-in, then settles the reason, and at last
 * reconnects by itself or asks the player. Reconnect starts the sign-in over from the cached
 * account. The reason and the count of tries outlive a single attempt.
 */
using Zelk.Platform;

namespace GameFramework;

public static partial class LoginModel
{
    private const int MostAutomaticTries = 3;

    private static DisconnectReason disconnectedReason;
    /// <summary>
    /// Counts tries the player has asked for as well. Only reaching the lobby sets it back to 0,
    /// not a mere connection.
    /// </summary>
    private static int reconnectCount;

    /// <summary>A lost connection is being made good.</summary>
    public static bool IsReconnecting { get; private set; }

    /// <inheritdoc cref="NetworkSystem.IsReconnected"/>
    public static bool IsReconnected { get => NetworkSystem.IsReconnected; private set => NetworkSystem.IsReconnected = value; }

    /// <summary>The models hold all of the player's state.</summary>
    public static bool HasEnteredLobby { get; private set; }

    public static DisconnectReason DisconnectedReason => disconnectedReason;

    /// <summary>
    /// With the count at 0, 1 and 2 a lost heartbeat is retried unasked; at 3 the player is asked.
    /// </summary>
    private static bool CanAutoReconnect =>
        reconnectCount < MostAutomaticTries && disconnectedReason is DisconnectReason.HeartbeatBroken or DisconnectReason.DebugTest;

    /// <summary>Notes why the server is about to end the connection.</summary>
    public static void SetDisconnectReasaon(DisconnectReason reason)
    {
        Logger.I("标记WebSocket断开原因：" + reason);
        disconnectedReason = reason;
    }

    public static void Reconnect()
    {
        UISystem.Show<ReconnectUI>();
        Logger.I("开始自动重连, reconnectCount: " + reconnectCount);
        // Set before the sign-in begins, because its later steps read it: the server list then
        // leads straight into the selected server.
        IsReconnecting = true;
        reconnectCount++;
        Initialize(() =>
        {
            if (!LoadCachedAccount()) AskToSignIn();
        });
    }

    private static void NetworkSystem_OnDisconnected(string reason)
    {
        Logger.I("WebSocket断开，原因：" + reason);
        GameLogic.SetAbsent(Absence.LineLost, HasEnteredLobby);
        NetworkRequestingUI.Clear();
        StopWaiting();
        // Refuse has noted the code and closed the line itself, so this is no lost connection.
        if (refusal != 0)
        {
            SignInAgain();
            return;
        }
        switch (NetworkSystem.ManuallyDisconnectReason)
        {
            case "心跳停止" or "服务端检测心跳断开":
                SetDisconnectReasaon(DisconnectReason.HeartbeatBroken);
                break;
            case "Debug断线测试":
                SetDisconnectReasaon(DisconnectReason.DebugTest);
                break;
            default:
                // A reason noted beforehand stays, such as the one LeaveGameServer sets before it
                // disconnects.
                if (disconnectedReason != DisconnectReason.None) break;
                Logger.I("WebSocket断开前没有标记原因，记录为未知原因");
                disconnectedReason = DisconnectReason.Unknow;
                break;
        }
        if (CanAutoReconnect)
        {
            Reconnect();
            return;
        }
        var (text, isFinal) = disconnectedReason switch
        {
            DisconnectReason.AccountLoginByAnother => (1000443, true),
            DisconnectReason.Banned => (1000445, true),
            DisconnectReason.Kickout => (1000444, true),
            _ => (1010073, false),
        };
        // Forgotten only after the text is chosen, so that the next loss does not inherit it.
        disconnectedReason = DisconnectReason.None;
        if (isFinal) AskNow(TextSystem.GetText(text), static _ => Application.Quit(), ConfirmUI.ButtonLayout.OnlyConfirm, 1010081, red: ConfirmUI.RedButton.Confirm);
        else Tell(text, Reconnect);
    }
}
