/*
 * Reads the package's settings from a JSON text asset and derives from the package type which
 * developer tools are on. Config loads the data at first use and keeps it, so the questions about
 * the type can be asked before Initialize. Initialize reads the text again, logs it and sets the
 * switches, which start as false. The reset registered with Statics drops the data but leaves the
 * switches as they are.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Zelk.Assets;

namespace GameFramework;

public enum PackageType
{
    None = 0,
    Develop = 1,
    Internal = 2,
    Publish = 3,
    External = 4,
}

/// <summary>What the build wrote down about itself.</summary>
public sealed class BuildConfigData
{
    public string buildTimestamp = "";
    public PackageType packageType;
    public string[] serverIPList = [];
    public string[] serverIPListForPelvix = [];
}

/// <summary>The kind of package this is, and which tools for developers come with it.</summary>
public static class BuildConfig
{
    private const string ConfigFileAssetPath = "Assets/Resources/BuildConfig.json";

    /// <summary>
    /// The serializer skips public fields unless told to include them, and the data class has
    /// nothing else. The converter accepts a type by name, such as "Publish", as well as by number.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        Converters = { new JsonStringEnumConverter() },
    };

    private static BuildConfigData? data;

    static BuildConfig() => Statics.Register(typeof(BuildConfig), static () => data = null);

    public static BuildConfigData Config => data ??= JsonSerializer.Deserialize<BuildConfigData>(ReadFile(), Json)!;

    public static bool LogToFileEnable { get; set; }

    public static bool LogViewerEnable { get; set; }

    public static bool DebugUIEnable { get; set; }

    public static bool DebugLoginEnable { get; set; }

    public static bool SwitchServerEnable { get; set; }

    public static bool IsDevelop => Config.packageType == PackageType.Develop;

    public static bool IsInternal => Config.packageType == PackageType.Internal;

    public static bool IsPublish => Config.packageType == PackageType.Publish;

    public static bool IsExternal => Config.packageType == PackageType.External;

    /// <summary>
    /// None counts as a test package too, since only Publish is left out.
    /// </summary>
    public static bool IsTest => !IsPublish;

    public static void Initialize()
    {
        var text = ReadFile();
        data = JsonSerializer.Deserialize<BuildConfigData>(text, Json);
        Debug.Log("读取本地游戏配置：" + text);
        // None, or a number outside the enum, leaves the switches untouched. Develop gets
        // everything but the file, Internal also lacks the server switch, External keeps the log
        // viewer and the debug login, and Publish has the file alone.
        if (Config.packageType is < PackageType.Develop or > PackageType.External) return;
        LogToFileEnable = IsPublish;
        LogViewerEnable = !IsPublish;
        DebugUIEnable = IsDevelop || IsInternal;
        DebugLoginEnable = !IsPublish;
        SwitchServerEnable = IsDevelop;
    }

    private static string ReadFile()
    {
        // Cuts the path down to "BuildConfig", so the asset asked for is "texts/BuildConfig".
        var name = Path.GetFileNameWithoutExtension(ConfigFileAssetPath);
        return BuiltInAssets.Load<TextAsset>("texts/" + name)?.Text
            ?? throw new FileNotFoundException($"The text asset \"{name}\" is missing: this package is damaged.");
    }
}
