using Zelk.Canvases;
using Zelk.Inputs;

namespace GameFramework;

/// <summary>
/// The stick that steers the hero. Its ring jumps to wherever the finger lands, the knob follows the finger, and a short flick is a
/// quick swipe. It says where the player wants to go and knows nothing of the hero.
/// </summary>
public sealed partial class MoveJoy : BindableBehaviour, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    private const float NoLength = 0.00001f;

    private static MoveJoy? instance;

    private RectTransform joyItem = null!;
    private RectTransform direction = null!;
    private RectTransform touch = null!;

    /// <summary>Brighter while it is held.</summary>
    private CanvasGroup joyLook = null!;

    private Vector2 origin;
    private float radius;
    private float radiusTouch;
    private Vector2 defaultPos;
    private Vector3 moveDirection;
    private bool disable;
    private bool touchDown;
    private float touchDownTime;
    private int touchID = -1;
    private float quickSwipeTimeThreshold = 0.2f;
    private float quickSwipeDistanceThreshold = 40;

    static MoveJoy() => Statics.Register(typeof(MoveJoy), static () => instance = null);

    /// <param name="direction">On the ground, of length 1; zero before the first drag.</param>
    public delegate void JoyTouch(Vector3 direction);

    /// <summary>Comes with the direction of the touch before.</summary>
    public static event JoyTouch? OnTouchStart;

    public static event JoyTouch? OnTouchDragging;

    public static event JoyTouch? OnTouchEnd;

    /// <summary>Right after the end of a touch that was a flick.</summary>
    public static event JoyTouch? OnQuickSwipe;

    /// <summary>Opacity of the ring while nobody holds it.</summary>
    [Authored] public float IdleAlpha { get; set; } = 0.5f;

    /// <summary>Lets go of the touch without a word, and centres the knob.</summary>
    public static void ResetToInitial()
    {
        if (!instance.IsAlive()) return;
        instance.touchDown = instance.keysHeld = instance.touchWaits = false;
        instance.Center();
        RefreshVisible();
    }

    /// <summary>Follows the player's setting.</summary>
    public static void RefreshVisible() => instance.OrNull()?.SetVisible(SettingModel.JoyVisible);

    /// <summary>Shows the ring or hides it; a hidden one steers all the same.</summary>
    public void SetVisible(bool visible) => joyItem.SceneObject.SetActive(visible);

    public void SetEnabled(bool enabled) => disable = !enabled;

    public void OnPointerDown(PointerData pointer)
    {
        if (disable || touchDown) return;
        LetKeysGo();
        touchID = pointer.Id;
        touchDown = true;
        touchDownTime = Clock.Time;
        origin = joyItem.AnchoredPosition = Utils.Screen2UIPos(pointer.Position);
        joyLook.Alpha = 1;
        Raise(OnTouchStart, moveDirection);
    }

    public void OnDrag(PointerData pointer)
    {
        if (disable || !touchDown || pointer.Id != touchID) return;
        Drag(Utils.Screen2UIPos(pointer.Position) - origin);
        RaiseDragging(moveDirection);
    }

    // A touch that was held while the stick was switched off ends like any other.
    public void OnPointerUp(PointerData pointer)
    {
        if (!touchDown || pointer.Id != touchID) return;
        touchDown = false;
        if (!touchWaits) RaiseEnd(moveDirection);
        touchWaits = false;
        var way = Vector2.Distance(Utils.Screen2UIPos(pointer.Position), joyItem.AnchoredPosition);
        if (Clock.Time - touchDownTime < quickSwipeTimeThreshold && way >= quickSwipeDistanceThreshold) RaiseSwipe(moveDirection);
        Center();
        joyItem.AnchoredPosition = defaultPos;
    }

    internal static void RaiseDragging(Vector3 direction) => Raise(OnTouchDragging, direction);

    internal static void RaiseEnd(Vector3 direction) => Raise(OnTouchEnd, direction);

    internal static void RaiseSwipe(Vector3 direction) => Raise(OnQuickSwipe, direction);

    protected override void OnCreated()
    {
        instance = this;
        defaultPos = joyItem.AnchoredPosition;
        radius = joyItem.Size.X / 2;
        radiusTouch = radius - touch.Size.X / 2 * touch.LocalScale.X;
        quickSwipeTimeThreshold = GameConfig.GetQuickSwipeTimeThreshold();
        quickSwipeDistanceThreshold = ((RectTransform)Transform).Size.X * GameConfig.GetQuickSwipeDistanceThreshold();
    }

    protected override void OnEnabled()
    {
        disable = false;
        SetVisible(SettingModel.JoyVisible);
        joyLook.Alpha = IdleAlpha;
    }

    protected override void OnDisabled()
    {
        ResetToInitial();
        disable = true;
    }

    private void Drag(Vector2 way)
    {
        var length = Math.Min(way.Length(), radius);
        var unit = length > NoLength ? Vector2.Normalize(way) : Vector2.Zero;
        moveDirection = new(unit.X, moveDirection.Y, unit.Y);
        touch.AnchoredPosition = unit * Math.Min(length, radiusTouch);
        direction.LocalAngles = new(0, 0, -Utils.GetAngle(moveDirection));
        direction.SceneObject.SetActive(unit != Vector2.Zero);
    }

    private void Center()
    {
        touch.AnchoredPosition = Vector2.Zero;
        direction.LocalRotation = Quaternion.Identity;
        direction.SceneObject.SetActive(false);
        joyLook.Alpha = IdleAlpha;
    }

    private static void Raise(JoyTouch? raised, Vector3 direction) => raised.RaiseWith(direction, static (listener, direction) => listener(direction));
}
