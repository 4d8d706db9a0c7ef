/*
 * Keeps the bag in several indexes at once: by key, by item for stacks, by item for single pieces,
 * and apart from these the items that are never shown. Initialize refills everything from a full
 * pack, and SetPropsCount applies a single change. Add and RemoveProps are the two places that
 * keep the indexes in step, so entries should come and go only through them. Changes are ordered
 * first and announced after, and the red dots follow.
 */
using Wire = Com.Zelk.Protocol;

namespace GameFramework;

/// <param name="instanceID">0 for what is only known by its item.</param>
public delegate void OnPropsCountChanged(long instanceID, int tableID, long remainCount);

/// <summary>What the player owns besides the wallet. Filled at login, then changed by the server's pushes.</summary>
public static partial class BagModel
{
    /// <summary>
    /// Filled under entry.Key, and holds the shown items only.
    /// </summary>
    private static readonly Dictionary<long, PropsBagData> propsDataDict = [];
    /// <summary>
    /// One list per item, in the order the pieces came. A list may be empty after its last piece
    /// has gone.
    /// </summary>
    private static readonly Dictionary<int, List<PropsBagData>> unstackablePropsDataDict = [];
    private static readonly Dictionary<int, PropsBagData> stackablePropsDataDict = [];

    // Items that count and are never shown, by item.
    private static readonly Dictionary<int, PropsBagData> notDisplayPropsDataDict = [];

    // The server says these apart from the bag and before it, so that a refill must bring them back.
    private static readonly Dictionary<int, long> selectBoxes = [];

    private static readonly List<PropsBagData> findPropsList = [];

    static BagModel() => Statics.Register(typeof(BagModel), () =>
    {
        Clear();
        // Clear leaves the boxes alone so that Initialize can bring them back; a full reset has to
        // empty them itself.
        selectBoxes.Clear();
    }, Connect, isOfAccount: true);

    public static event OnPropsCountChanged? Event_OnPropsCountChanged;

    /// <summary>The contents changed.</summary>
    public static event Action? Event_OnRefreshBag;

    public static void Initialize(Wire.PropsPack bagProtoData)
    {
        // The pack is the whole bag, so what it doesn't name must be gone before the filling
        // starts.
        Clear();
        foreach (var item in bagProtoData.Equipments)
            if (IsKnown(item.ItemId))
                Put(item.Id, new PropsEquipData(item.ItemId, Math.Max(item.Level, 1)), item.Count);
        // The pieces are in the bag by now and can be found by their instance.
        EquipModel.Initialize(bagProtoData);
        foreach (var item in bagProtoData.Boxes)
            PutNew(item.Id, item.ItemId, item.Count);
        foreach (var item in bagProtoData.Gems)
            PutNew(item.Id, item.ItemId, item.Count);
        foreach (var item in bagProtoData.Stuffs)
            PutNew(item.Id, item.ItemId, item.Count);
        // A box has no instance of its own, so its item's id serves as both. Boxes with a count of
        // 0 stay remembered but don't come in.
        foreach (var (id, count) in selectBoxes)
            if (count > 0)
                PutNew(id, id, count);
        Order();
        Event_OnRefreshBag?.Invoke();
        // Initialize doesn't raise Event_OnPropsCountChanged, on which this dot otherwise depends,
        // so it is called by hand.
        RefreshCallUIForgingRedDot();
        MagicRingModel.RefreshRedDot();
        HeroModel.RefreshRedDot();
        RunesModel.RefreshGeneralRedDot();
        UserInfoModel.RefreshEquipBoxRecruitRedDot();
    }

    /// <summary>Asks the server for the whole bag again.</summary>
    public static void RefreshBag() => NetworkSystem.Send(Wire.GameProtocolNumber.CmdPropsPackReq, null, static data =>
    {
        if (data.isSucceed) Initialize(data.Message<Wire.PropsPackResp>().Pack);
    });

    /// <summary>Takes over all boxes to choose from.</summary>
    public static void InitSelectBoxes(IEnumerable<Wire.SelectBoxProtocal> boxes)
    {
        selectBoxes.Clear();
        foreach (var box in boxes)
            SetSelectBox(box);
    }

    public static void SetSelectBox(Wire.SelectBoxProtocal box)
    {
        // Remembered before the bag is changed, so that the next refill knows the new count even
        // if SetPropsCount returns early.
        selectBoxes[box.ItemId] = box.ItemCount;
        SetPropsCount(box.ItemId, box.ItemId, box.ItemCount);
    }

    /// <summary>Sets how many of something there are. What the bag doesn't hold yet comes in, and 0 takes it out.</summary>
    public static void SetPropsCount(long instanceID, int tableID, long remainCount)
    {
        // Hidden items are found by item alone. Others are found by instance, or by item when the
        // instance is 0: (0, 5, 20) looks under key 5.
        var entry = notDisplayPropsDataDict.GetValueOrDefault(tableID) ?? propsDataDict.GetValueOrDefault(instanceID == 0 ? tableID : instanceID);
        // Nothing is there to change or take out, and a new entry needs a count of at least 1.
        if (entry == null && remainCount < 1)
        {
            Debug.LogError($"要添加的道具:{tableID}数量错误:{remainCount}");
            return;
        }
        // An unknown item ends here without an event; PutPushed relies on this check.
        if (entry == null && !IsKnown(tableID)) return;
        if (entry == null) PutPushed(instanceID, tableID, remainCount);
        else if (remainCount == 0) RemoveProps(entry);
        else entry.count = remainCount;
        Order();
        // The count event goes first, and through Connect it also renews the forging dot.
        Event_OnPropsCountChanged?.Invoke(instanceID, tableID, remainCount);
        Event_OnRefreshBag?.Invoke();
    }

    public static void AddProps(PropsBagData propsData)
    {
        // Only the refresh event follows. The lists are not ordered anew, and the count event is
        // not raised.
        Add(propsData);
        Event_OnRefreshBag?.Invoke();
    }

    public static void RemoveProps(PropsBagData propsData)
    {
        // Hidden items were never put into the other indexes, so there is nothing more to undo.
        if (propsData.BagTabType == BagTabType.NotDisplay)
        {
            notDisplayPropsDataDict.Remove(propsData.id);
            return;
        }
        // Each index must let go of the entry, or a lookup would still find it. No event is raised
        // here; callers see to that.
        propsDataDict.Remove(propsData.Key);
        propsDataList.Remove(propsData);
        TabOf(propsData.BagTabType)?.Remove(propsData);
        if (propsData is PropsEquipData) EquipModel.RemoveEquip(propsData.instanceID);
        // Does nothing for a single piece, whose item is not a key here.
        stackablePropsDataDict.Remove(propsData.id);
        if (unstackablePropsDataDict.TryGetValue(propsData.id, out var instances)) instances.Remove(propsData);
    }

    /// <returns>How many there are, shown or not. The wallet is not in the bag: <see cref="GameDataUtil"/> knows both.</returns>
    public static long GetPropsCountByID(int id)
    {
        // An item is looked for among the hidden ones, then the stacks, then the single pieces.
        if (notDisplayPropsDataDict.TryGetValue(id, out var hidden)) return hidden.count;
        if (stackablePropsDataDict.TryGetValue(id, out var stack)) return stack.count;
        // Pieces are counted by entries, not by their count field: three swords in the list give
        // 3.
        return unstackablePropsDataDict.TryGetValue(id, out var instances) ? instances.Count : 0;
    }

    public static PropsBagData? GetPropsByID(int id) => GetStackablePropsByID(id) ?? GetUnstackablePropsByID(id);

    public static PropsBagData? GetStackablePropsByID(int id) => stackablePropsDataDict.GetValueOrDefault(id);

    /// <returns>The piece that came last.</returns>
    public static PropsBagData? GetUnstackablePropsByID(int id) =>
        unstackablePropsDataDict.TryGetValue(id, out var instances) && instances.Count > 0 ? instances[^1] : null;

    public static PropsBagData? GetPropsByInstanceID(long instanceID) => propsDataDict.GetValueOrDefault(instanceID);

    public static bool HasProps(long instanceID) => propsDataDict.ContainsKey(instanceID);

    /// <returns>One list for all callers, filled anew by each call.</returns>
    public static List<PropsBagData> GetPropsByType(ItemType propType)
    {
        findPropsList.Clear();
        foreach (var entry in propsDataList)
            if (entry.PropType == propType)
                findPropsList.Add(entry);
        return findPropsList;
    }

    /// <summary>Something can be combined into something better.</summary>
    public static void RefreshCallUIForgingRedDot()
    {
        // While the module is locked the dot stays as it was.
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.PropsCombine1010)) return;
        var isValid = false;
        // A stack is enough from ComNum on: with ComNum 3, a count of 3 lights the dot and 2 does
        // not. Equipment is left out.
        foreach (var entry in propsDataList)
            isValid |= entry.PropsCombineTableData is { } combination && entry.PropType != ItemType.Equip && entry.count >= combination.ComNum;
        RedDotManager.SetValid(RedDotDefine.GemstoneCompoundBtn, isValid, false);
    }

    private static void Connect() => Event_OnPropsCountChanged += static (_, _, _) => RefreshCallUIForgingRedDot();

    // One item that this client doesn't know must not cost the player the rest.
    private static bool IsKnown(int id)
    {
        // Logs as well as answers, so each call for an unknown id leaves an error behind.
        var isKnown = PropsBasicData.GetOne(id) != null;
        if (!isKnown) Debug.LogError($"ID:{id}配置不存在");
        return isKnown;
    }

    private static void PutPushed(long instanceID, int tableID, long count)
    {
        // The caller must have checked the item with IsKnown, or this fails on null.
        if (PropsBasicData.GetOne(tableID)!.PropType != ItemType.Equip)
        {
            PutNew(instanceID, tableID, count);
            return;
        }
        // The push carries no level, so a new piece starts at level 1.
        var piece = new PropsEquipData(tableID, 1);
        Put(instanceID, piece, count);
        // EquipModel gets the same object that lies in the bag, so both speak of one piece.
        EquipModel.AddEquip(new() { Id = instanceID, ItemId = tableID, Count = 1, Level = 1 }, piece);
    }

    private static void PutNew(long instanceID, int tableID, long count)
    {
        if (IsKnown(tableID)) Put(instanceID, new PropsBagData(tableID), count);
    }

    /// <summary>
    /// Instance and count are set before Add, which files the entry by its key at once.
    /// </summary>
    private static void Put(long instanceID, PropsBagData entry, long count)
    {
        (entry.instanceID, entry.count) = (instanceID, count);
        Add(entry);
    }

    private static void Add(PropsBagData entry)
    {
        // For hidden items a later entry replaces the earlier one.
        if (entry.BagTabType == BagTabType.NotDisplay)
        {
            notDisplayPropsDataDict[entry.id] = entry;
            return;
        }
        // For shown items the first entry with a key wins. A second is dropped before it reaches
        // any list, so the lists and the dictionary stay alike.
        if (!propsDataDict.TryAdd(entry.Key, entry)) return;
        propsDataList.Add(entry);
        TabOf(entry.BagTabType)?.Add(entry);
        if (entry.IsStackable)
        {
            stackablePropsDataDict[entry.id] = entry;
            return;
        }
        // The first piece of an item creates its list, and later ones join at the end, where
        // GetUnstackablePropsByID looks.
        if (!unstackablePropsDataDict.TryGetValue(entry.id, out var instances)) unstackablePropsDataDict[entry.id] = instances = [];
        instances.Add(entry);
    }

    private static void Clear()
    {
        propsDataDict.Clear();
        unstackablePropsDataDict.Clear();
        stackablePropsDataDict.Clear();
        notDisplayPropsDataDict.Clear();
        ClearLists();
    }
}
