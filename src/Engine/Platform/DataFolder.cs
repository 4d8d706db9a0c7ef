namespace Zelk.Platform;

/// <summary>Where the game keeps its files on this computer. The variable ZELK_DATA moves it; tests set a folder of their own.</summary>
public static class DataFolder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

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

    /// <summary>Opens a file for writing that other users of the computer can't read: it may hold all that it takes to sign in as the player.</summary>
    public static FileStream OpenPrivate(string file, FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write, Share = FileShare.Read };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        var stream = new FileStream(file, options);
        // One that was there already keeps its rights otherwise.
        if (!OperatingSystem.IsWindows()) System.IO.File.SetUnixFileMode(stream.SafeFileHandle, OwnerOnly);
        return stream;
    }

    /// <summary>Tries whether the game can keep its files here.</summary>
    /// <returns>What stands against it, in the system's words; null when all is well.</returns>
    public static string? FindFault()
    {
        // A nearly full disk still takes a file of a few bytes.
        const int EnoughToPlay = 1 << 20;
        try
        {
            var probe = File("probe.new");
            try
            {
                using var stream = OpenPrivate(probe, FileMode.Create);
                stream.Write(new byte[EnoughToPlay]);
                stream.Flush(flushToDisk: true);
            }
            finally
            {
                System.IO.File.Delete(probe);
            }
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception.Message;
        }
    }

    /// <summary>Writes a file so that a crash leaves either the old or the new content. The folder is made when missing.</summary>
    public static void WriteSafely(string file, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        var draft = file + ".new";
        using (var stream = OpenPrivate(draft, FileMode.Create))
        {
            stream.Write(content);
            // Otherwise the new name may reach the disk before what it stands for.
            stream.Flush(flushToDisk: true);
        }
        System.IO.File.Move(draft, file, overwrite: true);
    }
}
