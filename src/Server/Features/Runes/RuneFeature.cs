/*
 * Raises two sorts of runes for payment and reports each rise to the conditions that count them.
 * Weapon runes live in groups in WeaponSlotOutNotify, where Prepare adds the groups that are
 * missing; the player picks the group and chance picks the slot. General runes live in RuneState
 * and rise by the id that is asked for. Both handlers make their checks before they pay and change
 * levels only after that.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Runes;

/// <summary>Weapon runes, of which luck raises one at a time, and general runes, which rise one by one.</summary>
internal sealed class RuneFeature : Feature
{
    public override void Prepare(Player player)
    {
        var runes = player.State<WeaponSlotOutNotify>();
        foreach (var group in TableDataSystem.GetAllRunesWeaponTableData().Select(row => row.Group).Distinct())
            if (Find(player, group) == null)
                runes.WeaponSlotGroup.Add(new WeaponSlotOutGroupProtocol { WeaponSlotOutGroupId = group });
    }

    [Answers(GameProtocolNumber.CmdWeaponSlotOutLevelUpReq, ModuleName.Rune)]
    public static Answer RaiseWeaponRune(Player player, WeaponSlotOutLevelUpReq request)
    {
        if (Find(player, request.WeaponSlotOutGroupId) is not { } group)
            return ErrorCode.WeaponSlotOutLevelUpError;
        // The table has one step more than can be taken.
        var steps = TableDataSystem.GetAllRunesWeaponGrowupCostTableData();
        // The cost depends on the level of the whole group, not on that of the slot which will
        // rise.
        var step = steps.FirstOrDefault(row => row.Upgrade == group.TotalLevel + 1);
        // Slots at their highest level drop out before the draw, so a payment can't land on a full
        // one. The list must not be empty when the index is drawn below.
        var slots = TableDataSystem.GetAllRunesWeaponTableData()
            .Where(row => row.Group == group.WeaponSlotOutGroupId && LevelOf(group, row.ID) < LevelsOf(row)).ToList();
        // With 11 rows in the table, a group at 9 may still rise to 10, and at 10 it is refused.
        if (step == null || group.TotalLevel >= steps.Count - 1 || slots.Count == 0)
            return ErrorCode.TalentLvMax;
        if (player.Profile.Level < step.NeedLevel)
            return ErrorCode.UserLvNotEnough;
        if (!player.TryPay(out var shortage, ((int)Currency.Gold, step.CostCoin)))
            return shortage;

        // The first is the one that is felt at once.
        var id = slots[group.TotalLevel == 0 ? 0 : player.Random.Next(slots.Count)].ID;
        // A slot gets its entry with its first rise; until then LevelOf reads it as 0.
        var slot = group.WeaponSlot.FirstOrDefault(slot => slot.WeaponSlotOutId == id);
        if (slot == null)
            group.WeaponSlot.Add(slot = new WeaponSlotOutProtocol { WeaponSlotOutId = id });
        slot.Level++;
        // TotalLevel is stored apart from the slot levels and picks the next cost, so both must
        // rise together.
        group.TotalLevel++;
        player.Report(ConditionType.WeaponSlotLvUpCount1039, slot.WeaponSlotOutId);
        player.Report(
            ConditionType.WeaponSlotTotalLv1040, amount: player.State<WeaponSlotOutNotify>().WeaponSlotGroup.Sum(runes => runes.TotalLevel));
        player.Push(player.State<WeaponSlotOutNotify>());
        return Answer.With(new WeaponSlotOutLevelUpResp { WeaponSlotOutGroupId = group.WeaponSlotOutGroupId, WeaponSlot = slot });
    }

    [Answers(GameProtocolNumber.CmdBigTalentLvUpReq, ModuleName.UniversalRune)]
    public static Answer RaiseGeneralRune(Player player, BigTalentLvUpReq request)
    {
        var runes = player.State<RuneState>().GeneralRunes;
        var rune = runes.FirstOrDefault(rune => rune.TalentType == request.BigTalentId);
        // A rune without an entry counts as level 0, so the row looked for is that of level 1.
        var level = (rune?.Level ?? 0) + 1;
        var rows = TableDataSystem.GetAllRune_General().Where(row => row.Group == request.BigTalentId).ToList();
        if (rows.Count == 0)
            return ErrorCode.NoConfig;
        // The group exists but has no row for the next level, which is how the highest level
        // shows; a group without rows was refused above.
        if (rows.Find(row => row.Level == level) is not { } next)
            return ErrorCode.TalentLvMax;
        if (!player.TryPay(out var shortage, next.PropID, ((int)Currency.Gold, next.CostCoin)))
            return shortage;

        // Added only after the payment, so a refused request leaves no entry at level 0.
        if (rune == null)
            runes.Add(rune = new UserTalentProtocol { TalentType = request.BigTalentId });
        rune.Level = level;
        player.Report(ConditionType.TalentLvUp1041, rune.TalentType);
        player.Report(ConditionType.TalentTotalLv1042, amount: runes.Sum(any => any.Level));
        player.Push(new BigTalentUpdateNotify { UserTalent = rune });
        return ErrorCode.NoError;
    }

    private static WeaponSlotOutGroupProtocol? Find(Player player, int group) =>
        player.State<WeaponSlotOutNotify>().WeaponSlotGroup.FirstOrDefault(runes => runes.WeaponSlotOutGroupId == group);

    private static int LevelOf(WeaponSlotOutGroupProtocol group, int id) =>
        group.WeaponSlot.FirstOrDefault(slot => slot.WeaponSlotOutId == id)?.Level ?? 0;

    /// <summary>
    /// The number of growth rows is the highest level: with 5 rows a slot can rise from 0 to 5.
    /// </summary>
    private static int LevelsOf(RunesWeaponTableData slot) =>
        TableDataSystem.GetAllRunesWeaponGrowupTableData().Count(row => row.Group == slot.GrowID);
}
