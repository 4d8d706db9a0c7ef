using Zelk.Assets;
using Zelk.Graphics;

namespace Zelk.Texts;

/// <summary>What texts with mark-up need from the game.</summary>
public static class RichText
{
    /// <summary>Finds the sprites among the letters by name or number; the game puts its emojis here. Null leaves the tag as text.</summary>
    public static Func<string, Sprite?> FindSprite { get; set; } = static name => AssetLookup.Get<Sprite>(name);

    /// <summary>Makes text of others harmless inside a text with mark-up: its tags are shown as they stand.</summary>
    public static string Literal(string text) => text.Replace("<", "<\u2060");
}
