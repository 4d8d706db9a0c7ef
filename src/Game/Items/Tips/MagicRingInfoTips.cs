namespace GameFramework;

/// <summary>A large tip about a magic ring: the frame alone.</summary>
public sealed class MagicRingInfoTips : PropsTipsBase;
