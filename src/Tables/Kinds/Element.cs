namespace Zelk.Tables;

/// <summary>The element of a hit or a buff.</summary>
public enum Element
{
    None = 0,
    Ice = 1,
    Fire = 2,
    Thunder = 3,
    Poison = 4,
    Wind = 5,
}
