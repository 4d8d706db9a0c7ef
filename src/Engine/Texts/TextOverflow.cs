namespace Zelk.Texts;

/// <summary>What happens to a text that is larger than its label.</summary>
public enum TextOverflow
{
    /// <summary>It reaches beyond the rectangle.</summary>
    Spill,

    /// <summary>It is cut off at the rectangle's edge.</summary>
    Clip,

    /// <summary>It ends with dots where the room ends.</summary>
    Ellipsis,

    /// <summary>It becomes smaller until it fits, but not below the label's smallest font size.</summary>
    Shrink,
}
