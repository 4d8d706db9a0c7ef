using System.Numerics;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Texts;

public enum TextAlign { Left, Center, Right }

public enum TextVerticalAlign { Top, Middle, Bottom }

public enum TextOverflow
{
    /// <summary>Text goes on beyond the rectangle.</summary>
    Spill,

    /// <summary>What does not fit gives way to "…".</summary>
    Ellipsis,

    /// <summary>The text gets smaller until it fits, down to the smallest size allowed.</summary>
    Shrink,
}

/// <summary>Shows text. Measures are right as soon as it is written, whether or not it is shown.</summary>
public partial class Label : Graphic, ILayoutSized
{
    private static readonly TextLayout Layout = new();

    private string text = "";

    [Authored]
    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value) return;
            text = value;
            MarkText();
        }
    }

    /// <summary>A family of content/fonts/fonts.txt.</summary>
    [Authored] public string Font { get; set { field = value; MarkText(); } } = "Text";

    [Authored] public float FontSize { get; set { if (field == value) return; field = value; MarkText(); } } = 28;

    [Authored] public TextAlign Align { get; set { field = value; MarkStale(); } } = TextAlign.Center;

    [Authored] public TextVerticalAlign VerticalAlign { get; set { field = value; MarkStale(); } } = TextVerticalAlign.Middle;

    /// <summary>Breaks lines at the rectangle's width.</summary>
    [Authored] public bool Wrap { get; set { field = value; MarkText(); } }

    [Authored] public TextOverflow Overflow { get; set { field = value; MarkText(); } }

    [Authored] public float SmallestSize { get; set { field = value; MarkText(); } } = 14;

    [Authored] public float LineSpacing { get; set { field = value; MarkText(); } } = 1;

    [Authored] public float LetterSpacing { get; set { field = value; MarkText(); } }

    [Authored] public Markup Markup { get; set { field = value; MarkText(); } } = Markup.Full;

    /// <summary>Characters shown from the start, for texts that appear bit by bit; -1 shows all.</summary>
    [Authored] public int VisibleCharacters { get; set { if (field == value) return; field = value; MarkStale(); } } = -1;

    [Authored] public Color OutlineColor { get; set { field = value; MarkStale(); } } = new(0.13f, 0.09f, 0.25f);

    /// <summary>In design units; 0 draws none.</summary>
    [Authored] public float OutlineWidth { get; set { field = value; MarkStale(); } }

    [Authored] public Color ShadowColor { get; set { field = value; MarkStale(); } } = new(0.08f, 0.05f, 0.18f, 0.6f);

    /// <summary>Right and down, in design units; 0 draws none.</summary>
    [Authored] public Vector2 ShadowOffset { get; set { field = value; MarkStale(); } }

    /// <summary>Colours every letter from corner to corner instead of evenly; mark-up colours stay even.</summary>
    [Authored] public bool UseCornerColors { get; set { field = value; MarkStale(); } }

    [Authored] public Color TopLeftColor { get; set { field = value; MarkStale(); } } = Color.White;

    [Authored] public Color TopRightColor { get; set { field = value; MarkStale(); } } = Color.White;

    [Authored] public Color BottomLeftColor { get; set { field = value; MarkStale(); } } = Color.White;

    [Authored] public Color BottomRightColor { get; set { field = value; MarkStale(); } } = Color.White;

    /// <summary>Characters and pictures without mark-up.</summary>
    public int CharacterCount
    {
        get
        {
            Parse(FontSize);
            return Layout.Source.Count;
        }
    }

    /// <summary>The width of the text without breaking its lines.</summary>
    public float PreferredWidth => Measure(float.PositiveInfinity).X;

    /// <summary>The height at the present width when the text wraps.</summary>
    public float PreferredHeight => Measure(Wrap ? Rect.Width : float.PositiveInfinity).Y;

    public float PreferredHeightAt(float width) => Measure(width).Y;

    public LayoutSize GetLayoutSize(bool isVertical) => new(0, isVertical ? PreferredHeight : PreferredWidth);

    /// <summary>Where the pen stands before a character, in the label's own space; for the cursor of text fields.</summary>
    public Vector2 PlaceOf(int character)
    {
        var size = Arrange();
        var items = Layout.Items;
        var line = character < items.Length ? items[character].Line : Layout.Lines.Length - 1;
        var x = character < items.Length ? items[character].X : items.Length > 0 && items[^1].Line == line ? items[^1].X + items[^1].Advance : 0;
        return new(LeftOf(Layout.Lines[line]) + x, MiddleOf(line, size));
    }

    private protected override bool SnapsToPixels => true;

    private Vector2 Measure(float width)
    {
        Parse(FontSize);
        Layout.Break(width, LineSpacing, LetterSpacing, FontSize);
        // A hair more, so that a rectangle of this size never breaks its own text.
        return Layout.Size + new Vector2(Layout.Size.X > 0 ? 0.5f : 0, 0);
    }

    private void Parse(float size) =>
        RichText.Parse(text, Markup, FontFamily.Find(Font), FontFamily.Find("Title"), size, Layout.Source);

    /// <summary>Breaks the text as it is shown in the rectangle; returns the size all letters were given as a share of their own.</summary>
    private Vector2 Arrange()
    {
        var room = Rect.Size;
        var width = Wrap ? room.X : float.PositiveInfinity;
        Parse(FontSize);
        Layout.Break(width, LineSpacing, LetterSpacing, FontSize);
        if (Overflow == TextOverflow.Shrink && !Fits(room)) Shrink(room, width);
        if (Overflow == TextOverflow.Ellipsis && !Fits(room)) Shorten(room);
        return Layout.Size;
    }

    private static bool Fits(Vector2 room) => Layout.Size.X <= room.X + 0.5f && Layout.Size.Y <= room.Y + 0.5f;

    private void Shrink(Vector2 room, float width)
    {
        var size = FontSize;
        while (size > SmallestSize && !Fits(room))
        {
            size = Math.Max(SmallestSize, size * 0.92f);
            Parse(size);
            Layout.Break(width, LineSpacing, LetterSpacing, size);
        }
    }

    private void Shorten(Vector2 room)
    {
        var items = Layout.Source;
        var width = Wrap ? room.X : float.PositiveInfinity;
        var face = FontFamily.Find(Font).FaceOf('…', out var glyph);
        var dots = new TextItem { Character = '…', Font = face.Font, Glyph = glyph, Size = FontSize * face.Scale, TextSize = FontSize };
        dots.Advance = face.Font.AdvanceOf(glyph) * dots.Size;
        while (items.Count > 1 && !Fits(room))
        {
            if (items[^1].Character == '…') items.RemoveAt(items.Count - 1);
            items[^1] = dots;
            Layout.Break(width, LineSpacing, LetterSpacing, FontSize);
        }
    }

    private float LeftOf(TextLayout.Line line)
    {
        var rect = Rect.Rect;
        return Align switch
        {
            TextAlign.Left => rect.Min.X,
            TextAlign.Right => rect.Max.X - line.Width,
            _ => rect.Center.X - line.Width / 2,
        };
    }

    /// <summary>The height of the middle of a line.</summary>
    private float MiddleOf(int line, Vector2 size)
    {
        var rect = Rect.Rect;
        var top = VerticalAlign switch
        {
            TextVerticalAlign.Top => rect.Max.Y,
            TextVerticalAlign.Bottom => rect.Min.Y + size.Y,
            _ => rect.Center.Y + size.Y / 2,
        };
        for (var i = 0; i < line; i++)
            top -= Layout.Lines[i].Height;
        return top - Layout.Lines[line].Height / 2;
    }

    private void MarkText()
    {
        MarkStale();
        LayoutSolver.Mark(SceneObject?.Transform as RectTransform);
    }
}
