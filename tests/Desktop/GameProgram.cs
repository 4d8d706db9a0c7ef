using System.Diagnostics;

namespace Zelk.Desktop.Tests;

/// <summary>The whole program, in a process and a data folder of its own.</summary>
internal static class GameProgram
{
    /// <param name="folder">Where it keeps its files.</param>
    /// <param name="environment">Variables that say what is wrong with the computer.</param>
    /// <param name="arguments">As on its command line.</param>
    public static Process Start(string folder, IEnumerable<(string Name, string Value)> environment, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(GameWindow).Assembly.Location, "--silent", "--data", folder, .. arguments])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        };
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        var process = Process.Start(start)!;
        process.OutputDataReceived += static (_, _) => { };
        process.BeginOutputReadLine();
        return process;
    }

    /// <summary>Waits for its end.</summary>
    public static (int Code, string Errors) End(Process process)
    {
        using (process)
        {
            var errors = process.StandardError.ReadToEnd();
            process.WaitForExit();
            return (process.ExitCode, errors);
        }
    }
}
