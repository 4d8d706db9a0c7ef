/*
 * Checks which server the game picks when the server list lacks the player's own, and how the
 * groups in the list are chosen. List puts a made-up answer to "server_account_info" into the
 * proxy, and it has to be called before the step that asks for the list. All entries point to the
 * same proxy port, so the servers differ only in their numbers, and the tests read the choice from
 * LoginModel.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Login;

/// <summary>Several servers, of which one may be missing in the list while it is mended.</summary>
public sealed class ServerListTests : SpoilingTest
{
    /// <summary>
    /// Serves as server number, group number and row index at once. It must equal the number of the
    /// server on which PlayAsGuest lands, as the tests expect to come back to it.
    /// </summary>
    private const int Own = 1;
    private const int Other = 2;

    [Fact]
    public void Who_was_in_the_game_comes_back_to_their_own_server_however_long_the_list_lacks_it()
    {
        PlayAsGuest();
        var role = UserInfoModel.RoleID;
        Server.CutConnections();
        // The first reconnection loses its login answer, so the player is caught between having a
        // role and being back in the game.
        Proxy.Spoil(nameof(GameProtocolNumber.CmdLoginResp), Spoiling.Cut);
        for (var tries = 0; tries < 2; tries++)
        {
            Until("a question", () => UISystem.IsOpen<ConfirmUI>());
            List(Other);
            Press<ConfirmUI>("confirmButton");
        }
        Until("the game", () => !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen);
        Assert.Equal((Own, role), (LoginModel.SelectedServerData!.serverInfoVo!.serverId, UserInfoModel.RoleID));
    }

    [Fact]
    public void Whose_server_is_missing_at_the_start_waits_for_it_or_chooses_another()
    {
        PlayAsGuest();
        // The same question is answered both ways: cancelling takes the listed server, confirming
        // waits until the own one is listed again.
        foreach (var (answer, server) in ((string, int)[])[("cancelButton", Other), ("confirmButton", Own)])
        {
            List(Other);
            Start();
            Until("a question", () => UISystem.IsOpen<ConfirmUI>());
            AssertReads(1900042);
            Press<ConfirmUI>(answer);
            Until("the way in", () => Find<LoginUI>("startGameButton")() != null);
            Assert.Equal(server, LoginModel.SelectedServerData!.serverInfoVo!.serverId);
        }
    }

    [Fact]
    public void Who_has_no_role_yet_finds_another_server()
    {
        Proxy.Spoil(nameof(GameProtocolNumber.CmdLoginResp), Spoiling.Cut);
        Press<LoginUI>("guestButton");
        Until("a question", () => UISystem.IsOpen<ConfirmUI>());
        List(Other);
        Press<ConfirmUI>("confirmButton");
        Until("the lobby", () => IsInLobby);
        Assert.Equal(Other, LoginModel.SelectedServerData!.serverInfoVo!.serverId);
    }

    [Fact]
    public void One_tap_shows_the_servers_of_a_group_and_lights_it_alone()
    {
        PlayAsGuest();
        List(Own, Other);
        Start();
        Press<LoginUI>("chooseServerButton");
        // The first group holds what is recommended.
        foreach (var group in (int[])[Other, Own, Own, Other])
        {
            Until("the groups", static () => All<ServerSectionItem>.Running.Count() == 3);
            // Row 0 is the recommended group, so rows 1 and 2 match the group numbers Own and
            // Other.
            Toggles()[group].InternalToggle();
            Assert.Equal([group], Toggles().Index().Where(static toggle => toggle.Item.IsOn).Select(static toggle => toggle.Index));
            Assert.Equal(group, LoginModel.SelectedGroupData!.groupId);
        }

        static ToggleButton[] Toggles() =>
            [.. All<ServerSectionItem>.Running.OrderByDescending(static row => row.Transform.Position.Y).Select(static row => row.SceneObject.GetComponentInTree<ToggleButton>()!)];
    }

    // Each leads to the one server that there is.
    private void List(params int[] servers)
    {
        // Two braces open and close a hole here, so the closing braces of the JSON are kept apart
        // by spaces. List(2) gives one entry with group 2, server 2 and newServer true.
        var entries = servers.Select(server => $$"""
            {"serverInfoVo": {"groupId": {{server}}, "ip": "127.0.0.1", "port": {{Proxy.Address.Port}}, "serverId": {{server}}, "serverName": "Server {{server}}", "serverState": 1,
            "newServer": {{(server == Other ? "true" : "false")}} } }
            """);
        Proxy.Replace("server_account_info", $$"""{"code": 0, "data": {"accountAndServerInfoOutputVoList": [{{string.Join(", ", entries)}}]} }""");
    }
}
