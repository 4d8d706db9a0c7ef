/*
 * Spoils single answers on their way through the proxy and checks that a player still reaches the
 * lobby. Each test names an answer and a kind of damage, then calls GetIn, which presses whatever
 * FindWayOn offers until IsFree holds. The damage must be set before the step that asks for the
 * answer. The number of presses is limited, so a question that keeps coming back fails the test.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Tables;

namespace Zelk.Game.Tests.Login;

/// <summary>Whatever becomes of an answer at the sign-in, the player can go on.</summary>
public sealed class SpoiltAnswerTests : SpoilingTest
{
    private const int MostPresses = 4;

    /// <summary>
    /// An open lobby isn't enough: the line must be up and no panel of the login, the reconnection
    /// or a pending request may lie above it.
    /// </summary>
    private static bool IsFree => IsInLobby && NetworkSystem.IsOpen && !All<BaseUI>.Running.Any(static panel =>
        panel is ReconnectUI or LoadingUI or LoginUI or ConfirmUI or NetworkRequestingUI);

    [Theory]
    [InlineData("check", Spoiling.Lost)]
    [InlineData("get_token", Spoiling.Damaged)]
    // A token without a server.
    [InlineData("get_token", Spoiling.Empty)]
    [InlineData(nameof(GameProtocolNumber.CmdLoginResp), Spoiling.Late)]
    [InlineData(nameof(GameProtocolNumber.CmdCreateRoleResp), Spoiling.Lost)]
    [InlineData(nameof(GameProtocolNumber.CmdHeroInfoNotify), Spoiling.Lost)]
    [InlineData(nameof(GameProtocolNumber.CmdUserDataNotify), Spoiling.Damaged)]
    [InlineData(nameof(GameProtocolNumber.CmdCurrentChapterResp), Spoiling.Empty)]
    [InlineData(nameof(GameProtocolNumber.CmdPropsPackResp), Spoiling.Refused)]
    public void A_new_player_gets_into_the_lobby_all_the_same(string answer, Spoiling how)
    {
        Proxy.Spoil(answer, how);
        GetIn();
    }

    [Theory]
    [InlineData("server_account_info", Spoiling.Late)]
    [InlineData("announcement", Spoiling.Lost)]
    [InlineData(nameof(GameProtocolNumber.CmdRingInfoNotify), Spoiling.Lost)]
    public void A_player_whose_line_broke_gets_back_into_the_game(string answer, Spoiling how)
    {
        GetIn();
        Proxy.Spoil(answer, how);
        Server.CutConnections();
        // Without this wait the game might not have noticed the cut yet. IsFree would still hold,
        // and GetIn would return without having tested anything.
        Until("the end of the line", () => !NetworkSystem.IsOpen);
        GetIn();
    }

    [Theory]
    [InlineData("""[null]""")]
    [InlineData("""[{"version":"1.0.0","url":"file:///etc/"}]""")]
    public void Updates_that_lead_nowhere_keep_nobody_out(string updates)
    {
        Proxy.Replace("check", $$"""{"code":0,"msg":"","data":{"minVersion":"1.0.0","hotpatch":{{updates}} } }""");
        GetIn();
    }

    [Fact]
    public void Without_the_order_service_only_the_shop_is_closed()
    {
        Proxy.Spoil("recharge_server_info", Spoiling.Lost);
        GetIn();
        PaymentSystem.StartPurchase(TableDataSystem.GetSingleRechargeTableData(1)!);
        // Checked straight after the call: the purchase must be turned down at once, not left
        // pending.
        Assert.False(PaymentSystem.IsPurchasing);
        AssertReads(1917000);
    }

    [Fact]
    public void A_player_who_finds_no_server_open_may_look_again()
    {
        GetIn();
        Start();
        Proxy.Spoil("server_account_info", Spoiling.Empty);
        Until("a question", () => UISystem.IsOpen<ConfirmUI>());
        AssertReads(1900037);
        AssertReads(1010082);
        GetIn();
    }

    // Presses whatever is offered.
    private void GetIn()
    {
        for (var presses = 0; ; presses++)
        {
            // A button that is missing or can't be pressed yet counts as nothing to do, so the
            // wait goes on.
            Until("something to do", () => IsFree || FindWayOn() is { IsInteractable: true });
            if (IsFree) return;
            // Presses are counted from 0, so four are allowed and the need for a fifth fails.
            Assert.True(presses < MostPresses, "It leads nowhere.");
            FindWayOn()!.OnClick.Invoke();
        }
    }

    private static Button? FindWayOn()
    {
        // The order decides: loading and pending requests block everything, a question can be
        // answered even above the reconnection veil, and the veil alone means waiting. On the
        // login screen the start button goes before the guest button, so a known account is kept.
        if (UISystem.IsOpen<LoadingUI>() || UISystem.IsOpen<NetworkRequestingUI>()) return null;
        if (UISystem.IsOpen<ConfirmUI>()) return Find<ConfirmUI>("confirmButton")();
        if (UISystem.IsOpen<ReconnectUI>()) return null;
        return Find<LoginUI>("startGameButton")() ?? Find<LoginUI>("guestButton")();
    }
}
