namespace GameFramework;

/// <summary>What the gems in the piece's slot give.</summary>
public sealed class TipsStoneAttrPanel : TipsChildBasePanel
{
    public override void RefreshPanel(PropsEquipData data)
    {
        if (!EquipModel.StoneDic.TryGetValue(data.EquipType, out var gems)) return;
        for (var socket = 0; socket < gems.Count; socket++)
            AddRow(Describe(PropsBasicData.GetOne(gems[socket].ItemId), isSoulGem: socket == 0));
    }

    private static string Describe(PropsBasicData? gem, bool isSoulGem)
    {
        if (gem == null) return $"<color=#A63032>{TextSystem.GetText(1080513)}</color>";
        // It strengthens the others instead of giving something itself.
        if (isSoulGem) return TextSystem.Format(1080327, EquipTables.SoulBonus(gem.Quality) / 100f);
        return $"<color=#82BDFD>Lv.</color>{gem.PropsTableData.Level}  {AttributeText.Plus(gem.BasicAttributeData)}";
    }
}
