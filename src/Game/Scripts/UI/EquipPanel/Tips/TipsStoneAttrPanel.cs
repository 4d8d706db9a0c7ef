/*
 * Adds a row for each gem socket of the slot that fits the piece's type, and none if StoneDic has
 * no such slot. The first socket is read as the soul gem's, the others as plain attributes.
 */
namespace GameFramework;

/// <summary>What the gems in the piece's slot give.</summary>
public sealed class TipsStoneAttrPanel : TipsChildBasePanel
{
    private const int SoulGemRow = 81;

    public override void RefreshPanel(PropsEquipData data)
    {
        if (!EquipModel.StoneDic.TryGetValue(data.EquipType, out var gems)) return;
        for (var socket = 0; socket < gems.Count; socket++)
            AddRow(Describe(PropsBasicData.GetOne(gems[socket].ItemId), isSoulGem: socket == 0));
    }

    private static string Describe(PropsBasicData? gem, bool isSoulGem)
    {
        if (gem == null) return $"<color=#A63032>{TextSystem.GetText(1080513)}</color>";
        if (isSoulGem)
        {
            // It strengthens the others instead of giving something itself.
            var strengths = TableDataSystem.GetSingleConstValueTableData(SoulGemRow)?.IDValueArray ?? [];
            // Quality counts from 1, so quality 3 reads entry 2, and one beyond the table gives 0.
            // A value of 250 is shown as 2.5.
            var strength = gem.Quality <= strengths.Length ? strengths[gem.Quality - 1].value : 0;
            return TextSystem.Format(1080327, strength / 100f);
        }
        var attribute = gem.BasicAttributeData;
        return $"<color=#82BDFD>Lv：</color>{gem.PropsTableData.Level}  {AttributeText.Plus(attribute)}";
    }
}
