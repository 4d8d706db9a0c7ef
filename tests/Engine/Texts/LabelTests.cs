/*
 * Checks how labels break, measure, mark up, colour and place their text. MakeLabel hangs a label
 * on the canvas that the constructor builds, with its size counted in letters and lines. Tests
 * then either ask the label for its measures and places, or call Drawn, which steps one frame and
 * returns the vertices of the whole canvas, four to a letter. Window sizes are changed through
 * Display.PixelSize, since letters are drawn anew for the pixels of the window.
 */
using System.Numerics;
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Texts;

namespace Zelk.Tests.Texts;

public sealed class LabelTests : EngineTest
{
    private readonly SceneObject canvas;

    public LabelTests()
    {
        canvas = SceneObject.CreateRect("canvas");
        canvas.AddComponent<Canvas>();
        var smile = new Sprite("smile", new Texture("smile", 8, 8), new(0, 0, 8, 8));
        // Only these two names lead to a sprite. The tests on tags rely on it: a sprite tag with
        // an unknown name has to stay literal text.
        RichText.FindSprite = name => name is "7" or "smile" ? smile : null;
    }

    // Chinese letters are as wide as the font size: widths are counted in letters of 10 units.
    private Label MakeLabel(string text, float letters = 100, float lines = 1)
    {
        var thing = SceneObject.CreateRect("label");
        thing.Transform.SetParent(canvas.Transform);
        var label = thing.AddComponent<Label>();
        // A line is 12.5 units high at font size 10, so five lines make a label of 62.5.
        label.Rect.Size = new(letters * 10, lines * 12.5f);
        label.FontSize = 10;
        label.Text = text;
        return label;
    }

    /// <summary>
    /// Marks a new line wherever a character stands lower than the one before it. Places and
    /// letters are matched by index, so this holds only for texts without markup, in which every
    /// character of the text counts.
    /// </summary>
    private static string LinesOf(Label label)
    {
        var shown = "";
        for (var i = 0; i < label.CharacterCount; i++)
        {
            if (i > 0 && label.PlaceOf(i).Y < label.PlaceOf(i - 1).Y) shown += '|';
            shown += label.Text[i];
        }
        return shown;
    }

    private static Vertex[] Drawn()
    {
        Engine.StepFrames(1);
        return CanvasSystem.Draw().Vertices.ToArray();
    }

    [Fact]
    public void Letters_that_are_drawn_anew_for_another_window_have_nothing_old_around_them()
    {
        MakeLabel("提灯之路永夜试炼").FontSize = 40;
        Drawn();
        // Another window size has the letters drawn again in new pixel sizes, and the frames that
        // follow give the texture time to take them up.
        Display.PixelSize *= 0.8f;
        for (var i = 0; i < 10; i++)
            Drawn();

        var list = CanvasSystem.Draw();
        var texture = list.Commands[^1].Texture;
        for (var quad = 0; quad < list.Vertices.Length; quad += 4)
        {
            // Corner 1 of a letter is its upper left and corner 3 its lower right, with Y running
            // down the texture. The width scales both directions, so the check counts on a square
            // texture.
            var (upperLeft, lowerRight) = (list.Vertices[quad + 1].TexCoord * texture.Width, list.Vertices[quad + 3].TexCoord * texture.Width);
            var (left, top, right, bottom) = ((int)upperLeft.X, (int)upperLeft.Y, (int)lowerRight.X, (int)lowerRight.Y);
            // The outermost pixels of each letter's area must be empty on all four sides; a
            // remnant of an older letter would show there.
            for (var x = left; x <= right; x++)
                Assert.Equal((0, 0), (At(x, top), At(x, bottom)));
            for (var y = top; y <= bottom; y++)
                Assert.Equal((0, 0), (At(left, y), At(right, y)));
        }

        int At(int x, int y) => texture.Pixels![(y * texture.Width + x) * 4];
    }

    [Fact]
    public void A_column_runs_down_and_the_next_one_stands_to_its_right()
    {
        var label = MakeLabel("一二\n三", letters: 4, lines: 4);
        label.IsColumn = true;
        (label.Align, label.VerticalAlign) = (TextAlign.Left, TextVerticalAlign.Top);
        // The line break is character 2, so the next column begins with character 3. Letters
        // follow each other by the font size of 10, columns by the line height of 12.5.
        var (first, below, next) = (label.PlaceOf(0), label.PlaceOf(1), label.PlaceOf(3));
        Assert.Equal(new Vector2(0, -10), below - first);
        Assert.Equal(new Vector2(12.5f, 0), next - first);
    }

    /// <summary>
    /// A comma may not begin a line, so it takes the letter before it along, and an opening bracket
    /// may not end one. Latin letters and digits stay together as a word, unless the word alone is
    /// wider than the line: of eight zeros, three fit into 20 units.
    /// </summary>
    [Theory]
    [InlineData("一二三四五", 5, "一二三四五")]
    [InlineData("一二三四五", 4.9, "一二三四|五")]
    [InlineData("一二三四，五", 4.5, "一二三|四，五")]
    [InlineData("一二三（四五", 4.5, "一二三|（四五")]
    [InlineData("one two", 3, "one |two")]
    [InlineData("一二a1三", 2.5, "一二|a1三")]
    [InlineData("00000000", 2, "000|000|00")]
    [InlineData("一\n\n二", 3, "一\n|\n|二")]
    public void Lines_break_where_readers_expect_it(string text, float letters, string lines)
    {
        var label = MakeLabel(text, letters, 5);
        label.Wrap = true;
        Assert.Equal(lines, LinesOf(label));
    }

    /// <summary>
    /// A tag that works counts nothing and a sprite counts as one character; anything else counts
    /// letter by letter. An unknown colour thus leaves 16 + 1 + 8 = 25, and an unclosed or unopened
    /// tag stays text. EmojiOnly takes the short sprite tag but neither bold nor the form with a
    /// name.
    /// </summary>
    [Theory]
    [InlineData(Markup.Full, "<b>一</b><i>二</i>", 2)]
    [InlineData(Markup.Full, "<color=#FF0000><size=20>一</size></color>", 1)]
    [InlineData(Markup.Full, "<sprite=7>一<sprite name=\"smile\">", 3)]
    [InlineData(Markup.Full, "<sprite=8>", 10)]
    [InlineData(Markup.Full, "<b>一", 4)]
    [InlineData(Markup.Full, "一</b>", 5)]
    [InlineData(Markup.Full, "5<6, 7>6", 8)]
    [InlineData(Markup.Full, "<color=nocolour>一</color>", 25)]
    [InlineData(Markup.EmojiOnly, "<b>一</b><sprite=7>", 9)]
    [InlineData(Markup.EmojiOnly, "<sprite name=smile>", 19)]
    [InlineData(Markup.None, "<sprite=7>", 10)]
    public void Tags_count_only_where_they_mean_something(Markup markup, string text, int characters)
    {
        var label = MakeLabel(text);
        label.Markup = markup;
        Assert.Equal(characters, label.CharacterCount);
    }

    /// <summary>
    /// The eight characters of the foreign text all stay, tags included, while the colour tags
    /// around them vanish: 8 + 1 = 9.
    /// </summary>
    [Fact]
    public void Text_of_others_stays_literal_inside_a_text_with_markup() =>
        Assert.Equal("<b>一</b>说".Length, MakeLabel($"<color=red>{RichText.Literal("<b>一</b>")}</color>说").CharacterCount);

    [Fact]
    public void Letters_take_the_innermost_colour_and_fade_with_the_label()
    {
        var label = MakeLabel("一<color=#00FF00>二<color=blue>三</color>四</color>");
        label.Color = new(1, 0, 0, 0.5f);
        // Colours are packed with alpha in the highest byte and red in the lowest. Tags replace
        // the label's red but keep its half alpha, 0x80, and the fourth letter returns to green
        // when the blue tag closes.
        Assert.Equal([0x800000FF, 0x8000FF00, 0x80FF0000, 0x8000FF00], Drawn().Chunk(4).Select(letter => letter[0].Color));
    }

    [Fact]
    public void Measures_hold_at_once_on_hidden_labels_and_at_every_window_size()
    {
        // The label is hidden and no frame is stepped, so measures have to be worked out when they
        // are asked for.
        canvas.SetActive(false);
        var label = MakeLabel("一二三四\n五<size=20>六</size>", 2);
        label.Wrap = true;
        foreach (var size in (Vector2[])[new(720, 1280), new(1001, 1777)])
        {
            Display.PixelSize = size;
            // The preferred width ignores wrapping: four letters make 40. The height follows the
            // present width of 20, which gives three lines of 12.5 and one of 25 for the big
            // letter. At a width of 40 only 12.5 + 25 remain.
            Assert.Equal((40, 62.5f), (label.PreferredWidth, label.PreferredHeight));
            Assert.Equal(37.5f, label.PreferredHeightAt(label.PreferredWidth));
        }
        label.SetText($"{12}个");
        Assert.Equal("12个", label.Text);
        Assert.Equal(12.5f, label.PreferredHeight);
    }

    /// <summary>
    /// Eight letters need 80 units and the label has 50. The ellipsis is one of the five that are
    /// drawn, and shrinking takes the size to at most 6.25, which the smallest size of 5 allows.
    /// </summary>
    [Theory]
    [InlineData(TextOverflow.Spill, 8, false)]
    [InlineData(TextOverflow.Ellipsis, 5, true)]
    [InlineData(TextOverflow.Shrink, 8, true)]
    public void A_text_too_long_for_its_label(TextOverflow overflow, int letters, bool isInside)
    {
        var label = MakeLabel("一二三四五六七八", 5);
        (label.Overflow, label.SmallestSize) = (overflow, 5);
        var drawn = Drawn();
        Assert.Equal(letters, drawn.Length / 4);
        // The label reaches 25 units to each side of its centre; 27 leaves a little room for the
        // edges of the letters.
        Assert.Equal(isInside, drawn.All(corner => MathF.Abs(corner.Position.X) < 27));
    }

    [Fact]
    public void Effects_colour_the_letters_and_leave_the_outline_below_them()
    {
        var label = MakeLabel("一二");
        (label.OutlineWidth, label.OutlineColor) = (1, Color.Black);
        label.SceneObject.AddComponent<Blue>();
        // What comes first is drawn below. The first two are the outlines, still black although
        // the effect paints every corner it is given, so outlines must be kept out of its reach.
        Assert.Equal([0xFF000000, 0xFF000000, 0xFFFF0000, 0xFFFF0000], Drawn().Chunk(4).Select(letter => letter[0].Color));
    }

    [Fact]
    public void Letters_meet_the_pixels_of_every_window_size()
    {
        var label = MakeLabel("一ab 二");
        // The odd fractions put the label between pixels, so the letters fit the pixel grid only
        // if they are moved onto it.
        label.Rect.AnchoredPosition = new(0.3f, 17.7f);
        foreach (var size in (Vector2[])[new(720, 1280), new(1001, 1777), new(1600, 900)])
        {
            Display.PixelSize = size;
            Engine.StepFrames(10);
            var drawn = Drawn();
            // Four letters with four corners each: the space must not produce any.
            Assert.Equal(16, drawn.Length);
            foreach (var corner in drawn)
            {
                var pixel = CanvasSpace.ToScreen(new(corner.Position.X, corner.Position.Y));
                Assert.Equal(0, (pixel - Vector2.Round(pixel)).Length(), 0.01f);
            }
        }
    }

    private sealed class Blue : MeshEffect
    {
        protected override void Modify(GraphicMesh mesh)
        {
            foreach (ref var corner in mesh.Vertices)
                corner.Color = 0xFFFF0000;
        }
    }
}
