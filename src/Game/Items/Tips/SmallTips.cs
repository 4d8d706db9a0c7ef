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

    // From the corners of the bubble, which are round.
    private const float ArrowMargin = 34;

    private static BehaviourPool<SmallTips>? pool;

    private RectTransform contentRT = null!;
    private Button closeButton = null!;
    private Label propsName = null!;
    private Label propsDesc = null!;
    private SceneObject goodsPlace = null!;
    private GoodsList goodsList = null!;
    private Image arrowUp = null!;
    private Image arrowDown = null!;
    private Image arrowLeft = null!;
    private Image arrowRight = null!;

    static SmallTips() => Statics.Register(typeof(SmallTips), static () => pool = null);

    public static SmallTips GetOne()
    {
        pool ??= new(AssetSystem.Load<SmallTips>("SmallTips")!, GameNode.PoolRoot, GameNode.TipsDynamicUIContainer);
        pool.RecycleAllInstance();
        var tips = pool.GetInstance();
        tips.goodsPlace.SetActive(false);
        return tips;
    }

    /// <param name="id">An item.</param>
    /// <param name="rect">What was tapped.</param>
    public static void SetPropsInfo(int id, RectTransform rect)
    {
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

    /// <summary>Shows what is in something that was tapped.</summary>
    public static void SetGoods(string name, IReadOnlyList<IDIntValue> goods, RectTransform rect)
    {
        var tips = GetOne();
        TextSystem.SetText(tips.propsName, name);
        TextSystem.SetText(tips.propsDesc, "");
        tips.goodsPlace.SetActive(true);
        tips.goodsList.Show(goods);
        tips.Place(rect);
    }

    /// <summary>Whether a rectangle lies on the screen with all its corners.</summary>
    public static bool CheckTransInScreen(RectTransform trans)
    {
        var (bounds, half) = (CanvasSpace.BoundsOf(trans), Display.CanvasSize / 2);
        return bounds.Min.X >= -half.X && bounds.Min.Y >= -half.Y && bounds.Max.X <= half.X && bounds.Max.Y <= half.Y;
    }

    /// <returns>Whether there was one.</returns>
    public static bool Close()
    {
        var wasOpen = All<SmallTips>.Running.Count > 0;
        pool?.RecycleAllInstance();
        return wasOpen;
    }

    protected override void OnCreated() => closeButton.OnClick.AddListener(static () => Close());

    private void Place(RectTransform rect)
    {
        RefreshSize();
        RefreshPosition(rect);
    }

    private void RefreshSize() => contentRT.Height = propsName.PreferredHeight + HeightAddon
        + (goodsPlace.IsActive ? ((RectTransform)goodsPlace.Transform).Height : propsDesc.PreferredHeight);

    private void RefreshPosition(RectTransform rect)
    {
        var tapped = CanvasSpace.BoundsOf(rect);
        var room = (tapped.Size + contentRT.Size) / 2 + new Vector2(ArrowSize);
        ReadOnlySpan<(Vector2 Way, Image Arrow)> places =
            [(new(0, room.Y), arrowDown), (new(room.X, 0), arrowLeft), (new(0, -room.Y), arrowUp), (new(-room.X, 0), arrowRight)];
        arrowUp.Enabled = arrowDown.Enabled = arrowLeft.Enabled = arrowRight.Enabled = false;
        // In a corner there may be room nowhere, until the bubble is shifted away from it.
        if (!TryPlace(tapped.Center, places, false)) TryPlace(tapped.Center, places, true);
    }

    /// <summary>Takes the first place on the screen, or the last of all.</summary>
    private bool TryPlace(Vector2 tapped, ReadOnlySpan<(Vector2 Way, Image Arrow)> places, bool shifts)
    {
        var reach = shifts ? (Display.CanvasSize - contentRT.Size) / 2 - new Vector2(ArrowSize) : new Vector2(float.MaxValue);
        foreach (var (way, arrow) in places)
        {
            var shifted = Vector2.Clamp(tapped, -reach, reach);
            contentRT.Position = new((way.X == 0 ? new Vector2(shifted.X, tapped.Y) : new(tapped.X, shifted.Y)) + way, 0);
            var isLast = shifts && arrow == places[^1].Arrow;
            if (!isLast && !CheckTransInScreen(contentRT)) continue;
            arrow.Enabled = true;
            // The arrow still points at what was tapped.
            var place = arrow.Rect.AnchoredPosition;
            var most = contentRT.Size / 2 - new Vector2(ArrowMargin);
            var aside = Vector2.Clamp(tapped - shifted, -most, most);
            arrow.Rect.AnchoredPosition = way.X == 0 ? place with { X = aside.X } : place with { Y = aside.Y };
            return true;
        }
        return false;
    }
}
