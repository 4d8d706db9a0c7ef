namespace Zelk.Tables;

/// <summary>What a column may name outside the tables.</summary>
public enum ContentKind
{
    /// <summary>An id of the text table.</summary>
    Text,

    /// <summary>An attribute with its value, written "9:500" or "Attack% + 5".</summary>
    Attribute,

    Asset,
    Map,
    Sprite,
}
