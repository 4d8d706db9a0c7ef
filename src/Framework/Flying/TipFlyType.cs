namespace GameFramework;

/// <summary>Where a flight begins.</summary>
public enum TipFlyType
{
    /// <summary>At a place of the battle's map.</summary>
    Map2DToUI = 0,

    /// <summary>At a widget.</summary>
    UIToUI = 1,
}
