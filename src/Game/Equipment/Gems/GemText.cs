namespace GameFramework;

/// <summary>What gem lists say of a gem, and which gems fit where.</summary>
public static class GemText
{
    /// <summary>A soul gem strengthens others, which its description says.</summary>
    public static string Of(PropsBasicData gem) => gem.StoneType == GemStoneType.eSoul || gem.BasicAttributeData is not { } attribute
        ? gem.Des
        : AttributeText.Plus(attribute);

    /// <summary>The first socket takes soul gems made for the slot, the others gems of the slot's kind.</summary>
    public static bool Fits(PropsBasicData gem, EquipType slot, int socket) => socket == 0
        ? gem.StoneType == GemStoneType.eSoul && gem.EquipType == slot
        : EquipModel.EquipByStoneType.TryGetValue(slot, out var kind) && gem.StoneType == kind;
}
