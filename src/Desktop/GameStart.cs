using GameFramework;
using Zelk.Assets;
using Zelk.Desktop.Devices;
using Zelk.Frames;
using Zelk.Platform;
using Zelk.Server;
using Zelk.Server.Storage;
using Zelk.Tables;
using Zelk.Templates;

namespace Zelk.Desktop;

/// <summary>Starts the game, and beside it the server that it plays on when no other was chosen.</summary>
internal static class GameStart
{
    private const int DiskIsFull = 1940000;
    private const int MayNotWrite = 1940001;
    private const int OtherFault = 1940002;

    /// <returns>What to end with the game.</returns>
    public static IDisposable? Begin()
    {
        AppDomain.CurrentDomain.UnhandledException += static (_, fault) => Debug.LogError(fault.ExceptionObject);
        Scenes.Load("Boot");
        CodeMaker.GoOn().Forget();
        Foresight.PrepareLobby().Forget();
        try
        {
            DataFolder.Probe();
            return LoginService.IsElsewhere ? null : StartServer();
        }
        catch (DataFolderTakenException exception)
        {
            Debug.LogError(exception.Message);
            StartQuestions.Refuse(1900034);
        }
        // Whatever it is, the player must read of it: without a server there is nothing to play.
        catch (Exception exception)
        {
            Debug.LogError($"The game can't be played with the data in {DataFolder.Path}: {exception}");
            StartQuestions.Refuse(TextOf(exception), DataFolder.Path, exception.Message);
        }
        return null;
    }

    private static LocalServer StartServer()
    {
        var server = LocalServer.Start(new LocalServerOptions
        {
            // Any port will do, so that two games can run side by side.
            Port = 0,
            DataFolder = DataFolder.File("server"),
            MapFolder = Path.Combine(BuiltInAssets.Folder, "maps", "rooms"),
            AllowsDeveloperCommands = BuildConfig.IsDevelop || BuildConfig.IsInternal,
            HasNeighbours = true,
            TakesPlayMoney = true,
            BlockedWords = BlockedWords.Read(BuiltInAssets.Load<TextAsset>("texts/DirtyWords")?.Text ?? ""),
            Signs = BuiltInAssets.Load<TextAsset>("texts/Signs")?.Text ?? "",
            Log = static line => Debug.Log(line),
        });
        LoginService.Address = server.Address.ToString().TrimEnd('/');
        if (server.Repair is { RestoredFrom: { } time }) StartQuestions.Tell(1940003, time.ToString("g"));
        else if (server.Repair is { } repair) StartQuestions.Tell(repair.IsMended ? 1940008 : 1940004, repair.KeptAside);
        if (IsStranger(server)) StartQuestions.Offer(server.KnownPlayers.Select(static known => (known.Identity, known.Name, known.Level)));
        return server;
    }

    // Either side may have lost who the player is.
    private static bool IsStranger(LocalServer server) =>
        LocalSaveSystem.LoadPlatformUID() is { } identity ? !server.Knows(identity) : LocalSaveSystem.LoadUsername() == null;

    private static int TextOf(Exception exception) => DataFolder.FaultOf(exception) switch
    {
        DataFolderFault.Full => DiskIsFull,
        DataFolderFault.Closed => MayNotWrite,
        _ => OtherFault,
    };
}
