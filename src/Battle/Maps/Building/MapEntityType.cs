namespace GameFramework;

/// <summary>What the id of a map's cell stands for.</summary>
public enum MapEntityType
{
    Obstacle = 0,
    Monster = 1,
    Boss = 2,
    Tower = 3,
}
