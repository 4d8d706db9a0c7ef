using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using Zelk.Platform;

namespace GameFramework;

/// <summary>What was said, kept on this device: a file for each role and channel of a server.</summary>
internal static class ChatHistoryFiles
{
    private static readonly JsonSerializerOptions json = new()
    {
        IncludeFields = true, WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        // Lists of the protocol's records can only be added to.
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        Converters = { new RowConverter() },
    };

    /// <returns>Nothing when there is no file, or none that can be read: the server still has the latest.</returns>
    public static List<ChatMessageGameData> Read(ChatChannelGameData channel)
    {
        var file = FileOf(channel);
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<List<ChatMessageGameData>>(DataFolder.Patiently(() => File.ReadAllBytes(file)), json) ?? [] : [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException or NotSupportedException)
        {
            Debug.LogError($"The chat in {file} can't be read: {exception.Message}");
            return [];
        }
    }

    public static void Write(ChatChannelGameData channel)
    {
        try
        {
            DataFolder.WriteSafely(FileOf(channel), JsonSerializer.SerializeToUtf8Bytes(channel.messageList, json));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"The chat can't be kept: {exception.Message}");
        }
    }

    private static string FileOf(ChatChannelGameData channel) => DataFolder.File(
        "Chat", $"{UserInfoModel.RoleID}", $"{UserInfoModel.BornMs}", $"{(int)channel.type}_{channel.id}.dat");

    /// <summary>A row of the table is written with what it says, and read by its id.</summary>
    private sealed class RowConverter : JsonConverter<GiftBoxTableData>
    {
        public override GiftBoxTableData? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            using var row = JsonDocument.ParseValue(ref reader);
            return row.RootElement.TryGetProperty("ID", out var id) && id.TryGetInt32(out var number) ? TableDataSystem.GetSingleGiftBoxTableData(number) : null;
        }

        public override void Write(Utf8JsonWriter writer, GiftBoxTableData row, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, new
        {
            row.ID, row.Source, Reward = new { row.Reward.id, row.Reward.value }, row.OpenCount, row.ShareRewardDiamond,
        });
    }
}
