namespace GameFramework;

/// <summary>A prize of the ring box.</summary>
public sealed class PropsRingBoxItem : PropsRewardItem;
