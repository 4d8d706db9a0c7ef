/*
 * Works out the equipment badges, one per slot for upgrading, forging, washing and gems, and one
 * each for break-through and combining. Connect ties game events to the LateRefresh objects, each
 * of which pairs a module with the method that sets its badges. The slot badges all go through
 * ForEachSlot, with a test that reads the worn pieces or sockets, the bag and the tables. The
 * combine badge has no such object and is worked out directly in the event.
 */
namespace GameFramework;

/// <summary>The badges that tell the player what can be done with the equipment. Many changes at once cost one look.</summary>
public static partial class EquipModel
{
    /// <summary>
    /// The slots are the EquipType values 1 to 6; the key arrays hold slot 1 at index 0.
    /// </summary>
    private const int Slots = 6;

    private static readonly string[] upgradeKeys = KeysOf(RedDotDefine.StoveUIUpgrade);
    private static readonly string[] forgingKeys = KeysOf(RedDotDefine.StoveUIForging);
    private static readonly string[] washKeys = KeysOf(RedDotDefine.StoveUIWash);
    private static readonly string[] stoneKeys = KeysOf(RedDotDefine.StoveUIStone);

    private static readonly LateRefresh stones = new(ModuleName.EquipStone, RefreshStoneRedDot);
    private static readonly LateRefresh upgrades = new(ModuleName.EquipUpgrade, RefreshUpgradeRedDot);
    private static readonly LateRefresh breaks = new(ModuleName.EquipUpgrade, RefreshBreakRedDot);
    private static readonly LateRefresh forgings = new(ModuleName.EquipForging, RefreshForgingRedDot);
    private static readonly LateRefresh washings = new(ModuleName.EquipWash, RefreshWashRedDot);
    /// <summary>
    /// Must stand below the five fields above: static fields are set in the order of the text, and
    /// placed earlier this array would hold nulls.
    /// </summary>
    private static readonly LateRefresh[] all = [stones, upgrades, breaks, forgings, washings];

    /// <returns>The badge of a slot below that of a kind of work: "A.B" has "A.B.BEquip1" to "A.B.BEquip6".</returns>
    public static string BadgeOf(string tab, EquipType slot) => $"{tab}.{tab[(tab.LastIndexOf('.') + 1)..]}Equip{(int)slot}";

    public static void RefreshUpgradeRedDot() => ForEachSlot(upgradeKeys, HasUpgrade);

    public static void RefreshForgingRedDot() => ForEachSlot(forgingKeys, CanForging);

    public static void RefreshWashRedDot() => ForEachSlot(washKeys, CanWash);

    public static void RefreshStoneRedDot() => ForEachSlot(stoneKeys, HasStoneForSocket);

    /// <summary>All worn pieces must be ready for the next break-through together.</summary>
    public static void RefreshBreakRedDot()
    {
        // There is no row after the last level, and then the badge is off.
        var next = EquipTables.Break(BreakHaloLevel + 1);
        var isValid = next != null && BagModel.GetPropsCountByID(next.PropID) >= next.PropNum;
        // One piece below the condition is enough to put the badge out: with a condition of 20,
        // levels 20, 22 and 19 fail. If next is null, isValid is already false and the row is not
        // read.
        foreach (var piece in wornEquipDict.Values)
            isValid = isValid && piece.Level >= next!.UpCondition;
        RedDotManager.SetValid(RedDotDefine.EquipBreak, isValid, false);
    }

    /// <summary>"Combine all" would find enough copies of a piece.</summary>
    public static void RefreshCallUIForgingRedDot()
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(ModuleName.EquipCombine1007)) return;
        // Spare copies counted by item id, since only copies of the same item add up.
        var unused = new Dictionary<int, int>();
        var isValid = false;
        foreach (var piece in EquipDataList)
        {
            if (!piece.IsSpare || piece.PropsCombineTableData is not { } combination) continue;
            unused[piece.id] = unused.GetValueOrDefault(piece.id) + 1;
            // With 3 copies needed, the third one found makes this true, and later pieces can't
            // undo it.
            isValid |= unused[piece.id] >= combination.ComNum;
        }
        RedDotManager.SetValid(RedDotDefine.EquipCompoundBtn, isValid, false);
    }

    private static void Connect()
    {
        RedDotManager.Event_Refresh += static () => RedDotManager.Restore(RedDotDefine.Equip);
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            // Upgrading and break-through share a module, so unlocking it asks for both.
            foreach (var family in all)
                if (family.Module == module)
                    family.Request();
        };
        // Which item changed is not looked at, as upgrades, break-throughs, forging, washing and
        // gems all depend on the bag.
        BagModel.Event_OnPropsCountChanged += static (_, _, _) => RequestAll();
        UserInfoModel.Event_LevelChanged += upgrades.Request;
        // Only the tests for upgrading and forging compare gold.
        UserInfoModel.Event_GoldChanged += static () =>
        {
            upgrades.Request();
            forgings.Request();
        };
        Event_OnWearEquip += RequestAll;
        Event_OnWearEquip += RefreshCallUIForgingRedDot;
        Event_OnEquipInlayStone += stones.Request;
        // A new level may bring a piece up to the break-through condition.
        Event_OnEquipUpgrade += breaks.Request;
        Event_OnAddEquip += RefreshCallUIForgingRedDot;
        Event_OnEquipUpgrade += RefreshCallUIForgingRedDot;
        Event_OnEquipForge += RefreshCallUIForgingRedDot;
        Event_OnEquipWash += RefreshCallUIForgingRedDot;
    }

    private static void RequestAll()
    {
        foreach (var family in all)
            family.Request();
    }

    /// <summary>
    /// An empty slot, a piece at its maximum or a missing table row gives false before any cost is
    /// compared.
    /// </summary>
    private static bool HasUpgrade(EquipType slot) =>
        wornEquipDict.TryGetValue(slot, out var piece) && !piece.IsMax && piece.NextLevelUpgradeAttributeData != null
        && piece.GetUpgradeTbl is { } row && BagModel.GetPropsCountByID(row.CardCost) >= row.CardNum && UserInfoModel.Gold >= row.CoinCost;

    /// <summary>
    /// A roll that has reached the row's maximum can't be improved, so equality already gives
    /// false.
    /// </summary>
    private static bool CanForging(EquipType slot) =>
        wornEquipDict.TryGetValue(slot, out var piece) && EquipTables.Forging(piece.Quality) is { } row && piece.ForgeAttributeValue < row.RandomMax
        && BagModel.GetPropsCountByID(row.PropID) >= row.Num && UserInfoModel.Gold >= row.CostCoin;

    // The costs are listed from the lowest quality that can be washed on.
    private static bool CanWash(EquipType slot)
    {
        var costs = TableDataSystem.GetConstantRow(Constant.WashingPrices)?.IDTripleValue ?? [];
        if (costs.Length == 0 || !wornEquipDict.TryGetValue(slot, out var piece)) return false;
        // The first cost's id is the lowest quality, and the following ones are taken to rise by
        // one. If it is 3, quality 5 uses index 2, while quality 2 gives -1 and can't be washed.
        var index = piece.Quality - costs[0].id;
        return index >= 0 && index < costs.Length && BagModel.GetPropsCountByID(costs[index].value.id) >= costs[index].value.value;
    }

    private static bool HasStoneForSocket(EquipType slot)
    {
        // A slot without a socket list shows no badge. In the others a single empty socket with a
        // fitting gem in the bag is enough.
        if (!stoneDic.TryGetValue(slot, out var sockets)) return false;
        for (var position = 0; position < sockets.Count; position++)
            if (sockets[position].ItemId == 0 && HasStone(slot, position))
                return true;
        return false;
    }

    // The first socket takes soul gems made for the slot, the others all gems of the slot's kind.
    private static bool HasStone(EquipType slot, int position)
    {
        // A slot with no gem kind assigned matches nothing beyond its first socket.
        foreach (var gem in BagModel.GetPropsByType(ItemType.Gem))
            if (position == 0 ? gem.EquipType == slot && gem.StoneType == GemStoneType.eSoul
                : equipByStoneType.TryGetValue(slot, out var kind) && gem.StoneType == kind)
                return true;
        return false;
    }

    private static void ForEachSlot(string[] keys, Func<EquipType, bool> isValid)
    {
        for (var slot = 1; slot <= Slots; slot++)
            RedDotManager.SetValid(keys[slot - 1], isValid((EquipType)slot), false);
    }

    /// <summary>
    /// Built in slot order, which ForEachSlot relies on when it takes the key at slot - 1.
    /// </summary>
    private static string[] KeysOf(string tab) => [.. Enumerable.Range(1, Slots).Select(slot => BadgeOf(tab, (EquipType)slot))];
}
