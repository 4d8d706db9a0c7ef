using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Login;

/// <summary>Several servers to choose from.</summary>
public sealed class ServerListTests : SpoilingTest
{
    private const int Own = 1;
    private const int Other = 2;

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
        var entries = servers.Select(server => $$"""
            {"serverInfoVo": {"groupId": {{server}}, "ip": "127.0.0.1", "port": {{Proxy.Address.Port}}, "serverId": {{server}}, "serverName": "Server {{server}}", "serverState": 1,
            "newServer": {{(server == Other ? "true" : "false")}} } }
            """);
        Proxy.Replace("server_account_info", $$"""{"code": 0, "data": {"accountAndServerInfoOutputVoList": [{{string.Join(", ", entries)}}]} }""");
    }
}
