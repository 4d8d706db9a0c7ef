/*
 * Drives clicks, drags, text fields, dropdowns and scrolling the way a player would, and checks
 * what the controls report. Point, Tap and Press write straight into the input state and step one
 * frame for each change, while one test goes through InputQueue, which spreads quick input over
 * frames itself. Small listener components write their callbacks down as words, so a whole gesture
 * can be compared as one string. Positions are canvas units around the middle, where Make puts its
 * controls.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Texts;

namespace Zelk.Tests.Inputs;

public sealed class InputTests : EngineTest
{
    private readonly SceneObject canvas;

    /// <summary>
    /// Runs before each test, as xUnit makes a new instance for every one; no test sees the
    /// controls of another through this field.
    /// </summary>
    public InputTests()
    {
        canvas = SceneObject.CreateRect("canvas");
        canvas.AddComponent<Canvas>();
    }

    /// <summary>
    /// The parent is set before the size and the component, so the component is added to an object
    /// that already hangs on the canvas.
    /// </summary>
    private static T Make<T>(SceneObject parent, float size) where T : Component, new()
    {
        var made = SceneObject.CreateRect(typeof(T).Name);
        made.Transform.SetParent(parent.Transform);
        ((RectTransform)made.Transform).Size = new(size);
        return made.AddComponent<T>();
    }

    private static void Point(float x, float y, bool isDown)
    {
        // BeginFrame has to come before the report, so that the step sees this report as the
        // change of the new frame. A press and its release therefore need two calls.
        InputState.BeginFrame();
        InputState.Report(new(PointerData.Mouse, CanvasSpace.ToScreen(new(x, y)), isDown));
        Engine.StepFrames(1);
    }

    private static void Tap(float x, float y)
    {
        Point(x, y, true);
        Point(x, y, false);
    }

    private static void Press(Key key)
    {
        InputState.BeginFrame();
        InputState.Press(key);
        Engine.StepFrames(1);
        // Let go only after the step, so the key counts as held during exactly that frame.
        InputState.Release(key);
    }

    [Fact]
    public void A_click_needs_press_and_release_and_a_drag_takes_it_away()
    {
        var list = Make<Image>(canvas, 400).SceneObject;
        var dragged = list.AddComponent<Dragged>();
        var pressed = Make<Image>(list, 100).SceneObject.AddComponent<Clicked>();

        Point(0, 0, true);
        // A move of 3 is still a click, while the 30 further down is already a drag.
        Point(3, 0, true);
        Point(3, 0, false);
        Assert.Equal("down up click", pressed.Said);
        Assert.Equal("", dragged.Said);

        Point(0, 0, true);
        Point(0, 30, true);
        // The pointer leaves both the button and the list, yet the button still hears its release
        // and the list goes on being dragged.
        Point(0, 300, true);
        Point(0, 300, false);
        Assert.Equal("down up click down up", pressed.Said);
        // The frame that begins the drag also reports a first drag, hence two drags for two moves.
        Assert.Equal("begin drag drag end", dragged.Said);

        // What is dragged itself hears of the release, but it was no click either.
        var both = list.AddComponent<Clicked>();
        // 120 lies outside the button, which reaches to 50, but inside the list, which reaches to
        // 200.
        Point(0, 120, true);
        Point(0, 150, true);
        Point(0, 150, false);
        Assert.Equal("down up", both.Said);
    }

    [Fact]
    public void A_text_field_steps_over_whole_signs_and_keeps_its_cursor_in_view()
    {
        var smile = new Sprite("smile", new Texture("smile", 8, 8), new(0, 0, 8, 8));
        RichText.FindSprite = name => name == "7" ? smile : null;
        var field = Make<Image>(canvas, 200).SceneObject.AddComponent<TextField>();
        field.Label = Make<Label>(field.SceneObject, 200);
        (field.Label.Align, field.Label.Markup, field.CharacterLimit) = (TextAlign.Left, Markup.EmojiOnly, 20);
        Tap(0, 0);
        // These are 11 signs but 21 chars, as the sprite tag takes 10 and the gift 2. All must fit
        // the limit of 20, so the limit counts signs.
        field.Insert("勇者<sprite=7>🎁者勇者勇者勇者");
        // The right edge of a field 200 wide is at 100; the cursor behind the last sign must stand
        // just there.
        Assert.InRange(field.Label.Rect.ToWorldPoint(new(field.Label.PlaceOf(field.Text.Length), 0)).X, 90, 101);

        // Seven characters and the gift go, one key press each.
        for (var i = 0; i < 8; i++) Press(Key.Backspace);
        Assert.Equal("勇者<sprite=7>", field.Text);
        // The cursor steps over the sprite and then over 者, so the two deletes take 者 and the
        // whole tag.
        Press(Key.Left);
        Press(Key.Left);
        Press(Key.Delete);
        Press(Key.Delete);
        Assert.Equal("勇", field.Text);
    }

    [Fact]
    public void Tab_leads_to_the_next_field_and_Enter_hands_the_form_in()
    {
        // Both fields lie on the same spot, so the focus is moved by selection and keys, not by
        // the pointer.
        var (name, secret) = (Make<Image>(canvas, 200).SceneObject.AddComponent<TextField>(), Make<Image>(canvas, 200).SceneObject.AddComponent<TextField>());
        (name.Next, secret.Next) = (secret, name);
        var submitted = new List<string>();
        name.OnSubmit.AddListener(submitted.Add);
        secret.OnSubmit.AddListener(submitted.Add);

        Selection.Select(name.SceneObject);
        Press(Key.Tab);
        Assert.True(secret.IsEditing);
        secret.Insert("moss");
        Press(Key.Enter);
        // Both fields report to the same list, so this also shows that the first one did not
        // submit when Tab left it.
        Assert.Equal(["moss"], submitted);
        Assert.False(name.IsEditing || secret.IsEditing);
    }

    [Fact]
    public void Hands_that_are_quicker_than_frames_lose_nothing()
    {
        var queue = new InputQueue(PointerData.Mouse);
        var clicked = Make<Image>(canvas, 100).SceneObject.AddComponent<Clicked>();
        var field = Make<Image>(canvas, 100).SceneObject.AddComponent<TextField>();
        ((RectTransform)field.Transform).AnchoredPosition = new(0, 300);
        // The local Tap below only queues and steps no frame, so everything up to the loop arrives
        // between two frames.
        for (var i = 0; i < 3; i++) Tap(0, 0);
        Tap(0, 300);
        // Typing and keys must keep their order: "xya" loses two signs to become "x", then "b"
        // follows.
        queue.Type("xya");
        queue.Press(Key.Backspace);
        queue.Press(Key.Backspace);
        queue.Type("b");
        // Held keys repeat, but never longer than they are held.
        for (var i = 0; i < 50; i++) queue.Repeat(Key.Left);

        // If each press and each release takes a frame of its own, the four taps use 8 of the 12.
        for (var i = 0; i < 12; i++)
        {
            queue.FillFrame();
            Engine.StepFrames(1);
        }

        Assert.Equal("down up click down up click down up click", clicked.Said);
        Assert.Equal("xb", field.Text);
        // No release was queued for this key, so the queue must have let go of it by itself.
        Assert.False(InputState.IsHeld(Key.Backspace));

        void Tap(float x, float y)
        {
            queue.Button(true, CanvasSpace.ToScreen(new(x, y)));
            queue.Button(false, CanvasSpace.ToScreen(new(x, y)));
        }
    }

    [Fact]
    public void A_dropdown_closes_when_something_else_is_pressed()
    {
        var dropdown = Make<Image>(canvas, 100).SceneObject.AddComponent<Dropdown>();
        dropdown.List = Make<Image>(dropdown.SceneObject, 100).SceneObject;
        // The list is only a pattern and sleeps; what is shown after a tap is found in OpenList.
        dropdown.List.SetActive(false);
        dropdown.Row = Make<Image>(dropdown.List, 50).SceneObject;
        dropdown.SetOptions([new("one"), new("two")]);
        Tap(0, 0);
        Assert.NotNull(dropdown.OpenList);
        // Nothing lies at this spot, so a press on empty ground must close the list too.
        Tap(0, 300);
        Assert.Null(dropdown.OpenList);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(20, false)]
    public void A_list_glides_on_after_a_stroke_but_not_after_a_rest(int framesOfRest, bool glides)
    {
        var area = Make<Image>(canvas, 400).SceneObject.AddComponent<ScrollArea>();
        var content = area.Content = Make<Image>(area.SceneObject, 4000).Rect;
        // Four frames at 0, 30, 60 and 90 make the stroke. Resting frames then hold the pointer at
        // 90, which must use up the speed before the release.
        for (var y = 0; y < 120; y += 30) Point(0, y, true);
        for (var i = 0; i < framesOfRest; i++) Point(0, 90, true);
        // Taken before the release, so any movement after it counts as gliding.
        var held = content.AnchoredPosition;

        Point(0, 90, false);
        Engine.StepFrames(10);

        Assert.Equal(glides, content.AnchoredPosition != held);
    }

    private abstract class Speaker : Component
    {
        public string Said { get; private set; } = "";

        /// <summary>
        /// Words are parted by single blanks and the first has none before it, which the exact
        /// comparisons rely on.
        /// </summary>
        protected void Say(string word) => Said += Said.Length == 0 ? word : " " + word;
    }

    private sealed class Clicked : Speaker, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
    {
        public void OnPointerDown(PointerData pointer) => Say("down");
        public void OnPointerUp(PointerData pointer) => Say("up");
        public void OnPointerClick(PointerData pointer) => Say("click");
    }

    private sealed class Dragged : Speaker, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public void OnBeginDrag(PointerData pointer) => Say("begin");
        public void OnDrag(PointerData pointer) => Say("drag");
        public void OnEndDrag(PointerData pointer) => Say("end");
    }
}
