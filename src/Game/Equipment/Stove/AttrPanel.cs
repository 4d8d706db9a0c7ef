/*
 * Fills one row for each washed attribute and sums up their battle power, where an entry without
 * AttributeData counts as 0.
 */
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A set of washed attributes with what it is worth.</summary>
public sealed class AttrPanel : BindableBehaviour
{
    private readonly List<StoveAttrItem> attrItems = [];
    private Label battlePower = null!;
    private StoveAttrItem attrItemTemplate = null!;
    private RectTransform attrItemParent = null!;

    public void InitPanel(IReadOnlyList<EquipWashGameData> properties)
    {
        battlePower.SetText($"{properties.Sum(static entry => entry.AttributeData?.BattlePower ?? 0)}");
        attrItemTemplate.SceneObject.SetActive(false);
        // Rows are kept for reuse and only added when short. After 4 attributes, a set of 2 still
        // has 4 rows, and the loop below hides the last two.
        while (attrItems.Count < properties.Count)
            attrItems.Add(attrItemTemplate.Clone(attrItemParent));
        for (var i = 0; i < attrItems.Count; i++)
        {
            attrItems[i].SceneObject.SetActive(i < properties.Count);
            if (i < properties.Count && properties[i].AttributeData is { } washed)
                attrItems[i].Init(washed.displayName, "+" + washed.ValueText, AttributeText.Readable(ColorUtil.ToColor(properties[i].AttrColor)));
        }
    }
}
