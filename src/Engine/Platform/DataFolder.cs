namespace Zelk.Platform;

/// <summary>Where the game keeps its files on this computer. The variable ZELK_DATA moves it; tests set a folder of their own.</summary>
public static class DataFolder
{
    // The numbers by which Linux, macOS and Windows name what is wrong.
    private const int NoSpace = 28;
    private const int NoQuota = 122;
    private const int NoQuotaOnMac = 69;
    private const int ReadOnly = 30;
    private const int DiskFull = unchecked((int)0x80070070);
    private const int HandleDiskFull = unchecked((int)0x80070027);
    private const int WriteProtected = unchecked((int)0x80070013);

    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private static string? path;

    public static string Path
    {
        get => path ??= Default;
        set => path = System.IO.Path.GetFullPath(value);
    }

    private static string Default => Environment.GetEnvironmentVariable("ZELK_DATA") is { Length: > 0 } chosen
        ? System.IO.Path.GetFullPath(chosen)
        : System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Zelk");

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
    /// <exception cref="IOException">It can't.</exception>
    /// <exception cref="UnauthorizedAccessException">It may not.</exception>
    public static void Probe()
    {
        // A nearly full disk still takes a file of a few bytes.
        const int EnoughToPlay = 1 << 20;
        var probe = File("probe.new");
        try
        {
            using var stream = HeldFile.Patiently(() => OpenPrivate(probe, FileMode.Create));
            stream.Write(new byte[EnoughToPlay]);
            stream.Flush(flushToDisk: true);
        }
        finally
        {
            Clear(probe);
        }
    }

    /// <summary>Uses a file that scanners may hold for a moment: what fails is tried twice more.</summary>
    public static T Patiently<T>(Func<T> use) => HeldFile.Patiently(use);

    /// <inheritdoc cref="Patiently{T}"/>
    public static void Patiently(Action use) => HeldFile.Patiently(use);

    /// <summary>What an exception says about the folder.</summary>
    public static DataFolderFault FaultOf(Exception exception) => exception switch
    {
        UnauthorizedAccessException => DataFolderFault.Closed,
        IOException { HResult: NoSpace or NoQuota or NoQuotaOnMac or DiskFull or HandleDiskFull } => DataFolderFault.Full,
        IOException { HResult: ReadOnly or WriteProtected } => DataFolderFault.Closed,
        _ => DataFolderFault.Other,
    };

    /// <summary>Writes a file so that a crash leaves either the old or the new content. The folder is made when missing.</summary>
    public static void WriteSafely(string file, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        var draft = file + ".new";
        using (var stream = HeldFile.Patiently(() => OpenPrivate(draft, FileMode.Create)))
        {
            stream.Write(content);
            // Otherwise the new name may reach the disk before what it stands for.
            stream.Flush(flushToDisk: true);
        }
        HeldFile.Patiently(() => System.IO.File.Move(draft, file, overwrite: true));
    }

    // What can't be deleted has been written all the same, and the next start writes over it.
    private static void Clear(string probe)
    {
        try
        {
            HeldFile.Patiently(() => System.IO.File.Delete(probe));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
        }
    }
}
