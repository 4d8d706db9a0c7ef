namespace GameFramework;

/// <summary>The people that a magic ring comes from.</summary>
public enum BelongType
{
    None = 0,
    Genius = 1,
    Vevoz = 2,
    People = 3,
}
