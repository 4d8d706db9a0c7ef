using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using Zelk.Frames;

namespace Zelk.Platform;

/// <summary>
/// Small values that outlive the process: numbers and texts by key, in one file and a copy of it, since one of them is the only key to
/// a guest's account. Changes are written once a second, beside the frames, and at the end.
/// </summary>
public static class Preferences
{
    private const float SecondsBetweenWrites = 1;

    // Proves that no value has changed on the disk.
    private const string SealKey = "$seal";

    private static Dictionary<string, string> values = [];
    private static string? folder;
    private static bool isChanged;
    private static float lastWrite;

    // Ends with what went wrong.
    private static Task<Exception?>? writing;
    private static bool hasFailed;

    private static Dictionary<string, string> Values
    {
        get
        {
            // Another data folder, as tests choose, means other values.
            if (folder != DataFolder.Path) Load();
            return values;
        }
    }

    public static bool Has(string key) => Values.ContainsKey(key);

    /// <summary>All keys as they are now.</summary>
    public static string[] Keys => [.. Values.Keys];

    public static void Delete(string key) => isChanged |= Values.Remove(key);

    public static string? GetText(string key) => Values.GetValueOrDefault(key);

    public static int GetInt(string key, int missing = 0) =>
        int.TryParse(GetText(key), CultureInfo.InvariantCulture, out var value) ? value : missing;

    public static float GetFloat(string key, float missing = 0) =>
        float.TryParse(GetText(key), CultureInfo.InvariantCulture, out var value) ? value : missing;

    public static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out var old) && old == value) return;
        Values[key] = value;
        isChanged = true;
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Writes what changed now and waits for it; the window does this at the end.</summary>
    public static void Save()
    {
        EndWriting();
        BeginWriting();
        EndWriting();
    }

    internal static void Update()
    {
        if (Clock.RealTime - lastWrite < SecondsBetweenWrites || writing is { IsCompleted: false }) return;
        EndWriting();
        BeginWriting();
    }

    private static void BeginWriting()
    {
        lastWrite = Clock.RealTime;
        if (!isChanged) return;
        isChanged = false;
        var (content, files) = (JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, string>(values) { [SealKey] = SealOf(values) }), FilesIn(folder!));
        writing = Task.Run(() => Write(content, files));
    }

    private static Exception? Write(byte[] content, string[] files)
    {
        try
        {
            foreach (var file in files)
                DataFolder.WriteSafely(file, content);
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception;
        }
    }

    // Waits for what is being written. What failed is tried again every second, and told once.
    private static void EndWriting()
    {
        if (writing == null) return;
        var fault = writing.Result;
        writing = null;
        if (fault != null && !hasFailed) EngineLog.Error("The preferences could not be saved", fault);
        if (fault == null && hasFailed) EngineLog.Warning("The preferences can be saved again");
        hasFailed = fault != null;
        isChanged |= hasFailed;
    }

    private static string[] FilesIn(string folder) => [Path.Combine(folder, "preferences.json"), Path.Combine(folder, "preferences.copy.json")];

    private static string SealOf(Dictionary<string, string> values) =>
        Convert.ToHexStringLower(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(values.OrderBy(static pair => pair.Key, StringComparer.Ordinal))));

    private static void Load()
    {
        Save();
        folder = DataFolder.Path;
        values = [];
        isChanged = false;
        var files = FilesIn(folder);
        if (files.Select(Read).FirstOrDefault(static found => found != null) is not { } kept) return;
        values = kept;
        // What only one of them held is written to both again.
        isChanged = !Array.TrueForAll(files, File.Exists);
        Save();
    }

    private static Dictionary<string, string>? Read(string file)
    {
        try
        {
            if (!File.Exists(file)) return null;
            var found = JsonSerializer.Deserialize<Dictionary<string, string>>(HeldFile.Patiently(() => File.ReadAllBytes(file))) ?? throw new JsonException("The file is empty.");
            if (found.Remove(SealKey, out var seal) && seal != SealOf(found)) throw new JsonException("A value has changed on the disk.");
            return found;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{file} can't be read and is kept aside", exception);
            SetAside(file);
            return null;
        }
    }

    private static void SetAside(string file)
    {
        try
        {
            HeldFile.Patiently(() => File.Move(file, file + ".damaged", overwrite: true));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("The old preferences will be lost", exception);
        }
    }
}
