/*
 * Adds one line with the name and value of the forged attribute, or none when the piece has no
 * such attribute.
 */
namespace GameFramework;

/// <summary>What forging added.</summary>
public sealed class TipsForgingAttrPanel : TipsChildBasePanel
{
    public override void RefreshPanel(PropsEquipData data)
    {
        if (data.ForgingProperty is { } forged) AddRow($"{forged.displayName}  {forged.value}");
    }
}
