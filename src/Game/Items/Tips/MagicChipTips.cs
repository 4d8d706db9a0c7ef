/*
 * Finds the ring that costs the tapped piece and describes it at its highest level and star.
 * ShowProps fills the icon and names through ShowItem, then spreads the lines from Describe over
 * the labels that OnCreated collected. No labels are made here, so lines beyond their number are
 * not shown.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains a piece of a magic ring: what the whole ring gives when it is fully grown.</summary>
public sealed class MagicChipTips : ItemTips<MagicChipTips>
{
    private readonly List<Label> descTexts = [];
    private PropsBasicItem propsBasicItem = null!;
    private Label propsName = null!;
    private Label propsType = null!;
    private Label countText = null!;
    private RectTransform descParent = null!;

    /// <param name="id">The item; the tip closes again for any other than a ring's piece.</param>
    /// <param name="rect">The icon that was tapped.</param>
    public void ShowProps(int id, RectTransform rect)
    {
        // The pattern fails for an unknown ID, where ShowItem returns null, as well as for an item
        // of another tab.
        if (ShowItem(id, propsBasicItem, propsName, propsType, countText) is not { BagTabType: BagTabType.Pieces })
        {
            Hide();
            return;
        }
        var lines = Describe(id);
        // Runs over the labels so that old text goes too: with six labels and four lines, the last
        // two are emptied and hidden.
        for (var i = 0; i < descTexts.Count; i++)
        {
            var isUsed = i < lines.Count;
            descTexts[i].SceneObject.SetActive(isUsed);
            descTexts[i].Text = isUsed ? lines[i] : "";
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        descParent.SceneObject.GetComponentsInTree(descTexts, includeInactive: true);
    }

    private static List<string> Describe(int chip)
    {
        if (TableDataSystem.GetAllRingTableData().FirstOrDefault(row => row.Cost?.id == chip) is not { } ring) return [];
        // The highest ID in the ring's group stands for the last level, and likewise for the star
        // below, so IDs in a group must rise with growth.
        var level = TableDataSystem.GetAllRingUpgradeTableData().Where(row => row.GrowTeam == ring.RingGrowTeamId).MaxBy(static row => row.ID);
        var star = TableDataSystem.GetAllRingStarTableData().Where(row => row.BuffGroup == ring.RingStarGroupId).MaxBy(static row => row.ID);
        var (basic, percents) = (level?.CharacterBasicAttr ?? [], star?.RingAttrPer ?? []);
        // Values and percents are paired by index below, so unequal lengths give no lines at all.
        if (level == null || star == null || basic.Length != percents.Length) return [];

        var lines = new List<string> { Header(1120828, TextSystem.GetText(1120829)) };
        for (var i = 0; i < basic.Length; i++)
        {
            var (given, raised) = (AttributeData.GetOne(basic[i].id, basic[i].value), AttributeData.GetOne(percents[i].id, percents[i].value));
            if (given != null)
                lines.Add($"<color=#8694A4>{given.displayName}:{given.value}</color><color=#1FD8A1>(+{AttributeText.Percent(raised?.percentValue ?? 0)})</color>");
        }
        lines.Add(Header(1120835, TextSystem.Format(1120830, star.BuffLevel)));
        // The cast comes before the multiplication, so the product is worked out in 64 bits: 20
        // with 3 times gives 60.
        if (AttributeData.GetOne(star.PassiveType, (long)star.PassiveNum * star.MaxValidTime) is { } passive)
            lines.Add($"<color=#8694A4>{AttributeText.Plus(passive)}</color>");
        return lines;
    }

    private static string Header(int textID, string reached) =>
        $"<color=#DFE0E1>{TextSystem.GetText(textID)}(</color><color=#FFBE4B>{reached}</color><color=#DFE0E1>)</color>";
}
