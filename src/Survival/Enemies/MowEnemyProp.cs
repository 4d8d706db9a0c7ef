namespace GameFramework;

/// <summary>An enemy's attributes.</summary>
public sealed class MowEnemyProp : BaseProp
{
    /// <summary>What the orb it may leave is worth.</summary>
    public int ExpPoint { get; set; }
}
