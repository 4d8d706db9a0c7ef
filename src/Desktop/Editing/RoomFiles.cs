using System.Globalization;
using System.Text;
using System.Xml;
using GameFramework;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Platform;

namespace Zelk.Desktop.Editing;

/// <summary>The maps of all rooms, as files: a folder for each difficulty, and in it one for each stage.</summary>
internal static class RoomFiles
{
    // Battles name it themselves; it belongs to no stage's rooms.
    private const string FirstRoom = "firstroom";

    private static readonly string[] Folders = ["MainStage", "HardStage", "AbyssStage"];

    private static readonly XmlWriterSettings Format = new()
    {
        Indent = true, IndentChars = "    ", NewLineChars = "\r\n", NewLineHandling = NewLineHandling.Replace,
        Encoding = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false),
    };

    static RoomFiles() => Statics.Register(typeof(RoomFiles), static () => Folder = "");

    /// <summary>Where the game's own rooms lie, unless it was set to another place.</summary>
    public static string Folder
    {
        get => field.Length > 0 ? field : Path.Combine(BuiltInAssets.Folder, "maps", "rooms");
        set;
    } = "";

    /// <returns>Names with the same length in the order of the alphabet, the shorter ones first: number 10 comes after 9.</returns>
    public static IEnumerable<string> List(DifficultyLevel difficulty)
    {
        var folder = Path.Combine(Folder, Folders[(int)difficulty]);
        if (!Directory.Exists(folder)) return [];
        return Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Select(static file => Path.GetFileNameWithoutExtension(file)!)
            .Where(static name => !name.Equals(FirstRoom, StringComparison.OrdinalIgnoreCase))
            .OrderBy(static name => name.Length).ThenBy(static name => name, StringComparer.InvariantCulture);
    }

    public static string PathOf(Room room) =>
        Path.Combine(Folder, Folders[(int)room.DifficultyLevel], string.Create(CultureInfo.InvariantCulture, $"Stage{room.StageID}"), room.RoomAssetName + ".xml");

    /// <exception cref="IOException">The file can't be written. The old one is still there.</exception>
    public static void Save(Room room)
    {
        room.Data.Save();
        var content = new MemoryStream();
        using (var writer = XmlWriter.Create(content, Format))
            room.Data.XMLDocument.Save(writer);
        DataFolder.WriteSafely(PathOf(room), content.ToArray());
    }
}
