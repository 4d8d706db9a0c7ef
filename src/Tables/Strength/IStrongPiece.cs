namespace Zelk.Tables;

/// <summary>A piece of equipment with everything that makes it strong.</summary>
public interface IStrongPiece
{
    AttributeData? BasicAttributeData { get; }

    /// <summary>What its level brings.</summary>
    AttributeData? UpgradeAttributeData { get; }

    IReadOnlyList<AttributeData> QualityAttributeData { get; }

    AttributeData? ForgingProperty { get; }

    IReadOnlyList<EquipWashGameData> WashPropertys { get; }
}
