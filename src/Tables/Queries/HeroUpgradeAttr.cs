namespace Zelk.Tables;

/// <summary>An attribute that a hero gains with a level or a star.</summary>
public sealed class HeroUpgradeAttr
{
    /// <summary>The attribute; 0 for a star that brings none.</summary>
    public int ID { get; set; }

    /// <summary>The level or star that brings it.</summary>
    public int Level { get; set; }

    public int Value { get; set; }

    /// <summary>Whether it serves all heroes instead of this one.</summary>
    public bool AllHero { get; set; }
}
