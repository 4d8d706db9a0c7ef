namespace GameFramework;

/// <summary>Which neighbours a variant's pattern is held against.</summary>
public enum NeighbourTileType
{
    /// <summary>Those of the tile's own kind.</summary>
    SameTile = 0,

    /// <summary>Those of other kinds.</summary>
    AllTile = 1,
}

/// <summary>A variant of a <see cref="CustomRuleTile"/>, with the pattern of neighbours that it fits. It lies below the tile and stays active.</summary>
public sealed class TilingRule : Component
{
    // The neighbours' bits, row by row as a pattern has them.
    private static readonly int[] bits = [7, 3, 6, 4, 0, 2, 8, 1, 5];

    private int existValue;
    private int noExistValue;
    private SceneObject? sceneObject;
    private SceneObject? sceneObject_Dark;

    /// <summary>
    /// The tile and its neighbours, row by row from y - 1 to y + 1: 0 for any, <see cref="Neighbor.This"/>, or <see cref="Neighbor.NotThis"/>.
    /// </summary>
    [Authored] public int[] neighbors { get; set; } = new int[CustomRuleTile.NeighborCount];

    /// <summary>It has a bright and a dark version.</summary>
    [Authored] public bool isCheckerboardStyle { get; set; }

    /// <summary>The other variants' versions are counted from this one's.</summary>
    [Authored] public bool is_Important { get; set; }

    [Authored] public bool m_brightOrDarkRelative { get; set; } = true;

    [Authored] public NeighbourTileType m_NeighbourTileType { get; set; }

    /// <summary>Shows the variant if its pattern fits.</summary>
    public void ApplyRule(int existSame, int missingSame, int existAll, int missingAll)
    {
        var (exist, missing) = m_NeighbourTileType == NeighbourTileType.SameTile ? (existSame, missingSame) : (existAll, missingAll);
        var visible = (existValue & ~exist) == 0 && (noExistValue & ~missing) == 0;
        sceneObject?.SetActive(visible);
        if (isCheckerboardStyle) sceneObject_Dark?.SetActive(visible);
    }

    /// <summary>Leaves one of the two versions of a variant that fits.</summary>
    public void ApplyBrightOrDark(bool brightOrDark, TilingRule mainRule)
    {
        if (sceneObject is not { IsActive: true }) return;
        var isBright = m_brightOrDarkRelative == mainRule.m_brightOrDarkRelative == brightOrDark;
        sceneObject.SetActive(isBright);
        sceneObject_Dark?.SetActive(!isBright);
    }

    /// <summary>Works the pattern out anew.</summary>
    public void GetSelfValue()
    {
        (existValue, noExistValue) = (0, 0);
        for (var i = 0; i < bits.Length; i++)
        {
            if (neighbors[i] == Neighbor.This) existValue |= 1 << bits[i];
            else if (neighbors[i] == Neighbor.NotThis) noExistValue |= 1 << bits[i];
        }
    }

    protected override void OnCreated() => GetSelfValue();

    public static class Neighbor
    {
        public const int DontCare = 0;
        public const int This = 1;
        public const int NotThis = 2;
    }
}
