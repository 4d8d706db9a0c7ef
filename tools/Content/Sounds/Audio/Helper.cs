/*
 * Finds and runs the command-line programs for sound. Has lets a caller check the PATH beforehand
 * and tells of each missing program. Run starts one, waits for its end and turns a failed start or
 * an exit code other than 0 into an InvalidOperationException.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Zelk.Content.Sounds;

/// <summary>Runs the programs that render and encode sound.</summary>
public static class Helper
{
    /// <returns>Whether all of them are on this machine; it says which one isn't.</returns>
    public static bool Has(params string[] programs)
    {
        var folders = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator);
        var missing = programs.Where(program => !folders.Any(folder => File.Exists(Path.Combine(folder, program)))).ToList();
        foreach (var program in missing)
            Console.WriteLine($"  nothing was written: {program} is missing (docs/content.md, Sounds)");
        return missing.Count == 0;
    }

    public static void Run(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true };
        using var process = StartOrExplain(start);
        // Both streams have to be drained at the same time. Read one after the other, a program
        // that fills the second pipe would wait for its reader, and neither side would go on.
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
