using System.Text.Json;
using System.Text.Json.Serialization;
using Zelk.Assets;

namespace Kit.UI;

/// <summary>Finds templates by their kind, as the text asset "PrefabConfig" lists them.</summary>
public static class TemplateHelper
{
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true, Converters = { new JsonStringEnumConverter() } };

    private static TemplateConfig? _config;

    static TemplateHelper() => Statics.Register(typeof(TemplateHelper), static () => _config = null);

    /// <summary>Without a list there are no templates; the next look tries again.</summary>
    public static TemplateConfig config => _config ??= Load() ?? new();

    public static TemplateInfo? Get(TemplateType type) => config[type];

    private static TemplateConfig? Load()
    {
        if (AssetSystem.Load<TextAsset>("PrefabConfig") is not { } asset) return null;
        try
        {
            return JsonSerializer.Deserialize<TemplateConfig>(asset.Text, Json);
        }
        catch (JsonException exception)
        {
            Debug.LogError("PrefabConfig: " + exception.Message);
            return null;
        }
    }
}
