using System.ComponentModel;
using System.Diagnostics;

namespace Zelk.Content.Sounds;

/// <summary>Runs the programs that render and encode sound.</summary>
public static class Helper
{
    public static void Run(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true };
        using var process = StartOrExplain(start);
        var spoken = process.StandardOutput.ReadToEndAsync();
        var errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"{program} ended with {process.ExitCode}: {errors}{spoken.Result}");
    }

    private static Process StartOrExplain(ProcessStartInfo start)
    {
        try
        {
            return Process.Start(start)!;
        }
        catch (Win32Exception error)
        {
            throw new InvalidOperationException(
                $"{start.FileName} is missing. Making sounds needs Debian's vorbis-tools, fluidsynth and fluid-soundfont-gm.", error);
        }
    }
}
