using Zelk.Graphics;

namespace GameFramework;

/// <summary>Lets the icons of what the player gains fly to where they are counted.</summary>
public static class TipFlyManager
{
    private const float DelayTime = 0.5f;
    private const int ActionPointsPerIcon = 5;

    private static readonly List<TipFly> tipList = [];
    private static BehaviourPool<TipFly>? uiPool;

    static TipFlyManager() => Statics.Register(typeof(TipFlyManager), static () =>
    {
        tipList.Clear();
        (uiPool, MapCamera) = (null, null);
    });

    /// <summary>Sees the battle's map; a battle sets it. Without one the first camera does.</summary>
    public static Camera? MapCamera { get; set; }

    /// <summary>Once, after the tips canvas was made.</summary>
    public static void Init()
    {
        Updater.AddUpdate("TipFlyManager", OnUpdate, true);
        uiPool = new(AssetSystem.Load<TipFly>("TipFlyUI")!, GameNode.PoolRoot, GameNode.TipsDynamicUIContainer);
    }

    /// <summary>Sends one icon on its way with the next frame.</summary>
    /// <param name="id">The item.</param>
    /// <param name="count">The amount it stands for.</param>
    /// <param name="startWorldPos">In the space that the type says.</param>
    /// <param name="endWorldPos">A widget's place.</param>
    /// <param name="type">Where it begins.</param>
    /// <param name="callBack">On arrival.</param>
    /// <param name="tipFlyCount">How many icons fly together.</param>
    /// <param name="startScale">Its size at the start.</param>
    /// <param name="endScale">Its size on arrival.</param>
    public static TipFlyMessage PlayOneFly(int id, int count, Vector3 startWorldPos, Vector3 endWorldPos, TipFlyType type,
        Action<TipFlyMessage>? callBack, int tipFlyCount = 1, float startScale = 1, float endScale = 1)
    {
        var message = new TipFlyMessage
        {
            id = id,
            count = count,
            sprite = SpriteAtlasSystem.GetProps(id),
            callback = callBack,
            tipFlyCount = tipFlyCount,
            startScale = startScale,
            endScale = endScale,
            startPos = FindPlace(startWorldPos, type),
            endPos = FindPlace(endWorldPos, TipFlyType.UIToUI),
        };
        if (uiPool?.GetInstance() is not { } fly) return message;
        fly.SetData(message);
        AddTipFly(fly);
        return message;
    }

    /// <summary>Shares an amount out among several icons; the last one brings what is left over.</summary>
    public static void PlayMultipleFly(int id, int count, Vector3 startPostion, Vector3 endPostion, TipFlyType type,
        Action<TipFlyMessage>? callBack, float startScale = 1, float endScale = 1)
    {
        var icons = CountIcons(id, count);
        for (var i = 1; i <= icons; i++)
            PlayOneFly(id, count / icons + (i == icons ? count % icons : 0), startPostion, endPostion, type, callBack, icons, startScale, endScale);
    }

    public static void AddTipFly(TipFly fly) => tipList.Add(fly);

    public static void RecycleTipFly(TipFly fly) => uiPool?.RecycleInstance(fly);

    /// <summary>Ends all flights without an arrival.</summary>
    public static void ClearAllTipFly()
    {
        tipList.Clear();
        foreach (var fly in uiPool?.AllOutPoolInstance.ToArray() ?? [])
            fly.ClearAnimation();
    }

    public static void OnUpdate(float delta)
    {
        if (tipList.Count == 0) return;
        var first = tipList[0].Data.startPos;
        var waiting = 0;
        for (var i = 0; i < tipList.Count; i++)
        {
            var fly = tipList[i];
            if (i > 0 && fly.DelayForSamePoint && Vector3.Distance(fly.Data.startPos, first) < 1) waiting++;
            fly.Data.delayTime = DelayTime * waiting;
            fly.StartPlay();
        }
        tipList.Clear();
    }

    private static int CountIcons(int id, int count) => id == (int)Currency.ActionPoint
        ? Math.Max(0, (count + ActionPointsPerIcon - 1) / ActionPointsPerIcon)
        : count switch
        {
            <= 0 => 1,
            <= 2 => count,
            <= 25 => 3,
            _ => Math.Clamp(count / 25, 4, 20),
        };

    private static Vector3 FindPlace(Vector3 point, TipFlyType type)
    {
        var canvas = GameNode.TipsDynamicUIContainer;
        if (type == TipFlyType.Map2DToUI && (MapCamera.OrNull() ?? All<Camera>.First) is { } camera)
            return new(TransformUtil.WorldToCanvasPosition(canvas, camera, point), 0);
        return canvas.ToLocalPoint(point) with { Z = 0 };
    }
}
