using Zelk.Platform;

namespace GameFramework;

/// <summary>Keeps its rectangle, which fills its parent, to the part of the screen that no notch or rounded corner covers.</summary>
public sealed class NotchScreenAdaptor : Component
{
    private const int FramesBetweenChecks = 10;

    /// <summary>Stands for the device in tests of the layout.</summary>
    public static Rect GlobalTestSafeArea = new(0, 0, 720, 1180);

    public static bool IsGlobalTest;

    /// <summary>Has the next check adapt although nothing changed.</summary>
    public static bool AdapteTrigger;

    /// <summary>The host's answer: left, top, right and bottom insets in pixels, separated by commas.</summary>
    public static Func<string?>? AndroidScreenSafeAreaProvider;

    public static int DesignWidth = (int)Display.DesignSize.X;
    public static int DesignHeight = (int)Display.DesignSize.Y;

    private static Rect safeArea;

    [Authored] private Vector4 customPatch;
    [Authored] private bool isTest;
    [Authored] private Rect testSafeArea = new(0, 0, 720, 1180);
    private Vector2 adaptedTo;

    static NotchScreenAdaptor() => Statics.Register(typeof(NotchScreenAdaptor), static () =>
    {
        (IsGlobalTest, AdapteTrigger, AndroidScreenSafeAreaProvider, safeArea) = (false, false, null, default);
    });

    public event Action<RectTransform>? Event_AdaptationChanged;

    public static float DesignAspect => (float)DesignWidth / DesignHeight;

    /// <summary>The one that was applied last, in pixels from the lower left.</summary>
    public static Rect SafeArea => safeArea;

    public static void SetGlobalTest(bool test)
    {
        (AdapteTrigger, IsGlobalTest) = (true, test);
        GlobalTestSafeArea = new(GlobalTestSafeArea.Min, Display.PixelSize - new Vector2(0, 100));
    }

    public static Rect GetDeviceSafeArea()
    {
        var whole = new Rect(Vector2.Zero, Display.PixelSize);
        if (AndroidScreenSafeAreaProvider == null)
        {
            Debug.LogError("未提供Android原生端屏幕安全区数值，请注册AndroidScreenSafeAreaProvider");
            return whole;
        }
        var words = (AndroidScreenSafeAreaProvider() ?? "").Split(',');
        Span<int> insets = stackalloc int[4];
        if (words.Length != insets.Length) return whole;
        for (var i = 0; i < insets.Length; i++)
            if (!int.TryParse(words[i], out insets[i]))
                return whole;
        return new(insets[0], insets[3], whole.Width - insets[0] - insets[2], whole.Height - insets[1] - insets[3]);
    }

    protected override void OnStarted() => Adapt();

    protected override void OnUpdate()
    {
        if (Clock.Frame % FramesBetweenChecks != 0 || (adaptedTo == Display.PixelSize && !AdapteTrigger)) return;
        AdapteTrigger = false;
        Adapt();
    }

    private void Adapt()
    {
        adaptedTo = Display.PixelSize;
        safeArea = IsGlobalTest ? GlobalTestSafeArea : isTest ? testSafeArea : GetDeviceSafeArea();
        var (left, bottom, right, top) = SafeAreaFit.Find(safeArea, Display.PixelSize, new(DesignWidth, DesignHeight), customPatch);
        var frame = (RectTransform)Transform;
        (frame.OffsetMin, frame.OffsetMax) = (new(left, bottom), new(-right, -top));
        Event_AdaptationChanged.Raise(frame);
    }
}
