namespace Zelk.Platform;

/// <summary>Where the game keeps its files on this computer. The variable ZELK_DATA moves it; tests set a folder of their own.</summary>
public static class DataFolder
{
    private static string? path;

    public static string Path
    {
        get => path ??= Default;
        set => path = System.IO.Path.GetFullPath(value);
    }

    private static string Default => Environment.GetEnvironmentVariable("ZELK_DATA") is { Length: > 0 } chosen
        ? System.IO.Path.GetFullPath(chosen)
        : System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Zelk");

    /// <summary>A file or folder below it; the folder above is made when missing.</summary>
    public static string File(params ReadOnlySpan<string> parts)
    {
        var full = System.IO.Path.Combine([Path, .. parts]);
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(full)!);
        return full;
    }

    /// <summary>Writes a file so that a crash leaves either the old or the new content. The folder is made when missing.</summary>
    public static void WriteSafely(string file, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        var draft = file + ".new";
        System.IO.File.WriteAllBytes(draft, content);
        // What a game keeps may be all that it takes to sign in as the player.
        if (!OperatingSystem.IsWindows()) System.IO.File.SetUnixFileMode(draft, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        System.IO.File.Move(draft, file, overwrite: true);
    }
}
