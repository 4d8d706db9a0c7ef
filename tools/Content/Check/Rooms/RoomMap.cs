using System.Globalization;
using System.Xml.Linq;

namespace Zelk.Content.Checks;

/// <summary>A room's map: what stands on each cell, row by row from the door, wave by wave.</summary>
/// <param name="Size">S, M or L, as the name says.</param>
/// <param name="Scenery">Which of the stage's sets of landmarks stands in it; empty for none.</param>
public sealed record RoomMap(string Name, char Size, int Width, int Height, string Scenery, int Waves, IReadOnlyList<int[]> Layers)
{
    private static readonly char[] separators = ['\r', '\n', ' ', ','];

    public bool IsBossRoom => Name.Contains("Boss_");

    /// <summary>The files of all rooms, or those of one name.</summary>
    public static string[] FilesIn(string root, string name = "*") =>
        Path.Combine(root, "maps", "rooms") is var folder && Directory.Exists(folder) ? Directory.GetFiles(folder, name + ".xml", SearchOption.AllDirectories) : [];

    /// <exception cref="FormatException">The file is no map.</exception>
    public static RoomMap Read(string path)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        var map = XDocument.Load(path).Root!;
        return new(name, name.Split('_') is [.., { Length: 1 } size, _, _] ? size[0] : 'S', Number("width"), Number("height"),
            (string?)map.Attribute("obstacle") ?? "", Number("waveCount"), [.. map.Elements("layer").Select(static layer => CellsOf(layer.Value))]);

        int Number(string attribute) => (int?)map.Attribute(attribute) ?? 0;
    }

    /// <returns>What stands on a cell in any of the waves; those who come later count as well.</returns>
    public IEnumerable<int> At(int x, int y) => Layers.Select(layer => layer[y * Width + x]).Where(static id => id > 0);

    /// <summary>All cells with something on them.</summary>
    public IEnumerable<(int X, int Y, int Id)> Cells =>
        Layers.SelectMany(layer => layer.Select((id, place) => (place % Width, place / Width, id)).Where(static cell => cell.id > 0));

    private static int[] CellsOf(string text) =>
        [.. text.Split(separators, StringSplitOptions.RemoveEmptyEntries).Select(static id => int.Parse(id, CultureInfo.InvariantCulture))];
}
