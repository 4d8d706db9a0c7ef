using System.Numerics;
using System.Runtime.CompilerServices;
using Zelk.Canvases;
using Zelk.Glyphs;
using Zelk.Graphics;
using Zelk.Layouts;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Texts;

/// <summary>A text on a canvas. It measures right after writing, also while it is hidden.</summary>
public class Label : Graphic, ILayoutSized
{
    private const float Tolerance = 0.05f;

    // One text is laid out at a time; a label that is asked again before another one need not read its text anew.
    private static readonly TextLayout Layout = new();
    private static Label? reader;

    private readonly GraphicMesh below = new();
    private string? text = "";
    private char[] letters = [];
    private int letterCount;
    private int imagesVersion;
    private Measure natural;
    private Measure wrapped;
    private (Vector2 Room, float Scale) fitting;

    private readonly record struct Measure(float Width, Vector2 Size);

    [Authored]
    public string Text
    {
        get => text ??= new(letters, 0, letterCount);
        set
        {
            value ??= "";
            if (Letters.SequenceEqual(value)) return;
            text = value;
            Change();
        }
    }

    /// <summary>A name in <see cref="Fonts"/>.</summary>
    [Authored] public string Font { get; set => Take(ref field, value); } = Fonts.Default;

    [Authored] public float FontSize { get; set => Take(ref field, Math.Max(1, value)); } = 28;

    [Authored] public TextAlign Align { get; set => Set(ref field, value); } = TextAlign.Center;

    [Authored] public TextVerticalAlign VerticalAlign { get; set => Set(ref field, value); } = TextVerticalAlign.Middle;

    /// <summary>Breaks lines at the rectangle's width; otherwise only where the text says so.</summary>
    [Authored] public bool Wrap { get; set => Take(ref field, value); }

    [Authored] public TextOverflow Overflow { get; set => Set(ref field, value); }

    /// <summary>How small a text may shrink.</summary>
    [Authored] public float SmallestSize { get; set => Set(ref field, value); } = 14;

    /// <summary>The share of its font size that a text has at most, so that texts in a row can have one size.</summary>
    public float LargestScale { get; set => Set(ref field, value); } = 1;

    /// <summary>The share of its font size at which it fits into its rectangle, if it may shrink; otherwise 1.</summary>
    public float FittingScale
    {
        get
        {
            if (Overflow != TextOverflow.Shrink || Letters.IsEmpty) return 1;
            var room = Rect.Size;
            if (fitting.Room != room) fitting = (room, Fit(Read(), IsColumn ? new(room.Y, room.X) : room));
            return fitting.Scale;
        }
    }

    /// <summary>Multiplies the distance of lines.</summary>
    [Authored] public float LineSpacing { get; set => Take(ref field, value); } = 1;

    /// <summary>Added behind each letter, in design units.</summary>
    [Authored] public float LetterSpacing { get; set => Take(ref field, value); }

    /// <summary>Lines run from top to bottom and follow each other from left to right.</summary>
    [Authored] public bool IsColumn { get; set => Take(ref field, value); }

    [Authored] public Markup Markup { get; set => Take(ref field, value); } = Markup.Full;

    /// <summary>Characters shown from the start, for texts that appear bit by bit; -1 shows all.</summary>
    [Authored] public int VisibleCharacters { get; set => Set(ref field, value); } = -1;

    [Authored] public Color OutlineColor { get; set => Set(ref field, value); } = new(0.13f, 0.09f, 0.25f);

    /// <summary>In design units at the label's font size; larger and smaller letters take their share. 0 draws none.</summary>
    [Authored] public float OutlineWidth { get; set => Set(ref field, value); }

    [Authored] public Color ShadowColor { get; set => Set(ref field, value); } = new(0.08f, 0.05f, 0.18f, 0.6f);

    /// <summary>Right and down, in design units; 0 draws none.</summary>
    [Authored] public Vector2 ShadowOffset { get; set => Set(ref field, value); }

    /// <summary>Colours every letter from corner to corner instead of evenly; mark-up colours stay even.</summary>
    [Authored] public bool UseCornerColors { get; set => Set(ref field, value); }

    [Authored] public Color TopLeftColor { get; set => Set(ref field, value); } = Color.White;

    [Authored] public Color TopRightColor { get; set => Set(ref field, value); } = Color.White;

    [Authored] public Color BottomLeftColor { get; set => Set(ref field, value); } = Color.White;

    [Authored] public Color BottomRightColor { get; set => Set(ref field, value); } = Color.White;

    /// <summary>The text's length without mark-up; an inline sprite is one character.</summary>
    public int CharacterCount => Read().Items.Length;

    /// <summary>The width that needs no line breaks but the text's own.</summary>
    public float PreferredWidth => IsColumn ? MeasureAt(Rect.Height).Y : MeasureAt(float.PositiveInfinity).X;

    /// <summary>The height at the label's present width.</summary>
    public float PreferredHeight => PreferredHeightAt(Rect.Width);

    public int LayoutPriority => 0;

    internal float Magnification { get; private set; } = 1;

    private ReadOnlySpan<char> Letters => text != null ? text : letters.AsSpan(0, letterCount);

    public float PreferredHeightAt(float width) => IsColumn ? MeasureAt(float.PositiveInfinity).X : MeasureAt(width).Y;

    public LayoutSize GetLayoutSize(bool isVertical) => new(0, isVertical ? PreferredHeight : PreferredWidth);

    /// <summary>Writes without making a string, for what changes all the time.</summary>
    public void SetText(ReadOnlySpan<char> value)
    {
        if (Letters.SequenceEqual(value)) return;
        if (letters.Length < value.Length) letters = new char[Math.Max(value.Length, letters.Length * 2)];
        value.CopyTo(letters);
        letterCount = value.Length;
        text = null;
        Change();
    }

    /// <summary>Writes an interpolated text without making a string: <c>label.SetText($"{hp}/{most}")</c>.</summary>
    public void SetText(ref DefaultInterpolatedStringHandler value)
    {
        SetText(value.Text);
        value.Clear();
    }

    /// <summary>Where the pen stands before a place in the text, in the label's own space, at the middle of its line: for the cursor of text fields.</summary>
    /// <param name="index">Counted in the text as it was written, mark-up included.</param>
    public Vector2 PlaceOf(int index)
    {
        var painter = Arrange();
        var character = 0;
        while (character < Layout.Items.Length && Layout.Items[character].Source < index) character++;
        return painter.PlaceOf(character);
    }

    /// <summary>The next place in the text where a cursor can stand: behind a whole sign or sprite.</summary>
    public int StopAfter(int index)
    {
        foreach (ref readonly var item in Read().Items)
            if (item.Source > index)
                return item.Source;
        return Letters.Length;
    }

    /// <summary>The place before it.</summary>
    public int StopBefore(int index)
    {
        var last = 0;
        foreach (ref readonly var item in Read().Items)
        {
            if (item.Source >= index) break;
            last = item.Source;
        }
        return last;
    }

    /// <summary>The colours of a vertical gradient, which it switches on.</summary>
    public void SetGradient(Color top, Color bottom)
    {
        TopLeftColor = TopRightColor = top;
        BottomLeftColor = BottomRightColor = bottom;
        UseCornerColors = true;
    }

    internal override void Draw(DrawList list, in CanvasLook look)
    {
        var (clip, material) = (look.Clip, look.Paint(Material));
        var place = Rect.ToWorld;
        var scale = new Vector2(place.M11, place.M12).Length();
        var magnification = scale <= 1.1f ? 1 : Math.Min(4, MathF.Ceiling(scale * 2 - 0.2f) / 2);
        // The images of its letters may have been given up while it was hidden.
        if (magnification != Magnification || imagesVersion != GlyphAtlas.Version)
        {
            (Magnification, imagesVersion) = (magnification, GlyphAtlas.Version);
            MarkStale();
        }
        if (MathF.Abs(place.M11 - 1) < 1e-4f && MathF.Abs(place.M12) < 1e-4f) place.Translation = OnPixel(place.Translation);
        if (Overflow == TextOverflow.Clip)
        {
            var own = CanvasSpace.BoundsOf(Rect);
            clip = clip is { } outer ? outer.Intersect(own) : new Clip(own);
        }
        var letters = UpdateMesh();
        below.Draw(list, place, look.Alpha * look.Alpha, material, clip);
        letters.Draw(list, place, look.Alpha, material, clip);
    }

    protected override void BuildMesh(GraphicMesh mesh)
    {
        below.Clear();
        if (Letters.IsEmpty) return;
        var painter = Arrange();
        painter.PaintBelow(below);
        painter.PaintLetters(mesh);
    }

    private TextPainter Arrange()
    {
        // Asking for the rectangle may settle layouts, which read other texts: that must come first.
        var room = Rect.Rect;
        var layout = Read();
        var lines = IsColumn ? new Vector2(room.Height, room.Width) : room.Size;
        var scale = Fit(layout, lines);
        if (scale > LargestScale)
        {
            scale = LargestScale;
            layout.Break(Wrap ? lines.X / scale : float.PositiveInfinity, LineSpacing);
        }
        return new(this, layout, room, scale);
    }

    /// <summary>Breaks the text into lines for a room, given along and across the lines.</summary>
    /// <returns>What the text is multiplied with to fit.</returns>
    private float Fit(TextLayout layout, Vector2 room)
    {
        layout.Break(Wrap ? room.X : float.PositiveInfinity, LineSpacing);
        if (Overflow == TextOverflow.Ellipsis && !Fits(1))
        {
            layout.Cut(room);
            // The dots took the place of letters.
            reader = null;
        }
        if (Overflow != TextOverflow.Shrink || Fits(1)) return 1;
        var (least, most) = (Math.Min(1, SmallestSize / FontSize), 1f);
        while ((most - least) * FontSize > 0.5f)
        {
            var tried = (least + most) / 2;
            if (Fits(tried)) least = tried;
            else most = tried;
        }
        layout.Break(Wrap ? room.X / least : float.PositiveInfinity, LineSpacing);
        return least;

        bool Fits(float scale)
        {
            if (Wrap && scale < 1) layout.Break(room.X / scale, LineSpacing);
            var size = layout.Size * scale;
            return size.X <= room.X + Tolerance && size.Y <= room.Y + Tolerance && !(layout.HasCutWord && Overflow == TextOverflow.Shrink);
        }
    }

    /// <returns>The length of the lines and the room they take across.</returns>
    private Vector2 MeasureAt(float width)
    {
        if (Letters.IsEmpty) return default;
        if (!Wrap) width = float.PositiveInfinity;
        ref var known = ref float.IsInfinity(width) ? ref natural : ref wrapped;
        if (known.Width == width) return known.Size;
        var layout = Read();
        layout.Break(width, LineSpacing);
        known = new(width, layout.Size);
        return layout.Size;
    }

    private TextLayout Read()
    {
        if (reader != this) Layout.Read(Letters, Markup, Fonts.Get(Font), FontSize, LetterSpacing, IsColumn);
        reader = this;
        return Layout;
    }

    // Glyphs are drawn pixel by pixel, which only looks sharp when their pixels meet the screen's.
    private static Vector3 OnPixel(Vector3 place)
    {
        var pixels = CanvasSpace.ToScreen(new(place.X, place.Y));
        return new(CanvasSpace.FromScreen(new(MathF.Round(pixels.X), MathF.Round(pixels.Y))), place.Z);
    }

    /// <summary>For what changes the text's size.</summary>
    private void Take<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change();
    }

    private void Change()
    {
        natural = wrapped = default;
        fitting = default;
        if (reader == this) reader = null;
        MarkStale();
        LayoutSolver.Mark(SceneObject?.Transform as RectTransform);
    }
}
