namespace GameFramework;

/// <summary>Throws drops onto free cells, a few a frame, and has them fly to the hero once they may.</summary>
public static class DropItemMgr
{
    // While monsters fight on, a list gives a drop every third frame.
    private const int FramesPerDrop = 3;
    private const int ChanceToStay = 30;
    private const float Scatter = 0.45f;

    private static readonly GenericPool<DropItemAnimationData> dropItemAnimationPool = new();
    private static readonly Dictionary<int, BehaviourPool<DropItem>> dropItemPoolDict = [];
    private static readonly List<DropItemAnimationData> animationDataList = [];
    private static readonly List<DropItem> dropItemList = [];
    private static readonly Action<float> onUpdate = OnUpdate;
    private static BehaviourPool<DropItemName>? dropItemNamePool;

    static DropItemMgr() => Statics.Register(typeof(DropItemMgr), static () =>
    {
        dropItemAnimationPool.RecycleAllInstance();
        dropItemPoolDict.Clear();
        animationDataList.Clear();
        dropItemList.Clear();
        (dropItemNamePool, absorbEnabled) = (null, false);
    });

    /// <summary>Whether drops may fly to the hero.</summary>
    public static bool absorbEnabled { get; set; }

    /// <summary>All drops that lie or fly.</summary>
    internal static IReadOnlyList<DropItem> Drops => dropItemList;

    public static void Init()
    {
        Updater.RemoveUpdate("DropItemMgr", onUpdate);
        Updater.AddUpdate("DropItemMgr", onUpdate);
    }

    /// <summary>Takes every drop off the ground, in whatever state it is.</summary>
    public static void DeInit()
    {
        dropItemAnimationPool.RecycleAllInstance();
        dropItemNamePool?.RecycleAllInstance();
        foreach (var pool in dropItemPoolDict.Values)
            pool.RecycleAllInstance();
        dropItemList.Clear();
        animationDataList.Clear();
        Updater.RemoveUpdate("DropItemMgr", onUpdate);
    }

    public static void SetAbsorbEnabled(bool enabled) => absorbEnabled = enabled;

    /// <summary>Has the gold that lies or falls now fly to the hero, so that it covers nobody who comes next.</summary>
    public static void DrawInGold()
    {
        foreach (var drop in dropItemList)
            if (drop.Data.type == DropItemType.Gold)
                drop.MarkItemCanBeAbsorb();
    }

    /// <param name="startPosition">Where they are thrown from.</param>
    /// <param name="drops">Kept until all have been thrown.</param>
    /// <param name="radius">How many cells away they may land; further if all of these are taken.</param>
    public static void StartDrop(Vector3 startPosition, List<DropItemGameData> drops, int radius)
    {
        if (drops.Count == 0) return;
        var data = dropItemAnimationPool.GetInstance();
        (data.dropItemDataList, data.startPos, data.gridCenter) = (drops, startPosition, MapCreator.GetRoomXY(startPosition));
        data.gridList.Clear();
        data.gridList.AddRange(MapCreator.GetEmptyGridList(startPosition, radius));
        (data.frame, data.currentIndex) = (Clock.Frame, 0);
        animationDataList.Add(data);
    }

    /// <returns>Whether nothing lies, flies or is still to be thrown.</returns>
    public static bool IsAllDropItemAbsorbed()
    {
        if (animationDataList.Count > 0) return false;
        foreach (var drop in dropItemList)
            if (!drop.Absorbed) return false;
        return true;
    }

    /// <summary>Takes back a drop that the hero has; the last one may open the door.</summary>
    public static void RecycleDropItem(DropItem item)
    {
        if (!dropItemList.Remove(item)) return;
        dropItemPoolDict[(int)item.Data.type].RecycleInstance(item);
        if (item.dropItemName is { } label) dropItemNamePool?.RecycleInstance(label);
        item.dropItemName = null;
        if (animationDataList.Count == 0 && dropItemList.Count == 0) BattleManager.RoomGenerate.CheckToOpenDoor(0);
    }

    private static void OnUpdate(float delta)
    {
        if (animationDataList.Count > 0) Throw(BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(false));
        if (!absorbEnabled) return;
        foreach (var drop in dropItemList)
            drop.MarkItemCanBeAbsorb();
    }

    private static void Throw(bool noEnemy)
    {
        for (var i = 0; i < animationDataList.Count; i++)
        {
            var data = animationDataList[i];
            if (noEnemy || data.frame % FramesPerDrop == 0)
            {
                Spawn(data, noEnemy);
                if (++data.currentIndex >= data.dropItemDataList.Count)
                {
                    animationDataList.RemoveAt(i--);
                    dropItemAnimationPool.RecycleInstance(data);
                }
            }
            data.frame++;
        }
    }

    // A cleared room has no time to lose: its drops fly from where the monster died.
    private static void Spawn(DropItemAnimationData data, bool noEnemy)
    {
        var record = data.dropItemDataList[data.currentIndex];
        if (PoolOf((int)record.type) is not { } pool) return;
        var drop = pool.GetInstance();
        dropItemList.Add(drop);
        drop.Init(record);
        var end = GetRandomEndPosition(data.gridList, data.gridCenter);
        if (noEnemy)
        {
            drop.Transform.Position = data.startPos;
            drop.DropAnimationFinish();
        }
        else
        {
            drop.PlayDropAnimation(data.startPos, end);
        }
        if (record is DropItemPropsData) Label(drop);
    }

    /// <returns>A place on the cell in the middle, or, mostly, on one of the free cells around it; never in a wall.</returns>
    private static Vector3 GetRandomEndPosition(List<Point> cells, Point center)
    {
        // A full room leaves them where the monster stood.
        if ((GameLogic.Random(0, 100) >= ChanceToStay || !MapCreator.IsEmpty(center)) && cells.Count > 0)
            center = cells[GameLogic.Random(0, cells.Count)];
        var place = MapCreator.GetWorldPosition(center);
        var (x, z) = (GameLogic.Random(-Scatter, Scatter), GameLogic.Random(-Scatter, Scatter));
        if (BattleManager.RoomGenerate.CurrentRoom is { } room)
        {
            x += center.x == 0 ? 0.15f : center.x == room.Width - 1 ? -0.15f : 0;
            z += center.y == 0 ? -0.2f : center.y == room.Height - 1 ? 0.2f : 0;
        }
        return new(place.X + x, 0, place.Z + z);
    }

    // Pools go with the scene that their idle objects wait in.
    private static BehaviourPool<DropItem>? PoolOf(int id)
    {
        if (dropItemPoolDict.TryGetValue(id, out var pool) && pool.PoolContainer.IsAlive()) return pool;
        if (AssetSystem.Load<DropItem>("DropItem_" + id) is not { } template) return null;
        return dropItemPoolDict[id] = new(template, GameNode.PoolRoot, GameNode.DropItem);
    }

    private static void Label(DropItem drop)
    {
        if (dropItemNamePool == null || !dropItemNamePool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<DropItemName>("DropItemName") is not { } template) return;
            dropItemNamePool = new(template, GameNode.PoolRoot, GameNode.BattleDynamicUIContainer);
        }
        dropItemNamePool.GetInstance().Init(drop);
    }

    /// <summary>The drops of one monster, while they are being thrown.</summary>
    internal sealed class DropItemAnimationData
    {
        public int frame;
        public int currentIndex;
        public List<DropItemGameData> dropItemDataList = [];
        public readonly List<Point> gridList = [];
        public Point gridCenter;
        public Vector3 startPos;
    }
}
