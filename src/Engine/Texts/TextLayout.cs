using System.Numerics;
using System.Runtime.InteropServices;

namespace Zelk.Texts;

/// <summary>Breaks items into lines. One instance serves all labels, one after another; nothing is kept for any of them.</summary>
internal sealed class TextLayout
{
    /// <summary>From one line to the next, as a share of the text's size.</summary>
    public const float LinePitch = 1.2f;

    /// <summary>How far the middle of letters and signs lies above the baseline, as a share of the text's size.</summary>
    public const float MiddleAboveBaseline = 0.37f;

    // Signs that don't begin a line.
    private const string Closing = "，。、；：？！）》」』】”’…—,.;:?!)]}%°·";

    // Signs that don't end one.
    private const string Opening = "（《「『【“‘([{$¥";

    private readonly List<TextItem> items = [];
    private readonly List<Line> lines = [];

    /// <param name="First">Its first item.</param>
    /// <param name="End">The one behind its last.</param>
    /// <param name="Width">Without the blanks at its end.</param>
    /// <param name="Height">From this line's top to the next one's.</param>
    public readonly record struct Line(int First, int End, float Width, float Height);

    public List<TextItem> Source => items;

    public Span<TextItem> Items => CollectionsMarshal.AsSpan(items);

    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);

    public Vector2 Size { get; private set; }

    /// <param name="width">Where lines break; infinite keeps them whole.</param>
    /// <param name="lineSpacing">Multiplies the distance of lines.</param>
    /// <param name="letterSpacing">Added behind each letter, in design units.</param>
    /// <param name="emptyHeight">The size of a line without letters.</param>
    public void Break(float width, float lineSpacing, float letterSpacing, float emptyHeight)
    {
        lines.Clear();
        var (first, pen, lastBreak, widthAtBreak) = (0, 0f, -1, 0f);
        var span = Items;
        for (var i = 0; i < span.Length; i++)
        {
            ref var item = ref span[i];
            if (item.IsLineEnd)
            {
                End(first, i, i + 1);
                (first, pen, lastBreak) = (i + 1, 0, -1);
                continue;
            }
            if (i > first && CanBreakBefore(span, i)) (lastBreak, widthAtBreak) = (i, pen);
            var advance = item.Advance + letterSpacing;
            if (pen + advance > width + 0.01f && !item.IsBlank && i > first)
            {
                var next = lastBreak > first ? lastBreak : i;
                End(first, next, next);
                pen -= lastBreak > first ? widthAtBreak : pen;
                (first, lastBreak) = (next, -1);
            }
            item.X = pen;
            pen += advance;
        }
        End(first, span.Length, span.Length);
        var (widest, height) = (0f, 0f);
        foreach (var line in lines)
        {
            widest = Math.Max(widest, line.Width);
            height += line.Height;
        }
        Size = new(widest, height);

        void End(int from, int to, int next)
        {
            var items = Items;
            var (lineWidth, size) = (0f, 0f);
            var shift = from < items.Length ? items[from].X : 0;
            for (var i = from; i < to; i++)
            {
                items[i].X -= shift;
                items[i].Line = lines.Count;
                size = Math.Max(size, items[i].TextSize);
                if (!items[i].IsBlank) lineWidth = items[i].X + items[i].Advance;
            }
            lines.Add(new(from, next, lineWidth, (size > 0 ? size : emptyHeight) * LinePitch * lineSpacing));
        }
    }

    private static bool CanBreakBefore(Span<TextItem> items, int index)
    {
        var (before, at) = (items[index - 1], items[index]);
        if (before.IsBlank) return !at.IsBlank;
        if (at.IsBlank || Closing.Contains((char)at.Character) || Opening.Contains((char)before.Character)) return false;
        return IsWide(at.Character) || IsWide(before.Character) || before.Character == '-';
    }

    // Chinese signs, and pictures, stand for themselves: lines may break between any two.
    private static bool IsWide(int character) => character >= 0x2E80;
}
