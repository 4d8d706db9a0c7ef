using System.Globalization;
using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Assets;

/// <summary>Many sprites on one or more pictures, its pages, found by their exact names.</summary>
public sealed class SpriteAtlas
{
    private readonly Dictionary<string, Sprite> sprites = [];

    private SpriteAtlas(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyDictionary<string, Sprite> Sprites => sprites;

    public Sprite? Find(string name) => sprites.GetValueOrDefault(name);

    /// <summary>Reads NAME.atlas and the further pages NAME.PAGE.atlas.</summary>
    internal static SpriteAtlas Read(AssetPlace place)
    {
        var atlas = new SpriteAtlas(place.Name);
        foreach (var page in place.Parts)
            atlas.Add(page);
        return atlas;
    }

    /// <summary>The names of the sprites on a page, without a look at its picture.</summary>
    internal static IEnumerable<string> NamesOn(AssetPlace page) =>
        from line in page.Text.Split('\n')
        let name = line.Split(' ', 2)[0].Trim()
        where name.Length > 0 && name != "density"
        select name;

    /// <summary>A page is "density D", then a line "name x y width height [left top right bottom]" for each sprite on the PNG beside it.</summary>
    private void Add(AssetPlace page)
    {
        var picture = Path.ChangeExtension(page.Path, ".png");
        var texture = TextureFile.Read(page with { Path = picture, Name = Path.GetFileNameWithoutExtension(picture) });
        var density = 1f;
        var line = 0;
        foreach (var text in page.Text.Split('\n'))
        {
            line++;
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0) continue;
            var numbers = words[1..].Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
            if (words[0] == "density")
                density = numbers[0];
            else if (numbers.Length is 4 or 8)
            {
                var sprite = new Sprite(words[0], texture, new Rect(numbers[0], numbers[1], numbers[2], numbers[3]), density,
                    numbers.Length == 8 ? new Vector4(numbers[4], numbers[5], numbers[6], numbers[7]) : default);
                if (!sprites.TryAdd(sprite.Name, sprite))
                    throw new InvalidDataException($"{page.Path}({line}): the sprite {sprite.Name} is on {sprites[sprite.Name].Texture.Name} already");
            }
            else
                throw new InvalidDataException($"{page.Path}({line}): a sprite has 4 or 8 numbers");
        }
    }
}
