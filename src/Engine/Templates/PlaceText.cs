using System.Numerics;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>Reads an element's place: anchor, size, at, margin and pivot of rectangles, at, turn and scale of everything.</summary>
internal static class PlaceText
{
    /// <summary>In the order they must be applied: each counts from those before it.</summary>
    public static readonly string[] Names = ["anchor", "pivot", "size", "margin", "at", "turn", "scale"];

    public static void Set(Transform place, string name, string text)
    {
        switch (name)
        {
            case "turn":
                place.LocalAngles = new(text.Contains(',') ? ValueText.Numbers(text, 3) : [0, 0, ValueText.Numbers(text, 1)[0]]);
                return;
            case "scale":
                place.LocalScale = text.Split(',').Length == 2
                    ? new(new Vector2(ValueText.Numbers(text, 2)), 1)
                    : new(ValueText.Numbers(text, 3));
                return;
            case "at" when place is not RectTransform:
                place.LocalPosition = new(ValueText.Numbers(text, 3));
                return;
        }
        if (place is not RectTransform rect) throw new FormatException($"\"{name}\" is for rectangles on a canvas");
        switch (name)
        {
            case "anchor": SetAnchor(rect, text); break;
            case "pivot": rect.Pivot = new(ValueText.Numbers(text, 2)); break;
            case "size": SetSize(rect, new(ValueText.Numbers(text, 2))); break;
            case "margin": SetMargin(rect, text); break;
            case "at": SetAt(rect, new(ValueText.Numbers(text, 2))); break;
        }
    }

    // "top", "bottom left", "fill", "fill top", "fill center": the side the rectangle hangs on is also where its pivot goes.
    private static void SetAnchor(RectTransform rect, string text)
    {
        var (min, max) = (new Vector2(0.5f), new Vector2(0.5f));
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var fill = words.Contains("fill");
        var fillsBoth = fill && words.Length == 1;
        if (fillsBoth || fill && !words.Contains("left") && !words.Contains("right") && !words.Contains("center")) (min.X, max.X) = (0, 1);
        if (fillsBoth || fill && !words.Contains("top") && !words.Contains("bottom") && !words.Contains("middle")) (min.Y, max.Y) = (0, 1);
        foreach (var word in words)
            switch (word)
            {
                case "left": min.X = max.X = 0; break;
                case "right": min.X = max.X = 1; break;
                case "bottom": min.Y = max.Y = 0; break;
                case "top": min.Y = max.Y = 1; break;
                case "center" or "middle" or "fill": break;
                default: throw new FormatException($"expected left, right, top, bottom, middle or fill, found \"{word}\"");
            }
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (min, max, (min + max) / 2);
        rect.SizeOffset = new(min.X == max.X ? rect.SizeOffset.X : 0, min.Y == max.Y ? rect.SizeOffset.Y : 0);
    }

    // Along a stretched axis the margins have said where it lies, unless this says more.
    private static void SetAt(RectTransform rect, Vector2 at) => rect.AnchoredPosition = new(
        at.X == 0 && rect.AnchorMin.X != rect.AnchorMax.X ? rect.AnchoredPosition.X : at.X,
        at.Y == 0 && rect.AnchorMin.Y != rect.AnchorMax.Y ? rect.AnchoredPosition.Y : at.Y);

    // Along a stretched axis the anchors and margins say how long it is.
    private static void SetSize(RectTransform rect, Vector2 size) => rect.SizeOffset = new(
        rect.AnchorMin.X == rect.AnchorMax.X ? size.X : rect.SizeOffset.X,
        rect.AnchorMin.Y == rect.AnchorMax.Y ? size.Y : rect.SizeOffset.Y);

    private static void SetMargin(RectTransform rect, string text)
    {
        var words = text.Split(',');
        var m = words.Length == 2 && ValueText.Numbers(text, 2) is var both ? [both[0], both[1], both[0], both[1]] : ValueText.Numbers(text, 4);
        var (min, max) = (rect.OffsetMin, rect.OffsetMax);
        if (rect.AnchorMin.X != rect.AnchorMax.X) (min.X, max.X) = (m[0], -m[2]);
        if (rect.AnchorMin.Y != rect.AnchorMax.Y) (min.Y, max.Y) = (m[3], -m[1]);
        rect.OffsetMin = min;
        rect.OffsetMax = max;
    }
}
