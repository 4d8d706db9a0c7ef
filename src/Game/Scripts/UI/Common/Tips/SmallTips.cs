/*
 * Shows a single text bubble next to a tapped rectangle. The Set methods find the texts, take a
 * bubble from the shared pool through GetOne, fill its labels and then call Place. Place must come
 * last, because the height follows from the texts and the position follows from the height. Four
 * sides are tried in turn, in canvas coordinates with their origin in the middle of the screen.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A bubble with a name and a few words, beside what was tapped and pointing at it.</summary>
public sealed class SmallTips : BindableBehaviour
{
    private const float ArrowSize = 10;
    private const float HeightAddon = 10;

    private static BehaviourPool<SmallTips>? pool;

    private RectTransform contentRT = null!;
    private Button closeButton = null!;
    private Label propsName = null!;
    private Label propsDesc = null!;
    private Image arrowUp = null!;
    private Image arrowDown = null!;
    private Image arrowLeft = null!;
    private Image arrowRight = null!;

    /// <summary>
    /// With the pool dropped, the next GetOne builds a new one from the containers that GameNode
    /// holds by then.
    /// </summary>
    static SmallTips() => Statics.Register(typeof(SmallTips), static () => pool = null);

    public static SmallTips GetOne()
    {
        // Made on first use and kept, so GameNode's containers must exist before the first bubble
        // is asked for.
        pool ??= new(AssetSystem.Load<SmallTips>("SmallTips")!, GameNode.PoolRoot, GameNode.TipsDynamicUIContainer);
        // Taking back the bubbles in use first means that no two are open at once.
        pool.RecycleAllInstance();
        return pool.GetInstance();
    }

    /// <param name="id">An item.</param>
    /// <param name="rect">What was tapped.</param>
    public static void SetPropsInfo(int id, RectTransform rect)
    {
        // An unknown id never reaches GetOne, so a bubble that is already open stays.
        if (PropsBasicData.GetOne(id) is { } item) SetInfoByText(item.Name, item.Des, rect);
    }

    /// <summary>Explains a skill, and follows the language.</summary>
    public static void SetSkillInfo(int id, RectTransform rect)
    {
        if (TableDataSystem.GetSingleSkillTableData(id) is not { } skill) return;
        var tips = GetOne();
        TextSystem.SetText(tips.propsName, skill.Name);
        TextSystem.SetText(tips.propsDesc, skill.Des);
        tips.Place(rect);
    }

    public static void SetInfoByText(string name, string desc, RectTransform rect)
    {
        var tips = GetOne();
        TextSystem.SetText(tips.propsName, name);
        TextSystem.SetText(tips.propsDesc, desc);
        tips.Place(rect);
    }

    /// <summary>Whether a rectangle lies on the screen with all its corners.</summary>
    public static bool CheckTransInScreen(RectTransform trans)
    {
        // A canvas 1000 wide reaches from -500 to 500, hence the comparison with half its size.
        var (bounds, half) = (CanvasSpace.BoundsOf(trans), Display.CanvasSize / 2);
        return bounds.Min.X >= -half.X && bounds.Min.Y >= -half.Y && bounds.Max.X <= half.X && bounds.Max.Y <= half.Y;
    }

    protected override void OnCreated() => closeButton.OnClick.AddListener(static () => pool?.RecycleAllInstance());

    private void Place(RectTransform rect)
    {
        RefreshSize();
        RefreshPosition(rect);
    }

    private void RefreshSize() => contentRT.Height = propsName.PreferredHeight + propsDesc.PreferredHeight + HeightAddon;

    private void RefreshPosition(RectTransform rect)
    {
        var tapped = CanvasSpace.BoundsOf(rect);
        // The distance between the two centres that leaves a gap for the arrow: 100 wide tapped
        // and a bubble 300 wide give (100 + 300) / 2 + 10 = 210.
        var room = (tapped.Size + contentRT.Size) / 2 + new Vector2(ArrowSize);
        // Where there is room nowhere, it is the last place, as near as the screen allows.
        ReadOnlySpan<(Vector2 Way, Image Arrow)> places =
            [(new(0, room.Y), arrowDown), (new(room.X, 0), arrowLeft), (new(0, -room.Y), arrowUp), (new(-room.X, 0), arrowRight)];
        arrowUp.Enabled = arrowDown.Enabled = arrowLeft.Enabled = arrowRight.Enabled = false;
        var chosen = arrowDown;
        // The bubble is really moved to each place, since the check measures where it lies. The
        // order is above, right, below, left, and the first place that fits wins.
        foreach (var (way, arrow) in places)
        {
            contentRT.Position = new(tapped.Center + way, 0);
            chosen = arrow;
            if (CheckTransInScreen(contentRT)) break;
        }
        // How far the bubble's centre may be from the middle: 350 for a bubble 300 wide on a
        // canvas of 1000.
        var reach = (Display.CanvasSize - contentRT.Size) / 2;
        contentRT.Position = Vector3.Clamp(contentRT.Position, new(-reach, 0), new(reach, 0));
        chosen.Enabled = true;
    }
}
