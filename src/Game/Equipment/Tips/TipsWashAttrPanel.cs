namespace GameFramework;

/// <summary>What washing brought, in the colour of its luck.</summary>
public sealed class TipsWashAttrPanel : TipsChildBasePanel
{
    public override void RefreshPanel(PropsEquipData data)
    {
        foreach (var wash in data.WashPropertys)
            if (wash.AttributeData is { } washed)
                AddRow($"{washed.displayName}: <color={AttributeText.Readable(wash.AttrColor)}>+{washed.ValueText}</color>");
    }
}
