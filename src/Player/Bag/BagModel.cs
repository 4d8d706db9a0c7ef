using Wire = Com.Zelk.Protocol;

namespace GameFramework;

/// <param name="instanceID">0 for what is only known by its item.</param>
public delegate void OnPropsCountChanged(long instanceID, int tableID, long remainCount);

/// <summary>What the player owns besides the wallet. Filled at login, then changed by the server's pushes.</summary>
public static partial class BagModel
{
    // Everything by item, in the order in which it came; what is never shown is only here.
    private static readonly Dictionary<int, List<PropsBagData>> propsByItem = [];

    private static readonly Dictionary<long, PropsBagData> propsDataDict = [];
    private static readonly List<PropsBagData> findPropsList = [];

    // The server says these apart from the bag and before it, so that a refill must bring them back.
    private static readonly Dictionary<int, long> selectBoxes = [];

    static BagModel() => Statics.Register(typeof(BagModel), () =>
    {
        Clear();
        selectBoxes.Clear();
    }, Connect, isOfAccount: true);

    public static event OnPropsCountChanged? Event_OnPropsCountChanged;

    /// <summary>The contents changed.</summary>
    public static event Action? Event_OnRefreshBag;

    public static void Initialize(Wire.PropsPack bagProtoData)
    {
        Clear();
        foreach (var item in bagProtoData.Equipments)
            if (Add(item.Id, item.ItemId, item.Count) is PropsEquipData piece)
                piece.Take(item);
        foreach (var item in bagProtoData.Boxes)
            Add(item.Id, item.ItemId, item.Count);
        foreach (var item in bagProtoData.Gems)
            Add(item.Id, item.ItemId, item.Count);
        foreach (var item in bagProtoData.Stuffs)
            Add(item.Id, item.ItemId, item.Count);
        foreach (var (id, count) in selectBoxes)
            if (count > 0)
                Add(id, id, count);
        Order();
        EquipModel.Initialize(bagProtoData);
        Event_OnRefreshBag.Raise();
        RefreshCallUIForgingRedDot();
        MagicRingModel.RefreshRedDot();
        HeroModel.RefreshRedDot();
        RunesModel.RefreshGeneralRedDot();
        UserInfoModel.RefreshEquipBoxRecruitRedDot();
        HeroBoxModel.RefreshRecruitRedDot();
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
        selectBoxes[box.ItemId] = box.ItemCount;
        SetPropsCount(box.ItemId, box.ItemId, box.ItemCount);
    }

    /// <summary>Sets how many of something there are. What the bag doesn't hold yet comes in, and 0 takes it out.</summary>
    public static void SetPropsCount(long instanceID, int tableID, long remainCount)
    {
        var entry = propsDataDict.GetValueOrDefault(instanceID == 0 ? tableID : instanceID) ?? FindHidden(tableID);
        if (entry == null && remainCount < 1)
        {
            Debug.LogError($"要添加的道具:{tableID}数量错误:{remainCount}");
            return;
        }
        if (entry == null)
        {
            entry = Add(instanceID, tableID, remainCount);
            if (entry == null) return;
        }
        else if (remainCount == 0) Remove(entry);
        else entry.count = remainCount;
        Order();
        if (entry is PropsEquipData piece) EquipModel.RefreshEquip([piece]);
        TellCount(instanceID, tableID, remainCount);
        Event_OnRefreshBag.Raise();
    }

    /// <summary>Equipment comes in or goes. Thousands of pieces are one change, which is told once for each item.</summary>
    public static void SetPieces(IReadOnlyCollection<Wire.ItemEquip> pieces, bool isAdd)
    {
        var changed = pieces.Select(piece => isAdd ? Add(piece.Id, piece.ItemId, 1) : propsDataDict.GetValueOrDefault(piece.Id)).OfType<PropsEquipData>().ToHashSet();
        if (!isAdd) Remove(changed);
        Order();
        EquipModel.RefreshEquip(changed);
        foreach (var item in pieces.Select(static piece => piece.ItemId).Distinct())
            TellCount(0, item, GetPropsCountByID(item));
        Event_OnRefreshBag.Raise();
    }

    /// <returns>How many there are, shown or not. The wallet is not in the bag: <see cref="GameDataUtil"/> knows both.</returns>
    public static long GetPropsCountByID(int id) => Find(id) switch
    {
        null => 0,
        { IsStackable: false, BagTabType: not BagTabType.NotDisplay } => propsByItem[id].Count,
        var stack => stack.count,
    };

    /// <returns>The stack, or the piece that came last.</returns>
    public static PropsBagData? GetPropsByID(int id) => Find(id) is { BagTabType: not BagTabType.NotDisplay } entry ? entry : null;

    public static PropsBagData? GetPropsByInstanceID(long instanceID) => propsDataDict.GetValueOrDefault(instanceID);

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
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.PropsCombine1010)) return;
        var isValid = false;
        foreach (var entry in propsDataList)
            isValid |= entry.PropsCombineTableData is { } combination && entry.PropType != ItemType.Equip && entry.count >= combination.ComNum;
        RedDotManager.SetValid(RedDotDefine.GemstoneCompoundBtn, isValid, false);
    }

    private static void TellCount(long instanceID, int tableID, long count) => Event_OnPropsCountChanged.RaiseWith((instanceID, tableID, count),
        static (listener, change) => listener(change.instanceID, change.tableID, change.count));

    private static void Connect()
    {
        Event_OnPropsCountChanged += static (_, _, _) => RefreshCallUIForgingRedDot();
        RedDotManager.Event_Refresh += static () => RedDotManager.Restore(RedDotDefine.Bag);
    }

    private static PropsBagData? Find(int id) => propsByItem.GetValueOrDefault(id) is [.., var last] ? last : null;

    private static PropsBagData? FindHidden(int id) => Find(id) is { BagTabType: BagTabType.NotDisplay } entry ? entry : null;

    /// <returns>None for an item that this client doesn't know, which must not cost the player the rest.</returns>
    private static PropsBagData? Add(long instanceID, int id, long count)
    {
        if (PropsBasicData.GetOne(id) is not { } item)
        {
            Debug.LogError($"ID:{id}配置不存在");
            return null;
        }
        var entry = item.PropType == ItemType.Equip ? new PropsEquipData(id, 1) : new PropsBagData(id);
        (entry.instanceID, entry.count) = (instanceID, count);
        if (entry.BagTabType != BagTabType.NotDisplay)
        {
            if (!propsDataDict.TryAdd(entry.Key, entry)) return null;
            propsDataList.Add(entry);
            if (entry is PropsEquipData piece) equipDataList.Add(piece);
            else TabOf(entry.BagTabType)?.Add(entry);
        }
        if (!propsByItem.TryGetValue(id, out var ofItem)) propsByItem[id] = ofItem = [];
        ofItem.Add(entry);
        return entry;
    }

    private static void Remove(PropsBagData entry)
    {
        propsByItem[entry.id].Remove(entry);
        if (entry.BagTabType == BagTabType.NotDisplay) return;
        propsDataDict.Remove(entry.Key);
        propsDataList.Remove(entry);
        if (entry is PropsEquipData piece) equipDataList.Remove(piece);
        else TabOf(entry.BagTabType)?.Remove(entry);
    }

    private static void Remove(HashSet<PropsEquipData> pieces)
    {
        foreach (var item in pieces.Select(static piece => piece.id).Distinct())
            propsByItem[item].RemoveAll(IsGone);
        foreach (var piece in pieces)
            propsDataDict.Remove(piece.Key);
        propsDataList.RemoveAll(IsGone);
        equipDataList.RemoveAll(IsGone);

        bool IsGone(PropsBagData entry) => entry is PropsEquipData piece && pieces.Contains(piece);
    }

    private static void Clear()
    {
        propsByItem.Clear();
        propsDataDict.Clear();
        ClearLists();
    }
}
