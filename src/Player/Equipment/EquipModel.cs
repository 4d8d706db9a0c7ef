using Zelk.Tweens;
using Wire = Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's equipment: the pieces, what is worn, the gems in the slots, and the halos of the whole set.</summary>
public static partial class EquipModel
{
    private const int SocketsPerSlot = 6;

    private static readonly Debug logger = new("装备");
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

    public static int BreakHaloLevel { get; private set; }

    public static int ForgeHaloLevel { get; private set; }

    public static int WashHaloLevel { get; private set; }

    public static int InlayGemLevel { get; private set; }

    /// <summary>Best pieces first.</summary>
    public static IReadOnlyList<PropsEquipData> EquipDataList => BagModel.EquipDataList;

    public static IReadOnlyDictionary<EquipType, PropsEquipData> WornEquipDict => wornEquipDict;

    /// <summary>The gems of each slot by socket; the first socket takes a soul gem, and an empty one holds item 0.</summary>
    public static IReadOnlyDictionary<EquipType, List<Wire.ItemGem>> StoneDic => stoneDic;

    /// <summary>The kind of gem that a slot's other sockets take.</summary>
    public static IReadOnlyDictionary<EquipType, GemStoneType> EquipByStoneType => equipByStoneType;

    /// <summary>The slot and the piece that the player has chosen on the equipment screens.</summary>
    public static EquipType CurSelectEquipType { get; private set; }

    public static PropsEquipData? CurSelectEquipData { get; private set; }

    /// <summary>Starts from what the server says at login. The bag has the pieces already.</summary>
    public static void Initialize(Wire.PropsPack bagProtoData)
    {
        var (chosen, chosenSlot) = (CurSelectEquipData?.instanceID ?? 0, CurSelectEquipType);
        Clear();
        // After a reconnection the screens go on with what was chosen.
        SetSelectEquipData(GetPropsByInstanceID(chosen), chosenSlot);
        for (var kind = GemStoneType.eAttack; kind <= GemStoneType.eDefend; kind++)
            foreach (var slot in TableDataSystem.GetConstantRow(Constant.AttackGemSlots + (kind - GemStoneType.eAttack))?.IntArray ?? [])
                equipByStoneType[(EquipType)slot] = kind;
        (BreakHaloLevel, ForgeHaloLevel) = (bagProtoData.BreakHalolevel, bagProtoData.ForgeHaloLevel);
        (WashHaloLevel, InlayGemLevel) = (bagProtoData.WashRefineHaloLevel, bagProtoData.InlayGemHaloLevel);
        foreach (var piece in EquipDataList)
            if (piece.isWorn)
                wornEquipDict[piece.EquipType] = piece;
        RefreshUnworn();
        for (var i = 0; i < bagProtoData.InlayGems.Count; i++)
            InitStone((EquipType)(i / SocketsPerSlot + 1), bagProtoData.InlayGems[i], i % SocketsPerSlot);
        RunesModel.CalculateAttr(true);
        Event_OnAddEquip.Raise();
        Tweening.After(0.5f, RequestAll).Unscaled();
    }

    public static void InitStone(EquipType equipType, Wire.ItemGem itemGem, int gemPosition)
    {
        var sockets = SocketsOf(equipType);
        if (gemPosition < sockets.Count) sockets[gemPosition] = itemGem;
        else sockets.Add(itemGem);
    }

    /// <summary>The bag got the pieces, or lost them.</summary>
    public static void RefreshEquip(IEnumerable<PropsEquipData> pieces)
    {
        foreach (var piece in pieces)
            RefreshUnworn(piece);
        Event_OnAddEquip.Raise();
    }

    public static PropsEquipData? GetPropsByInstanceID(long instanceID) => BagModel.GetPropsByInstanceID(instanceID) as PropsEquipData;

    /// <returns>The battle power of the piece worn in the slot.</returns>
    public static long GetWornEquipData(EquipType equipType) => wornEquipDict.GetValueOrDefault(equipType)?.BattlePower ?? 0;

    public static void SetSelectEquipData(PropsEquipData? propsGameData, EquipType equipType) =>
        (CurSelectEquipData, CurSelectEquipType) = (propsGameData, equipType);

    /// <returns>What the worn pieces teach the hero.</returns>
    public static List<int> GetAllSkills()
    {
        var skills = new List<int>();
        foreach (var piece in wornEquipDict.Values)
            skills.AddRange(piece.Skills);
        return skills;
    }

    private static void Clear()
    {
        wornEquipDict.Clear();
        stoneDic.Clear();
        equipByStoneType.Clear();
        (BreakHaloLevel, ForgeHaloLevel, WashHaloLevel, InlayGemLevel) = (0, 0, 0, 0);
        (CurSelectEquipType, CurSelectEquipData) = (EquipType.None, null);
        ClearTotals();
    }

    private static List<Wire.ItemGem> SocketsOf(EquipType equipType)
    {
        if (!stoneDic.TryGetValue(equipType, out var sockets)) stoneDic[equipType] = sockets = new(SocketsPerSlot);
        return sockets;
    }
}
