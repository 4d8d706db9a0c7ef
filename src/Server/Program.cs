/*
 * Starts a LocalServer from the command line and keeps the process alive until SIGINT or SIGTERM.
 * Main turns an IOException into its message on the error output and exit code 1; other exceptions
 * pass through. Run settles the tables folder first, because maps and texts are looked up beside
 * it. It then waits on an event that the signal handler sets, after which its using declarations
 * dispose the server.
 */
using System.Runtime.InteropServices;
using Zelk.Tables;

namespace Zelk.Server;

/// <summary>Runs the server by itself, with the options --port, --data, --tables, --bundles, --developer and --play-money.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        try
        {
            Run(arguments);
            return 0;
        }
        catch (IOException exception)
        {
            Console.Error.WriteLine(exception.Message);
            return 1;
        }
    }

    private static void Run(string[] arguments)
    {
        var tables = Value("--tables") ?? FindTables();
        TableDataSystem.Event_OnLoadOneTableData += name => File.ReadAllText(Path.Combine(tables, name + ".json"));
        using var server = LocalServer.Start(new LocalServerOptions
        {
            Port = Value("--port") is { } port ? int.Parse(port) : LocalServerOptions.DefaultPort,
            DataFolder = Value("--data") ?? DefaultData(),
            MapFolder = Path.Combine(tables, "..", "maps", "rooms"),
            BundleFolder = Value("--bundles"),
            AllowsDeveloperCommands = arguments.Contains("--developer"),
            TakesPlayMoney = arguments.Contains("--play-money"),
            BlockedWords = BlockedWords.Read(Text("DirtyWords")),
            Signs = Text("Signs"),
            Log = Console.WriteLine,
        });
        Console.WriteLine($"Listening on {server.Address}. Press Ctrl+C to end.");

        using var end = new ManualResetEventSlim();
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        end.Wait();

        void End(PosixSignalContext signal)
        {
            // Without this the signal would end the process by itself, and Run would never get to
            // dispose the server.
            signal.Cancel = true;
            end.Set();
        }

        string Text(string name) =>
            Path.Combine(tables, "..", "texts", name + ".txt") is var path && File.Exists(path) ? File.ReadAllText(path) : "";

        // Takes the argument right after the name: "--port 9000" gives "9000". A name that is
        // absent or comes last gives null, so the caller's default applies.
        string? Value(string name) => arguments.SkipWhile(argument => argument != name).Skip(1).FirstOrDefault();
    }

    private static string FindTables()
    {
        // Climbs from the program's folder to the root; the nearest match wins.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "content", "tables") is var tables && Directory.Exists(tables))
                return tables;
        throw new DirectoryNotFoundException("There is no folder content/tables above the program. Name one with --tables.");
    }

    /// <summary>
    /// An empty ZELK_DATA counts as unset; a relative one is resolved against the working
    /// directory.
    /// </summary>
    private static string DefaultData() => Environment.GetEnvironmentVariable("ZELK_DATA") is { Length: > 0 } chosen
        ? Path.GetFullPath(chosen)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Zelk");
}
