/*
 * Holds a room's tiles twice, as one integer grid per layer and as the XML document they came
 * from. Parsing checks the root, sizes and wave count, turns each layer's text into a grid, then
 * adds empty layers until the waves are covered. The setters write their attribute at once, but
 * edits to a grid reach the document only through Save, so call that before writing the document
 * out. Grids and layer elements are matched by position, so both must be added and removed
 * together.
 */
using System.Globalization;
using System.Text;
using System.Xml;

namespace GameFramework;

/// <summary>A room's map: what stands on each cell, wave by wave. Its document changes with it, so that it can be written again.</summary>
public sealed class RoomMapData
{
    private const int MostCells = 64;
    private const int MostWaves = 64;

    /// <summary>
    /// TextOf separates cells with the same characters, and ReadTiles drops the empty pieces
    /// between them, so padding, line breaks and the comma at a row's end do no harm.
    /// </summary>
    private static readonly char[] separators = ['\r', '\n', ' ', ','];
    private static readonly XmlReaderSettings safeReading = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    private readonly XmlElement map;
    private readonly List<int[,]> tileIDArrayLayers = [];

    /// <exception cref="FormatException">The document is no map.</exception>
    public RoomMapData(XmlDocument xmlDocument)
    {
        XMLDocument = xmlDocument;
        map = xmlDocument.DocumentElement is { Name: "map" } root ? root : throw new FormatException("A room's map begins with \"map\"");
        (Width, Height) = (ReadSize("width"), ReadSize("height"));
        Obstacle = map.GetAttribute("obstacle");
        (WaveCount, WaveTime) = (ReadNumber("waveCount"), ReadNumber("waveTime"));
        // Checked before AddMissingLayers, which allocates a whole grid for each wave that has no
        // layer yet.
        if (WaveCount > MostWaves) throw new FormatException($"A room has at most {MostWaves} waves");
        foreach (var layer in Layers())
            tileIDArrayLayers.Add(ReadTiles(layer.InnerText));
        AddMissingLayers();
    }

    public XmlDocument XMLDocument { get; }

    public int Width { get; }

    public int Height { get; private set; }

    /// <summary>Which of the stage's sets of scenery stands in the room; empty for none.</summary>
    public string Obstacle { get; private set; }

    public int WaveCount { get; private set; }

    /// <summary>Seconds from one wave to the next.</summary>
    public int WaveTime { get; private set; }

    /// <summary>
    /// A room without waves still has one layer, so 0 and 1 waves both give 1.
    /// </summary>
    public int LayerCount => Math.Max(WaveCount, 1);

    /// <exception cref="FormatException">The text is no map.</exception>
    public static RoomMapData Parse(string text)
    {
        // A document type declaration makes the reader throw, and like any malformed XML it
        // reaches the caller as a FormatException.
        var document = new XmlDocument { XmlResolver = null };
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), safeReading);
            document.Load(reader);
        }
        catch (XmlException exception)
        {
            throw new FormatException(exception.Message, exception);
        }
        return new(document);
    }

    /// <summary>
    /// There is no layer element here, so the constructor adds one grid of zeros; a height outside
    /// 1 to 64 throws.
    /// </summary>
    public static RoomMapData Empty(int height) => Parse($"""<map width="17" height="{height}" obstacle="" />""");

    /// <returns>The map's own grid, by row and column.</returns>
    public int[,] GetLayerTileIDArray(int index) => tileIDArrayLayers[index];

    public void SetHeight(int height)
    {
        if (height == Height) return;
        Height = height;
        Write("height", height);
        // Rows keep their place because the copy runs row by row and the width never changes. From
        // 10 rows of 17 to 12, the 170 old cells are copied and the last 34 are 0; a smaller
        // height cuts rows off the end. Each grid is replaced, so one fetched earlier with
        // GetLayerTileIDArray is no longer part of the map.
        for (var i = 0; i < tileIDArrayLayers.Count; i++)
        {
            var (old, tiles) = (tileIDArrayLayers[i], new int[height, Width]);
            Array.Copy(old, tiles, Math.Min(old.Length, tiles.Length));
            tileIDArrayLayers[i] = tiles;
        }
    }

    public void SetWaveCount(int waveCount)
    {
        // Set first, because LayerCount, which both loops below work towards, is derived from it.
        WaveCount = waveCount;
        Write("waveCount", waveCount);
        AddMissingLayers();
        while (tileIDArrayLayers.Count > LayerCount)
        {
            // The last grid and the last layer element go together, which keeps the rest paired;
            // the tiles of the dropped wave are lost.
            tileIDArrayLayers.RemoveAt(tileIDArrayLayers.Count - 1);
            map.RemoveChild(Layers().Last());
        }
    }

    public void SetWaveTime(int waveTime)
    {
        WaveTime = waveTime;
        Write("waveTime", waveTime);
    }

    public void SetObstacle(string? obstacle)
    {
        // Null and empty both remove the attribute, and a missing attribute reads back as empty.
        Obstacle = obstacle ?? "";
        if (Obstacle.Length == 0) map.RemoveAttribute("obstacle");
        else map.SetAttribute("obstacle", Obstacle);
    }

    /// <summary>Brings the document up to date with the grids.</summary>
    public void Save()
    {
        foreach (var (layer, tiles) in Layers().Zip(tileIDArrayLayers))
            layer.InnerText = TextOf(tiles);
    }

    private static int Number(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is no number");

    private List<XmlElement> Layers() => [.. map.ChildNodes.OfType<XmlElement>().Where(static child => child.Name == "layer")];

    /// <summary>
    /// A missing attribute counts as 0, which ReadSize then refuses for width and height, while one
    /// that is present but empty throws.
    /// </summary>
    private int ReadNumber(string name) => map.HasAttribute(name) ? Number(map.GetAttribute(name)) : 0;

    private int ReadSize(string name) =>
        ReadNumber(name) is >= 1 and <= MostCells and var size ? size : throw new FormatException($"A room's {name} lies between 1 and {MostCells}");

    private void Write(string name, int value) => map.SetAttribute(name, value.ToString(CultureInfo.InvariantCulture));

    private int[,] ReadTiles(string text)
    {
        var ids = text.Split(separators, StringSplitOptions.RemoveEmptyEntries);
        // Too few numbers throw, while any beyond the grid are ignored. With a width of 17, number
        // 20 lands in row 1, column 3.
        if (ids.Length < Width * Height) throw new FormatException($"A layer has {ids.Length} of {Width * Height} cells");
        var tiles = new int[Height, Width];
        for (var i = 0; i < tiles.Length; i++)
            tiles[i / Width, i % Width] = Number(ids[i]);
        return tiles;
    }

    private void AddMissingLayers()
    {
        while (tileIDArrayLayers.Count < LayerCount)
        {
            tileIDArrayLayers.Add(new int[Height, Width]);
            var layer = XMLDocument.CreateElement("layer");
            // The grid was added just before, so ids count from 1. The element has no text until
            // Save fills it.
            layer.SetAttribute("id", tileIDArrayLayers.Count.ToString(CultureInfo.InvariantCulture));
            map.AppendChild(layer);
        }
    }

    // Empty cells are as wide as ids of four digits, so that a person can read the map.
    private string TextOf(int[,] tiles)
    {
        var text = new StringBuilder("\r\n");
        for (var y = 0; y < Height; y++)
        {
            text.Append(' ', 8);
            for (var x = 0; x < Width; x++)
            {
                // The cells 1, 0, 12 become "1,   0,12"; the first cell of a row is never padded.
                if (x > 0) text.Append(',');
                if (x > 0 && tiles[y, x] == 0) text.Append(' ', 3);
                text.Append(CultureInfo.InvariantCulture, $"{tiles[y, x]}");
            }
            text.Append(y < Height - 1 ? ",\r\n" : "\r\n    ");
        }
        return text.ToString();
    }
}
