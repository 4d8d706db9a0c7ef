/*
 * Splits a text into runes and inline sprites, one per call to Read, and keeps the style that the
 * open tags add up to. Start must come first, and each Read needs the same text again, because
 * only the position is kept between calls. At a '<', a style tag changes Style and reading goes
 * on, a sprite comes out as SpriteRune, and a tag that is not understood comes out as plain
 * letters. TextLayout takes over the properties after each Read, since the next one overwrites
 * them.
 */
using System.Globalization;
using Zelk.Graphics;

namespace Zelk.Texts;

/// <summary>Takes a text apart into letters and inline sprites with their styles. Its buffers serve one text after the other.</summary>
internal sealed class MarkupReader
{
    /// <summary>Stands in the text for an inline sprite.</summary>
    public const int SpriteRune = 0xFFFC;

    /// <summary>
    /// In order of opening, so that a later colour or size wins over an earlier one.
    /// </summary>
    private readonly List<OpenTag> open = [];
    private TextStyle basis;
    private Markup markup;
    private int at;

    private enum TagKind { Color, Size, Bold, Italic }

    /// <summary>The style of what was read last.</summary>
    public TextStyle Style { get; private set; }

    public int Rune { get; private set; }

    /// <summary>Set when the text has a sprite here instead of a letter.</summary>
    public Sprite? Sprite { get; private set; }

    /// <summary>Where in the source text the last thing read begins.</summary>
    public int Source { get; private set; }

    public void Start(TextStyle basis, Markup markup)
    {
        this.basis = Style = basis;
        this.markup = markup;
        open.Clear();
        at = 0;
    }

    /// <returns>False at the end of the text.</returns>
    public bool Read(ReadOnlySpan<char> text)
    {
        Sprite = null;
        while (at < text.Length)
        {
            Source = at;
            if (text[at] == '<' && markup != Markup.None && TryReadTag(text))
            {
                if (Sprite == null) continue;
                Rune = SpriteRune;
                return true;
            }
            // A lone surrogate decodes to U+FFFD with length 1, so the position still moves on.
            System.Text.Rune.DecodeFromUtf16(text[at..], out var rune, out var length);
            at += length;
            Rune = rune.Value;
            // Skipped signs include the U+2060 that RichText.Literal puts behind '<': it spoils
            // the tag's name and then vanishes here.
            if (!IsInvisible(rune.Value)) return true;
        }
        return false;
    }

    // Joiners, direction marks and variation selectors have no shape of their own.
    private static bool IsInvisible(int rune) =>
        rune is '\r' or >= 0x200B and <= 0x200F or >= 0x202A and <= 0x202E or >= 0x2060 and <= 0x2064 or >= 0xFE00 and <= 0xFE0F or 0xFEFF;

    private bool TryReadTag(ReadOnlySpan<char> text)
    {
        // Without a '>' this is 0, and "<>" gives 2; the shortest tag, "<b>", gives 3, so the tag
        // below has at least one character.
        var length = text[at..].IndexOf('>') + 1;
        if (length < 3) return false;
        var tag = text.Slice(at + 1, length - 2);
        var rest = text[(at + length)..];
        var isRead = markup == Markup.EmojiOnly ? TryReadEmoji(tag) : tag[0] == '/' ? TryClose(tag[1..]) : TryReadSprite(tag) || TryOpen(tag, rest);
        if (isRead) at += length;
        return isRead;
    }

    private bool TryReadEmoji(ReadOnlySpan<char> tag)
    {
        if (!tag.StartsWith("sprite=") || tag[7..].IsEmpty || tag[7..].ContainsAnyExceptInRange('0', '9')) return false;
        Sprite = RichText.FindSprite(tag[7..].ToString());
        return Sprite != null;
    }

    private bool TryReadSprite(ReadOnlySpan<char> tag)
    {
        if (!tag.StartsWith("sprite")) return false;
        var value = tag[6..].Trim();
        if (value.StartsWith("name")) value = value[4..].TrimStart();
        if (!value.StartsWith('=')) return false;
        Sprite = RichText.FindSprite(value[1..].Trim().Trim('"').ToString());
        return Sprite != null;
    }

    private bool TryOpen(ReadOnlySpan<char> tag, ReadOnlySpan<char> rest)
    {
        var equals = tag.IndexOf('=');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim().Trim('"');
        // A style tag that is not closed later stays visible as text.
        if (KindOf(name) is not { } kind || !IsClosedIn(rest, name)) return false;
        var entry = new OpenTag(kind);
        switch (kind)
        {
            case TagKind.Color:
                if (!ColorNames.TryParse(value, out var color)) return false;
                entry = entry with { Color = color.Packed };
                break;
            case TagKind.Size:
                var isShare = value.EndsWith('%');
                if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var size)) return false;
                // A percentage counts from the base size, not the enclosing tag: with a base of
                // 28, 50% gives 14 even inside size=40.
                entry = entry with { Size = Math.Clamp(isShare ? size / 100 * basis.Size : size, 1, 1000) };
                break;
            default:
                if (equals >= 0) return false;
                break;
        }
        open.Add(entry);
        Apply();
        return true;
    }

    private bool TryClose(ReadOnlySpan<char> name)
    {
        if (KindOf(name) is not { } kind) return false;
        // Closes the innermost tag of its kind even if others were opened after it: in
        // "<b><i>x</b>y</i>", y stays italic.
        for (var i = open.Count - 1; i >= 0; i--)
        {
            if (open[i].Kind != kind) continue;
            open.RemoveAt(i);
            Apply();
            return true;
        }
        return false;
    }

    /// <summary>
    /// Rebuilds the style from the base, so that closing an inner size of 40 brings back an outer
    /// 20.
    /// </summary>
    private void Apply()
    {
        var style = basis;
        foreach (var tag in open)
        {
            style = tag.Kind switch
            {
                TagKind.Color => style with { Color = tag.Color },
                TagKind.Size => style with { Size = tag.Size },
                TagKind.Bold => style with { IsBold = true },
                _ => style with { IsItalic = true },
            };
        }
        Style = style;
    }

    private static TagKind? KindOf(ReadOnlySpan<char> name) => name switch
    {
        "color" => TagKind.Color,
        "size" => TagKind.Size,
        "b" => TagKind.Bold,
        "i" => TagKind.Italic,
        _ => null,
    };

    /// <summary>
    /// Finds a closing tag spelled exactly like the name, anywhere later, even if it belongs to
    /// another opening tag.
    /// </summary>
    private static bool IsClosedIn(ReadOnlySpan<char> rest, ReadOnlySpan<char> name)
    {
        while (rest.IndexOf("</") is var start and >= 0)
        {
            rest = rest[(start + 2)..];
            if (rest.Length > name.Length && rest[name.Length] == '>' && rest.StartsWith(name)) return true;
        }
        return false;
    }

    private readonly record struct OpenTag(TagKind Kind, uint Color = 0, float Size = 0);
}
