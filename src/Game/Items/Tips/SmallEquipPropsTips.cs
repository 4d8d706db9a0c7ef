/*
 * Fills one tip from the data of a piece of equipment: icon, power, name, type, sections and
 * description. An id alone is first turned into new data and then takes the same path.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains a piece of equipment with its sections.</summary>
public sealed class SmallEquipPropsTips : ItemTips<SmallEquipPropsTips>
{
    private readonly EquipSections sections = new();
    private Label descText = null!;
    private Label equipName = null!;
    private Label equipScore = null!;
    private Label equipType = null!;
    private PropsEquipItem equipItem = null!;
    private RectTransform tipsItemParent = null!;

    /// <summary>Shows what a new piece of that kind is like.</summary>
    public void Show(int id) => Show(new PropsEquipData(id, 1));

    public void Show(PropsEquipData data)
    {
        equipItem.Data = data;
        EquipSections.ShowPower(equipScore, data);
        equipName.Text = data.Name;
        equipType.Text = data.EquipTypeName;
        sections.Show(tipsItemParent, data);
        descText.Text = data.Des;
    }

    public override void Hide()
    {
        base.Hide();
        // Show builds the sections under their parent, so hiding takes them away again.
        sections.Clear();
    }
}
