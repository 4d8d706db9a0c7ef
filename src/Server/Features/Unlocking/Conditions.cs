using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Unlocking;

/// <summary>What tables ask of a player before something opens.</summary>
internal static class Conditions
{
    private static readonly HashSet<ConditionType> heights =
    [
        ConditionType.PlayerLv1004, ConditionType.PetMaxLv1015, ConditionType.PetMaxBreak1016, ConditionType.PetMaxAdvance1017,
        ConditionType.Tower1024, ConditionType.EquipWarn1032, ConditionType.EquipLvTotalNum1037, ConditionType.FriendNum1038,
        ConditionType.WeaponSlotTotalLv1040, ConditionType.TalentTotalLv1042, ConditionType.BattleFieldTalentTimesActive1045,
        ConditionType.PowerNum1050, ConditionType.ChargeOnceNum1051, ConditionType.GemSetTotalLevel1071, ConditionType.RingTotalLevel1072,
    ];

    /// <summary>Whether a condition asks how high something is, such as a level, and not how often something happened.</summary>
    public static bool IsHeight(ConditionType type) => heights.Contains(type);

    public static bool IsMet(Player player, ConditionType type, int parameter) => type switch
    {
        ConditionType.ConditionStart => true,
        ConditionType.PlayerLv1004 => player.Profile.Level >= parameter,
        ConditionType.PassNormalChapter1021 =>
            TableDataSystem.GetSingleMainStageTableData(parameter) is { } row && StageFeature.IsCompleted(player, row),
        _ => false,
    };
}
