/*
 * Turns one finger's movement, or held keys, into a direction, angle and length, and sends them
 * out through static events. A press sets the origin, each drag goes through DealDrag, which fills
 * data and moves the knob, and a release raises the end event and centres the stick. Keys use the
 * same DealDrag and Release, so listeners can't tell them from a finger.
 */
using Zelk.Inputs;
using Zelk.Platform;

namespace GameFramework;

/// <summary>The stick of the survival mode. One finger owns it from press to release; keys move it too.</summary>
public sealed partial class ScrollCircle : Component, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    private const float FrameHeight = 1280;
    private const float NoLength = 0.00001f;

    private RectTransform bg = null!;
    private RectTransform touch = null!;
    private Transform direction = null!;
    private Vector3 startPos;
    /// <summary>
    /// The longest length reported; radiusSmall limits only how far the knob is drawn.
    /// </summary>
    private float radius;
    private float radiusSmall;
    private Vector2 origin;
    /// <summary>
    /// Rewritten by DealDrag and not cleared on release, so the end event still carries the last
    /// direction.
    /// </summary>
    private JoyData data;
    private bool disable;
    private bool touchdown;
    /// <summary>
    /// The finger that pressed last; drags and releases with other ids are ignored.
    /// </summary>
    private int touchID = -1;

    static ScrollCircle() => Statics.Register(typeof(ScrollCircle), static () => { });

    public delegate void JoyTouch(JoyData data);

    public static event JoyTouch? On_JoyTouchStart;

    /// <summary>With each move of the finger.</summary>
    public static event JoyTouch? On_JoyTouching;

    /// <summary>Comes with where the stick pointed last.</summary>
    public static event JoyTouch? On_JoyTouchEnd;

    [Authored] public JoyNameType JoyType { get; set; }

    /// <summary>Keeps the whole knob inside the ring.</summary>
    [Authored] public bool TouchIn { get; set; } = true;

    [Authored] public bool ShowsDirection { get; set; } = true;

    /// <summary>From the middle of the screen, in a frame that is always 1280 high.</summary>
    public static Vector2 GetPos(Vector2 screen)
    {
        // On a screen of 1280 by 640 pixels the frame is 2560 by 1280, so pixel (640, 320) gives
        // (0, 0) and (1280, 640) gives (1280, 640).
        var pixels = Display.PixelSize;
        return (screen / pixels - new Vector2(0.5f)) * new Vector2(FrameHeight / pixels.Y * pixels.X, FrameHeight);
    }

    public void OnPointerDown(PointerData pointer)
    {
        // Ends a hold by keys first, so its end event comes before the finger's start event.
        LetKeysGo();
        touchID = pointer.Id;
        Press(GetPos(pointer.Position));
    }

    public void OnDrag(PointerData pointer)
    {
        if (disable || pointer.Id != touchID) return;
        var place = GetPos(pointer.Position);
        if (!touchdown)
        {
            // Reached when the stick was switched off and on under a resting finger: touchdown is
            // gone but touchID still fits. The ring moves to the finger and a new press begins, so
            // listeners get a start before the next touching.
            bg.LocalPosition = new(place, 0);
            Press(place);
        }
        DealDrag(place, true);
        Raise(On_JoyTouching);
    }

    public void OnPointerUp(PointerData pointer)
    {
        if (disable || pointer.Id != touchID) return;
        touchdown = false;
        Release();
    }

    /// <summary>Works the radii out again, after the layout changed.</summary>
    public void OnValueChange()
    {
        // A ring 200 wide with a knob 80 wide at scale 1 gives 100 and, with TouchIn, 60.
        radius = radiusSmall = bg.Size.X * 0.5f;
        if (TouchIn) radiusSmall -= touch.Size.X * 0.5f * touch.LocalScale.X;
    }

    protected override void OnCreated()
    {
        // Must be read before a drag moves the ring, since Center puts it back here.
        startPos = bg.LocalPosition;
        direction.SceneObject.SetActive(ShowsDirection);
        data.name = JoyType.ToString();
        if (JoyType == JoyNameType.MoveJoy) data.action = "Run";
        OnValueChange();
    }

    // Behind everything that can be tapped.
    protected override void OnEnabled()
    {
        (disable, touchdown) = (false, false);
        if (Transform.Parent is { } parent) parent.SiblingIndex = 0;
    }

    protected override void OnDisabled()
    {
        (disable, touchdown, keysHeld) = (true, false, false);
        Center();
    }

    private void Press(Vector2 place)
    {
        if (disable) return;
        touchdown = true;
        origin = place;
        // The place equals the origin, so the start event of a finger has length 0 and no
        // direction.
        DealDrag(place, true);
        Raise(On_JoyTouchStart);
    }

    private void Release()
    {
        Raise(On_JoyTouchEnd);
        Center();
    }

    private void Center()
    {
        touch.LocalPosition = Vector3.Zero;
        bg.LocalPosition = startPos;
        direction.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// With radius 100 and radiusSmall 40, a way of (30, 40) gives length 50 and direction (0.6, 0,
    /// 0.8), while the knob stops at (24, 32).
    /// </summary>
    private void DealDrag(Vector2 pos, bool updateui)
    {
        var way = pos - origin;
        var length = Math.Min(way.Length(), radius);
        // Normalizing a zero vector would give NaN, so a finger at the origin yields zero.
        var unit = length > NoLength ? Vector2.Normalize(way) : Vector2.Zero;
        data.length = length;
        data.direction = new(unit.X, 0, unit.Y);
        data.angle = Utils.GetAngle(data.direction);
        if (!updateui) return;
        touch.LocalPosition = new(unit * Math.Min(length, radiusSmall), 0);
        direction.LocalAngles = new(0, 0, -data.angle);
    }

    /// <summary>
    /// The static lambda captures nothing, so raising with each update creates no closure.
    /// </summary>
    private void Raise(JoyTouch? raised) => raised.RaiseWith(data, static (listener, data) => listener(data));
}
