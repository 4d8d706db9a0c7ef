/*
 * Writes the bag, the pieces, the gems, the halos and the worn set as text lines, so that two
 * states can be compared as text. Entries with a slot or bag key are sorted by it, since a
 * dictionary promises no order; EquipDataList keeps its own order, which thus counts as part of
 * the state.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class EquipmentState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        .. BagModel.PropsDataList.OrderBy(entry => entry.Key).Select(entry => $"bag {entry.Key} {entry.id} x{entry.count}"),
        .. BagModel.EquipDataList.Select(Describe),
        .. EquipModel.StoneDic.OrderBy(slot => slot.Key).Select(slot => $"gems {slot.Key} {string.Join(' ', slot.Value.Select(gem => gem.ItemId))}"),
        $"halos {EquipModel.BreakHaloLevel} {EquipModel.ForgeHaloLevel} {EquipModel.WashHaloLevel} {EquipModel.InlayGemLevel}",
        $"equipment {EquipModel.BattlePower} {PlayerState.Describe(EquipModel.Worn.All)}",
        $"worn {string.Join(' ', EquipModel.WornEquipDict.OrderBy(slot => slot.Key).Select(slot => slot.Value.instanceID))} {CharacterModel.WeaponType}",
    ];

    /// <summary>
    /// Both the washed values in force and the new ones not yet taken over are written, parted by a
    /// slash.
    /// </summary>
    private static string Describe(PropsEquipData piece) =>
        $"piece {piece.instanceID} {piece.id} level {piece.Level} worn {piece.isWorn} forged {piece.ForgeAttributeValue} values {piece.Attack} {piece.Hp} {piece.Defend} "
        + $"upgrade {piece.UpgradeAttack} {piece.UpgradeHp} {piece.UpgradeDefend} power {piece.BattlePower} "
        + $"washed {PlayerState.Describe(piece.WashPropertys.Select(wash => wash.AttributeData))} / {PlayerState.Describe(piece.NewWashPropertys.Select(wash => wash.AttributeData))}";
}
