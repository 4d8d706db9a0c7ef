/*
 * Keeps the halo levels in the player's PropsPack. Refresh derives three of them from forging,
 * washing and gems, so it has to run after each change to one of these, before a reply reads the
 * level. The break halo is different: it is stored progress that Break raises one level at a time
 * for a price.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Equipment;

/// <summary>Levels that reward what all worn pieces, or all inlaid gems, have together.</summary>
internal sealed class Halos : Feature
{
    // A halo level has the id 999 + level.
    private const int NextLevelId = 1000;

    /// <summary>Works the halos out that follow from the equipment alone.</summary>
    public static void Refresh(Player player)
    {
        var equipment = player.State<PropsPack>();
        var gemLevels = equipment.InlayGems.Where((_, place) => !Gems.IsSoulSocket(place)).Sum(Gems.LevelOf);
        equipment.ForgeHaloLevel = EquipTables.ForgingHaloOf(Wearing.Worn(player).Sum(piece => piece.ForgeRandomAddAttr));
        equipment.WashRefineHaloLevel = EquipTables.WashHaloOf(Wearing.Worn(player).Sum(Washing.PowerOf));
        // Each row whose Condition is met adds a level: with conditions of 10, 20 and 30, gem
        // levels of 25 give 2.
        equipment.InlayGemHaloLevel = TableDataSystem.GetAllEquip_GemRing().Count(row => row.Condition <= gemLevels);
    }

    [Answers(GameProtocolNumber.CmdEquipBreakReq, ModuleName.EquipUpgrade)]
    public static Answer Break(Player player)
    {
        var equipment = player.State<PropsPack>();
        // At level 0 this reads id 1000, the row of level 1, and at level 3 id 1003. A missing row
        // means the highest level is reached.
        if (TableDataSystem.GetSingleEquip_Break(NextLevelId + equipment.BreakHalolevel) is not { } next)
            return ErrorCode.EquipBreakMax;
        if (Wearing.Worn(player).Any(piece => piece.Level < next.UpCondition))
            return ErrorCode.EquipBreakNotEnough;
        if (!player.TryPay(out var shortage, (next.PropID, next.PropNum)))
            return shortage;
        equipment.BreakHalolevel++;
        return Answer.With(new EquipBreakResp { BreakHaloLevel = equipment.BreakHalolevel });
    }
}
