namespace GameFramework;

/// <summary>
/// The login services that a build names, for players, for tests and for development, in this order. The public build names none and is
/// played on a server of its own.
/// </summary>
public static class ServerAddresses
{
    private const int Port = 8079;

    extension(LoginService)
    {
        public static IReadOnlyList<string> ServerIPList => BuildConfig.Config.serverIPList;

        /// <summary>For those who play through Pelvix.</summary>
        public static IReadOnlyList<string> ServerIPListForPelvix => BuildConfig.Config.serverIPListForPelvix;

        /// <summary>Whether the game's server is elsewhere, so that it needs none of its own.</summary>
        public static bool IsElsewhere => LoginService.IsConfigured || LoginService.ServerIPList.Count > 0;

        /// <summary>Turns to the service that the build names for a platform. One chosen by hand stays, and so does the game's own.</summary>
        public static void ChooseServer(AccountPlatform platform, int serverIndex)
        {
            var hosts = platform == AccountPlatform.Pelvix ? LoginService.ServerIPListForPelvix : LoginService.ServerIPList;
            if (!LoginService.IsConfigured && serverIndex < hosts.Count) LoginService.Address = LoginService.AddressOf(hosts[serverIndex], Port);
        }
    }
}
