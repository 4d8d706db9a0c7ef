using System.Globalization;
using System.Text;
using Zelk.Assets;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Texts;

public enum Markup
{
    /// <summary>Everything is shown as it stands.</summary>
    None,

    /// <summary>Only <c>&lt;sprite=N&gt;</c> counts, for what other players wrote.</summary>
    EmojiOnly,

    /// <summary>Colours, sizes, bold, italic and pictures.</summary>
    Full,
}

/// <summary>Cuts a text with mark-up into items. Tags that say nothing the label knows are shown as text.</summary>
public static class RichText
{
    private static readonly Stack<uint?> Colors = new();
    private static readonly Stack<float> Sizes = new();

    private static readonly Dictionary<string, uint> ColorNames = new()
    {
        ["white"] = 0xFFFFFFFF, ["black"] = 0xFF000000, ["red"] = 0xFF4040F0, ["green"] = 0xFF50C850, ["blue"] = 0xFFF09040,
        ["yellow"] = 0xFF40D8FF, ["orange"] = 0xFF3090FF, ["purple"] = 0xFFE060B0, ["grey"] = 0xFF909090, ["gray"] = 0xFF909090,
    };

    /// <summary>Finds inline pictures by name or number; the game puts its emojis here.</summary>
    public static Func<string, Sprite?> FindSprite { get; set; } = static name => AssetLookup.Get<Sprite>(name);

    internal static void Parse(ReadOnlySpan<char> text, Markup markup, FontFamily family, FontFamily boldFamily, float size, List<TextItem> into)
    {
        into.Clear();
        Colors.Clear();
        Sizes.Clear();
        var (bold, italic) = (0, 0);
        while (!text.IsEmpty)
        {
            if (text[0] == '<' && markup != Markup.None && text.IndexOf('>') is > 0 and var end)
            {
                if (Apply(text[1..end], markup, ref bold, ref italic, size, into))
                {
                    text = text[(end + 1)..];
                    continue;
                }
            }
            Rune.DecodeFromUtf16(text, out var character, out var length);
            text = text[length..];
            if (character.Value == '\r') continue;
            AddCharacter(character.Value, bold > 0 ? boldFamily : family, Sizes.TryPeek(out var own) ? own : size, italic > 0, into);
        }
    }

    private static void AddCharacter(int character, FontFamily family, float size, bool isItalic, List<TextItem> into)
    {
        var item = new TextItem { Character = character, TextSize = size, IsItalic = isItalic, Color = Colors.TryPeek(out var color) ? color : null };
        if (character != '\n')
        {
            var face = family.FaceOf(character == '\t' ? ' ' : character, out item.Glyph);
            item.Font = face.Font;
            item.Size = size * face.Scale;
            item.Advance = face.Font.AdvanceOf(item.Glyph) * item.Size;
            if (into.Count > 0 && into[^1].Font == face.Font && into[^1].Size == item.Size)
                System.Runtime.InteropServices.CollectionsMarshal.AsSpan(into)[^1].Advance += face.Font.KerningOf(into[^1].Glyph, item.Glyph) * item.Size;
        }
        into.Add(item);
    }

    private static bool Apply(ReadOnlySpan<char> tag, Markup markup, ref int bold, ref int italic, float baseSize, List<TextItem> into)
    {
        if (tag.StartsWith("sprite")) return AddSprite(tag[6..], markup, baseSize, into);
        if (markup != Markup.Full) return false;
        switch (tag)
        {
            case "b": bold++; return true;
            case "/b": bold = Math.Max(0, bold - 1); return true;
            case "i": italic++; return true;
            case "/i": italic = Math.Max(0, italic - 1); return true;
            case "/color": return Colors.TryPop(out _);
            case "/size": return Sizes.TryPop(out _);
        }
        if (tag.StartsWith("color=")) return PushColor(tag[6..].Trim('"'));
        return tag.StartsWith("size=") && PushSize(tag[5..].Trim('"'), baseSize);
    }

    private static bool PushColor(ReadOnlySpan<char> value)
    {
        if (value.Length > 0 && value[0] == '#' && Color.TryParse(value, out var color)) Colors.Push(color.Packed);
        else if (ColorNames.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out var named)) Colors.Push(named);
        else return false;
        return true;
    }

    private static bool PushSize(ReadOnlySpan<char> value, float baseSize)
    {
        var isShare = value.EndsWith("%");
        if (!float.TryParse(isShare ? value[..^1] : value, CultureInfo.InvariantCulture, out var size) || size <= 0) return false;
        Sizes.Push(isShare ? baseSize * size / 100 : size);
        return true;
    }

    private static bool AddSprite(ReadOnlySpan<char> rest, Markup markup, float baseSize, List<TextItem> into)
    {
        rest = rest.Trim();
        var isNumber = rest.Length > 1 && rest[0] == '=' && int.TryParse(rest[1..].Trim('"'), out _);
        if (!isNumber && markup != Markup.Full) return false;
        var equals = rest.IndexOf('=');
        if (equals < 0 || FindSprite(rest[(equals + 1)..].Trim('"').ToString()) is not { } sprite) return false;
        var size = Sizes.TryPeek(out var own) ? own : baseSize;
        into.Add(new() { Character = 0xFFFC, Sprite = sprite, TextSize = size, Size = size, Advance = size * 1.15f * sprite.Size.X / Math.Max(1, sprite.Size.Y) });
        return true;
    }
}
