using System.Globalization;
using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Assets;

/// <summary>Many sprites on one texture, found by their exact names.</summary>
public sealed class SpriteAtlas
{
    private readonly Dictionary<string, Sprite> sprites = [];

    private SpriteAtlas(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyDictionary<string, Sprite> Sprites => sprites;

    public Sprite? Find(string name) => sprites.GetValueOrDefault(name);

    /// <summary>Reads NAME.atlas: "density D", then a line "name x y width height [left top right bottom]" for each sprite on NAME.png.</summary>
    internal static SpriteAtlas Read(AssetPlace place)
    {
        var atlas = new SpriteAtlas(place.Name);
        var texture = TextureFile.Read(place with { Path = Path.ChangeExtension(place.Path, ".png") });
        var density = 1f;
        var line = 0;
        foreach (var text in place.Text.Split('\n'))
        {
            line++;
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0) continue;
            var numbers = words[1..].Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
            if (words[0] == "density")
                density = numbers[0];
            else if (numbers.Length is 4 or 8)
                atlas.sprites[words[0]] = new Sprite(words[0], texture, new Rect(numbers[0], numbers[1], numbers[2], numbers[3]), density,
                    numbers.Length == 8 ? new Vector4(numbers[4], numbers[5], numbers[6], numbers[7]) : default);
            else
                throw new InvalidDataException($"{place.Path}({line}): a sprite has 4 or 8 numbers");
        }
        return atlas;
    }
}
