using Wire = Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What becomes of the server's answers to the equipment screens.</summary>
public static partial class EquipModel
{
    /// <summary>The chosen piece is worn now, or its slot is empty.</summary>
    public static void WearEquip(Wire.WearEquipResp data)
    {
        if (CurSelectEquipData is not { } chosen)
        {
            logger.E("An equipment was put on or taken off that nobody chose");
            return;
        }
        if (wornEquipDict.TryGetValue(chosen.EquipType, out var old)) old.isWorn = false;
        chosen.isWorn = data.Wear;
        if (data.Wear) wornEquipDict[chosen.EquipType] = chosen;
        else wornEquipDict.Remove(chosen.EquipType);
        (BreakHaloLevel, ForgeHaloLevel) = (data.BreakHaloLevel, data.ForgeHaloLevel);
        (WashHaloLevel, InlayGemLevel) = (data.WashRefineHaloLevel, data.InlayGemHaloLevel);
        RefreshUnworn();
        RunesModel.CalculateAttr(false);
        Event_OnWearEquip.Raise();
        if (data.Wear && chosen.EquipType == EquipType.Weapon) LocalSaveSystem.SaveUserWeaponTypeIndex((int)chosen.PropsTableData.WeaponType);
    }

    /// <summary>The chosen piece has its new level.</summary>
    public static void EquipUpgrade()
    {
        CalculateAttr();
        Event_OnEquipUpgrade.Raise();
    }

    public static void SetEquipBreakLevel(int level)
    {
        BreakHaloLevel = level;
        RefreshUnworn();
        EquipUpgrade();
    }

    /// <summary>A piece has its new forging roll.</summary>
    public static void EquipForging(int level)
    {
        ForgeHaloLevel = level;
        CalculateAttr();
        Event_OnEquipForge.Raise();
    }

    /// <summary>Washing rolled something for the player to decide on.</summary>
    public static void EquipWash(
        PropsEquipData propsEquipData, IReadOnlyCollection<Wire.ItemAttribute> washRefineAddAttr, IReadOnlyCollection<Wire.ItemAttribute> newWashRefineAddAttr)
    {
        if (propsEquipData.WashPropertys.Count == 0) propsEquipData.RefreshWashAttribute(washRefineAddAttr);
        propsEquipData.RefreshNewWashAttribute(newWashRefineAddAttr);
        Event_OnEquipWash.Raise();
    }

    public static void OnEquipWashReplace(int level)
    {
        WashHaloLevel = level;
        CalculateAttr();
        Event_OnEquipWashReplace.Raise();
    }

    public static void OnEquipReset(PropsEquipData equipData)
    {
        equipData.Reset();
        RefreshEquip([equipData]);
    }

    /// <summary>A gem was put into a socket of the slot, or taken out.</summary>
    public static void EquipInlayStone(EquipType equipType, Wire.InlayGemResp data, int gemPosition, bool isInlay)
    {
        var sockets = SocketsOf(equipType);
        while (sockets.Count <= gemPosition)
            sockets.Add(new Wire.ItemGem());
        sockets[gemPosition] = isInlay ? data.Gem : new Wire.ItemGem();
        InlayGemLevel = data.InlayGemHaloLevel;
        CalculateAttr();
        Event_OnEquipInlayStone.Raise();
    }
}
