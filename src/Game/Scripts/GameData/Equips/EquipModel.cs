/*
 * Holds the player's pieces in three collections that have to agree: one sorted list of them, a
 * lookup by instance and a sorted list per type. Worn pieces and socketed gems have dictionaries
 * of their own, keyed by slot type. Initialize empties all of this and refills it from the login
 * message, after BagModel has its records. Later pieces enter through AddEquip, which files them
 * with Take and then sorts, and leave through RemoveEquip.
 */
using Zelk.Tweens;
using Wire = Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's equipment: the pieces, what is worn, the gems in the slots, and the halos of the whole set.</summary>
public static partial class EquipModel
{
    /// <summary>
    /// The stride by which Initialize cuts the server's flat gem list into slots, so it has to
    /// match the server's layout. It is also the starting capacity of a slot's list, not a limit on
    /// its length.
    /// </summary>
    private const int SocketsPerSlot = 6;

    private static readonly Debug logger = new("装备");
    private static readonly List<PropsEquipData> equipDataList = [];
    private static readonly Dictionary<long, PropsEquipData> equipDataDic = [];
    private static readonly Dictionary<EquipType, List<PropsEquipData>> equipTypeDataDict = [];
    private static readonly Dictionary<EquipType, PropsEquipData> wornEquipDict = [];
    private static readonly Dictionary<EquipType, List<Wire.ItemGem>> stoneDic = [];
    private static readonly Dictionary<EquipType, GemStoneType> equipByStoneType = [];

    static EquipModel() => Statics.Register(typeof(EquipModel), Clear, Connect, isOfAccount: true);

    /// <summary>The pieces changed: one came, went or was reset.</summary>
    public static event Action? Event_OnAddEquip;

    public static event Action? Event_OnWearEquip;

    public static event Action? Event_OnEquipUpgrade;

    public static event Action? Event_OnEquipForge;

    public static event Action? Event_OnEquipWash;

    public static event Action? Event_OnEquipWashReplace;

    public static event Action? Event_OnEquipInlayStone;

    /// <summary>
    /// The four halo levels are copied from the login message, not worked out from the pieces, and
    /// return to 0 in Clear.
    /// </summary>
    public static int BreakHaloLevel { get; private set; }

    public static int ForgeHaloLevel { get; private set; }

    public static int WashHaloLevel { get; private set; }

    public static int InlayGemLevel { get; private set; }

    /// <summary>Best pieces first.</summary>
    public static IReadOnlyList<PropsEquipData> EquipDataList => equipDataList;

    public static IReadOnlyDictionary<long, PropsEquipData> EquipDataDic => equipDataDic;

    public static IReadOnlyDictionary<EquipType, List<PropsEquipData>> EquipTypeDataDict => equipTypeDataDict;

    /// <summary>
    /// Holds one piece per type: Take enters a piece that the server reports as worn and thereby
    /// replaces the type's earlier entry.
    /// </summary>
    public static IReadOnlyDictionary<EquipType, PropsEquipData> WornEquipDict => wornEquipDict;

    /// <summary>The gems of each slot by socket; the first socket takes a soul gem, and an empty one holds item 0.</summary>
    public static IReadOnlyDictionary<EquipType, List<Wire.ItemGem>> StoneDic => stoneDic;

    /// <summary>The kind of gem that a slot's other sockets take.</summary>
    public static IReadOnlyDictionary<EquipType, GemStoneType> EquipByStoneType => equipByStoneType;

    /// <summary>The slot and the piece that the player has chosen on the equipment screens.</summary>
    public static EquipType CurSelectEquipType { get; private set; }

    public static PropsEquipData? CurSelectEquipData { get; private set; }

    /// <summary>Starts from what the server says at login. The bag has made the records.</summary>
    public static void Initialize(Wire.PropsPack bagProtoData)
    {
        // Take and InitStone only add or replace, so leftovers of an earlier login would survive
        // without this.
        Clear();
        // The constant row at 77 plus the kind's number lists the slots that take this kind; a
        // kind of value 1 reads row 78. A missing row adds no slots.
        for (var kind = GemStoneType.eAttack; kind <= GemStoneType.eDefend; kind++)
            foreach (var slot in TableDataSystem.GetSingleConstValueTableData(77 + (int)kind)?.IntArray ?? [])
                equipByStoneType[(EquipType)slot] = kind;
        (BreakHaloLevel, ForgeHaloLevel) = (bagProtoData.BreakHalolevel, bagProtoData.ForgeHaloLevel);
        (WashHaloLevel, InlayGemLevel) = (bagProtoData.WashRefineHaloLevel, bagProtoData.InlayGemHaloLevel);
        // An item without an equipment record in the bag is skipped.
        foreach (var item in bagProtoData.Equipments)
            if (BagModel.GetPropsByInstanceID(item.Id) is PropsEquipData data)
                Take(item, data);
        // Take appends at the end, so one sort after the loop is enough for all the pieces.
        Sort();
        // The flat list runs slot by slot. Index 8, for example, gives slot type 8 / 6 + 1 = 2 and
        // socket 8 % 6 = 2.
        for (var i = 0; i < bagProtoData.InlayGems.Count; i++)
            InitStone((EquipType)(i / SocketsPerSlot + 1), bagProtoData.InlayGems[i], i % SocketsPerSlot);
        RunesModel.CalculateAttr(true);
        // Raised once, when pieces, gems and halo levels are all in place, so that listeners don't
        // see a half-filled state.
        Event_OnAddEquip?.Invoke();
        Tweening.After(0.5f, RequestAll).Unscaled();
    }

    public static void InitStone(EquipType equipType, Wire.ItemGem itemGem, int gemPosition)
    {
        // A position past the end appends instead of leaving a gap: position 4 in a list of two
        // gems lands at index 2. New sockets therefore have to be filled in ascending order, as
        // Initialize does.
        var sockets = SocketsOf(equipType);
        if (gemPosition < sockets.Count) sockets[gemPosition] = itemGem;
        else sockets.Add(itemGem);
    }

    /// <summary>A new piece is in the bag.</summary>
    public static void AddEquip(Wire.ItemEquip equipProtoData, PropsEquipData equipData)
    {
        Take(equipProtoData, equipData);
        Sort();
        Event_OnAddEquip?.Invoke();
    }

    /// <summary>A piece is no longer in the bag.</summary>
    public static void RemoveEquip(long instanceID)
    {
        // An unknown instance changes nothing and raises no event. For a known one, the record
        // that comes out leads to the two lists.
        if (!equipDataDic.Remove(instanceID, out var data)) return;
        equipDataList.Remove(data);
        // Take made this list when it filed the piece, so the key is there. Removal keeps the
        // order, and no sort is needed.
        equipTypeDataDict[data.EquipType].Remove(data);
        Event_OnAddEquip?.Invoke();
    }

    public static PropsEquipData? GetPropsByInstanceID(long instanceID) => equipDataDic.GetValueOrDefault(instanceID);

    /// <returns>The battle power of the piece worn in the slot.</returns>
    public static long GetWornEquipData(EquipType equipType) => wornEquipDict.GetValueOrDefault(equipType)?.BattlePower ?? 0;

    /// <summary>
    /// The slot is passed separately because it can be chosen while it has no piece, in which case
    /// the data is null.
    /// </summary>
    public static void SetSelectEquipData(PropsEquipData? propsGameData, EquipType equipType) =>
        (CurSelectEquipData, CurSelectEquipType) = (propsGameData, equipType);

    /// <returns>What the worn pieces teach the hero.</returns>
    public static List<int> GetAllSkills()
    {
        // A new list for each call, so the caller may change it. A skill that two worn pieces
        // share appears twice.
        var skills = new List<int>();
        foreach (var piece in wornEquipDict.Values)
            skills.AddRange(piece.Skills);
        return skills;
    }

    private static void Clear()
    {
        equipDataList.Clear();
        equipDataDic.Clear();
        equipTypeDataDict.Clear();
        wornEquipDict.Clear();
        stoneDic.Clear();
        equipByStoneType.Clear();
        (BreakHaloLevel, ForgeHaloLevel, WashHaloLevel, InlayGemLevel) = (0, 0, 0, 0);
        (CurSelectEquipType, CurSelectEquipData) = (EquipType.None, null);
        ClearTotals();
    }

    /// <summary>
    /// Brings the record up to date from the server's item and files it in the collections. It
    /// leaves the lists unsorted and raises no event; both are up to the caller.
    /// </summary>
    private static void Take(Wire.ItemEquip item, PropsEquipData data)
    {
        data.instanceID = item.Id;
        data.isWorn = item.State == 1;
        data.RefreshForgingAttr(item.ForgeRandomAddAttr);
        data.RefreshWashAttribute(item.WashRefineAddAttr);
        data.RefreshNewWashAttribute(item.NewWashRefineAddAttr);
        RefreshOwnValues(data);

        if (!equipTypeDataDict.TryGetValue(data.EquipType, out var ofSlot)) equipTypeDataDict[data.EquipType] = ofSlot = [];
        // An instance can arrive again, even as the same object. Its old entry leaves both lists
        // first, or the piece would be listed twice; the dictionary entry is simply overwritten.
        if (equipDataDic.TryGetValue(item.Id, out var old))
        {
            equipDataList.Remove(old);
            ofSlot.Remove(old);
        }
        equipDataDic[item.Id] = data;
        equipDataList.Add(data);
        ofSlot.Add(data);
        if (data.isWorn) wornEquipDict[data.EquipType] = data;
    }

    private static void Sort()
    {
        // The overall list and the lists per type share one comparison, so a piece ranks the same
        // way in both. List.Sort isn't stable: pieces that compare as equal may change places.
        equipDataList.Sort(BagModel.EquipSortCompare);
        foreach (var ofSlot in equipTypeDataDict.Values)
            ofSlot.Sort(BagModel.EquipSortCompare);
    }

    private static List<Wire.ItemGem> SocketsOf(EquipType equipType)
    {
        // The list is made on first use and starts with no gems, since the number passed is only
        // its capacity.
        if (!stoneDic.TryGetValue(equipType, out var sockets)) stoneDic[equipType] = sockets = new(SocketsPerSlot);
        return sockets;
    }
}
