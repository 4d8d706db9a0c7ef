/*
 * Feeds the unscaled length of each frame into a FrameTimes and writes the resulting rates, with
 * memory figures, into labels. OnCreated claims the static instance, OnStarted finds the wanted
 * frame rate, and OnUpdate samples and draws once a scene has been active for a second. Dragging
 * moves the panel directly; the end of a drag or a new canvas size goes through UpdatePosition,
 * which remembers the place as a share of the safe area.
 */
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>
/// Shows how fast the game runs and how much memory it takes. It can be dragged and then glides to the nearest edge; a double tap begins
/// the statistics anew.
/// </summary>
public class PerformanceBrowser : BindableBehaviour, IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private const int FallbackRate = 30;
    private const int MostShown = 200;
    private const float DoubleTapSeconds = 0.2f;
    private const float GlidesPerSecond = 4;

    /// <summary>
    /// Must stay sorted from the highest share down, because GetFPSColor takes the first entry that
    /// fits.
    /// </summary>
    private static readonly FPSColor[] fpsColors =
    [
        new(new(0, 1, 0), 0.95f), new(new(1, 235 / 255f, 4 / 255f), 0.45f), new(new(1, 0.5f, 0), 0.24f), new(new(1, 0, 0), 0),
    ];

    private static PerformanceBrowser? instance;

    private readonly FrameTimes times = new();
    private Label rawFPSLabel = null!;
    private Label averageFPSLabel = null!;
    private Label maxFPSLabel = null!;
    private Label minFPSLabel = null!;
    private Label gcReservedMemoryLabel = null!;
    private Label systemUsedMemoryLabel = null!;

    [Authored] private bool initializeFPS;
    [Authored] private bool limitFPSWithRefreshRate = true;
    private Vector2 normalizedPosition;
    private Vector2 canvasSize;
    private Routine? moveToPosRoutine;
    private Scene? shownScene;
    private float sceneTime;
    private float lastClickTime = float.MinValue;
    private int memorySecond = -1;

    static PerformanceBrowser() => Statics.Register(typeof(PerformanceBrowser), static () => instance = null);

    public static PerformanceBrowser? Instance => instance.OrNull();

    /// <summary>Without it only the statistics go on.</summary>
    [Authored] public bool showFPS { get; set; } = true;

    public int RawFPS => FrameTimes.ToRate(times.Raw);

    /// <summary>Over about the last second.</summary>
    public int AverageFPS => FrameTimes.ToRate(times.Average);

    /// <summary>
    /// The shortest frame gives the highest rate, so this reads Min and MinFPS reads Max.
    /// </summary>
    public int MaxFPS => FrameTimes.ToRate(times.Min);

    public int MinFPS => FrameTimes.ToRate(times.Max);

    private Canvas Canvas => field ??= Canvas.Of(Transform)!;

    private RectTransform Place => (RectTransform)Transform;

    private RectTransform Ground => (RectTransform)Canvas.Transform;

    public void ResetFPS() => times.Reset();

    /// <summary>
    /// With a window of 60, a rate of 58 is a share of 0.97 and gives green, 30 gives yellow, 20
    /// gives orange and 10 gives red. Only a negative rate falls through to white.
    /// </summary>
    public Color GetFPSColor(int fps)
    {
        var share = fps / (float)times.Window;
        foreach (var entry in fpsColors)
            if (entry.percent <= share)
                return entry.color;
        return Color.White;
    }

    public virtual void OnPointerClick(PointerData pointer)
    {
        var now = Clock.UnscaledTime;
        if (now - lastClickTime < DoubleTapSeconds) ResetFPS();
        lastClickTime = now;
    }

    /// <summary>
    /// A glide still running would overwrite the dragged position every frame.
    /// </summary>
    public virtual void OnBeginDrag(PointerData pointer) => moveToPosRoutine?.Stop();

    public virtual void OnDrag(PointerData pointer) => Place.AnchoredPosition = CanvasSpace.ScreenToLocal(Ground, pointer.Position);

    public virtual void OnEndDrag(PointerData pointer) => UpdatePosition(false);

    /// <summary>Brings the panel to the nearest edge of what can be seen.</summary>
    /// <param name="immediately">Goes back to its share of the screen at once, as after a change of the window.</param>
    public void UpdatePosition(bool immediately)
    {
        // Canvas units per pixel. The safe area comes in pixels from the lower left, while
        // anchored positions here count from the middle of the canvas; origin converts between the
        // two.
        var unit = Ground.Size / Display.PixelSize;
        var safe = NotchScreenAdaptor.GetDeviceSafeArea();
        var (origin, room, half) = (safe.Min * unit - Ground.Size / 2, safe.Size * unit, Place.Size / 2);
        var at = immediately ? normalizedPosition * room : Place.AnchoredPosition - origin;
        var fromEdge = Vector2.Min(at, room - at);
        var inside = Vector2.Max(half, Vector2.Min(at, room - half));
        var edge = new Vector2(at.X < room.X - at.X ? half.X : room.X - half.X, at.Y < room.Y - at.Y ? half.Y : room.Y - half.Y);
        // The nearer axis snaps to its edge and the other is only kept inside; a tie goes to the
        // top or bottom. In a room of 1000 by 500 with a half size of 50 by 25, a panel at (900,
        // 300) is 100 from the right and 200 from the top, so it goes to (950, 300).
        at = fromEdge.Y <= fromEdge.X ? new(inside.X, edge.Y) : new(edge.X, inside.Y);
        normalizedPosition = at / room;
        moveToPosRoutine?.Stop();
        if (immediately) Place.AnchoredPosition = origin + at;
        else moveToPosRoutine = StartRoutine(MoveToPosAnimation(origin + at));
    }

    protected override void OnCreated()
    {
        // A second panel is only reported; it still takes over the instance.
        if (Instance != null) Debug.LogError("只能有一个PerformanceBrowser");
        instance = this;
        canvasSize = Ground.Size;
        // Adding a half moves the origin from the middle to the lower left, so a centred panel has
        // the share (0.5, 0.5).
        normalizedPosition = Place.AnchoredPosition / canvasSize + new Vector2(0.5f);
    }

    protected override void OnStarted()
    {
        // The window is both the number of frames averaged and the wanted rate that colours are
        // measured against.
        times.Window = FindFrameRate();
        // Until there are numbers.
        Canvas.Enabled = false;
        Canvas.SceneObject.Persist();
    }

    protected override void OnUpdate()
    {
        // What a new scene needs to load says nothing about its speed.
        if (shownScene != Scene.Active) (shownScene, sceneTime) = (Scene.Active, Clock.UnscaledTime);
        var isSettled = Clock.UnscaledTime - sceneTime >= 1;
        Canvas.Enabled = showFPS && isSettled;
        if (isSettled) times.Add(Clock.UnscaledDelta);
        if (!Canvas.Enabled) return;
        if (canvasSize != Ground.Size)
        {
            canvasSize = Ground.Size;
            UpdatePosition(true);
        }
        ShowFPS(times.Raw, rawFPSLabel);
        ShowFPS(times.Average, averageFPSLabel);
        ShowFPS(times.Min, maxFPSLabel);
        ShowFPS(times.Max, minFPSLabel);
        ShowMemory();
    }

    private int FindFrameRate()
    {
        // At least 1, because GetFPSColor divides by the window, and with 0 FrameTimes.Add would
        // dequeue from an empty queue.
        if (!initializeFPS) return Application.TargetFrameRate > 0 ? Application.TargetFrameRate : Math.Max(1, Application.RefreshRate);
        var rate = FallbackRate;
        if (limitFPSWithRefreshRate)
        {
            rate = Application.RefreshRate;
            Debug.Log($"当前设备屏幕刷新率为：{rate}，将帧率也设置为：{rate}");
            if (rate <= 0)
            {
                Debug.Log("屏幕刷新率数值异常，纠正为30");
                rate = FallbackRate;
            }
        }
        else
        {
            Debug.Log($"将帧率设置为：{rate}");
        }
        return Application.TargetFrameRate = rate;
    }

    private void ShowFPS(float deltaTime, Label label)
    {
        // The lower bound also catches the int.MinValue that ToRate returns for a time of 0.
        var fps = Math.Clamp(FrameTimes.ToRate(deltaTime), 0, MostShown);
        label.SetText($"{fps}");
        label.Color = GetFPSColor(fps);
    }

    // Once a second: asking costs more than the answer is worth.
    private void ShowMemory()
    {
        // The field starts at -1, so the first call always fills the labels.
        if (memorySecond == (int)Clock.UnscaledTime) return;
        memorySecond = (int)Clock.UnscaledTime;
        gcReservedMemoryLabel.Text = TextUtil.ToByteKMB(GC.GetGCMemoryInfo().TotalCommittedBytes);
        systemUsedMemoryLabel.Text = TextUtil.ToByteKMB(Environment.WorkingSet);
    }

    private System.Collections.IEnumerator MoveToPosAnimation(Vector2 target)
    {
        var start = Place.AnchoredPosition;
        for (var share = 0f; share < 1;)
        {
            // A glide takes a quarter of a second. Frames of 0.1 seconds give shares of 0.4, 0.8
            // and 1.2; capping the last at 1 lands the panel exactly on its target.
            share += Clock.UnscaledDelta * GlidesPerSecond;
            Place.AnchoredPosition = Vector2.Lerp(start, target, Math.Min(share, 1));
            yield return null;
        }
    }
}
