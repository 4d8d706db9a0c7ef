namespace GameFramework;

/// <summary>An attribute of a ring, now and after the next step.</summary>
public sealed class RingAttrItem : NextAttrItem;
