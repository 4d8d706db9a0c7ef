/*
 * Checks that the platform picks the list of servers and the index the entry, and that the result
 * is a complete address.
 */
using GameFramework;

namespace Zelk.Framework.Tests.Network;

public sealed class ServerAddressTests : GameTest
{
    [Theory]
    [InlineData(AccountPlatform.Google, 0, "http://play.example:8079")]
    [InlineData(AccountPlatform.Google, 1, "http://[::1]:8079")]
    [InlineData(AccountPlatform.Pelvix, 0, "http://pelvix.example:8079")]
    [InlineData(AccountPlatform.Pelvix, 1, "http://127.0.0.1:8079")]
    public void A_build_leads_its_players_to_the_server_it_names_for_them(AccountPlatform platform, int index, string address)
    {
        Assert.False(LoginService.IsElsewhere);
        BuildConfig.Config.serverIPList = ["play.example", "::1"];
        BuildConfig.Config.serverIPListForPelvix = ["pelvix.example"];
        LoginService.ChooseServer(platform, index);
        Assert.Equal((true, address), (LoginService.IsElsewhere, LoginService.Address));
    }
}
