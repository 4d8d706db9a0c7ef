using GameFramework;
using Zelk.Platform;
using Zelk.Server;
using Zelk.Templates;

namespace Zelk.Desktop;

/// <summary>Starts the game, and beside it the server that it plays on when no other was chosen.</summary>
internal static class GameStart
{
    /// <returns>What to end with the game.</returns>
    public static IDisposable? Begin()
    {
        Scenes.Load("Boot");
        if (LoginService.IsConfigured) return null;
        try
        {
            var server = LocalServer.Start(new LocalServerOptions
            {
                // Any port will do, so that two games can run side by side.
                Port = 0,
                DataFolder = DataFolder.File("server"),
                AllowsDeveloperCommands = true,
                Log = static line => Debug.Log(line),
            });
            LoginService.Address = server.Address.ToString().TrimEnd('/');
            return server;
        }
        catch (IOException exception)
        {
            Debug.LogError(exception.Message);
            LoginModel.IsOpenTwice = true;
            return null;
        }
    }
}
