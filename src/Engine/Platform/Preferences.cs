using System.Globalization;
using System.Text.Json;
using Zelk.Frames;

namespace Zelk.Platform;

/// <summary>Small values that outlive the process: numbers and texts by key, in one file. Changes are written once a second and at the end.</summary>
public static class Preferences
{
    private const float SecondsBetweenWrites = 1;

    private static Dictionary<string, string> values = [];
    private static string? folder;
    private static bool isChanged;
    private static float lastWrite;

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

    /// <summary>Writes what changed now; the window does this at the end.</summary>
    public static void Save()
    {
        lastWrite = Clock.RealTime;
        if (!isChanged) return;
        try
        {
            DataFolder.WriteSafely(PathIn(folder!), JsonSerializer.SerializeToUtf8Bytes(values));
            isChanged = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("The preferences could not be saved", exception);
        }
    }

    internal static void Update()
    {
        if (isChanged && Clock.RealTime - lastWrite >= SecondsBetweenWrites) Save();
    }

    private static string PathIn(string folder) => Path.Combine(folder, "preferences.json");

    private static void Load()
    {
        Save();
        folder = DataFolder.Path;
        values = [];
        isChanged = false;
        var file = PathIn(folder);
        try
        {
            if (File.Exists(file)) values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [];
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("The preferences can't be read; the game starts with new ones and keeps the old file aside", exception);
            SetAside(file);
        }
    }

    private static void SetAside(string file)
    {
        try
        {
            File.Move(file, file + ".damaged", overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("The old preferences will be lost", exception);
        }
    }
}
