namespace GameFramework;

/// <summary>Has water and tracks look like their neighbours say, and sends the saws off.</summary>
public static partial class MapCreator
{
    private const int NoTile = -1;
    // What is seen through the water's hole keeps its own look.
    private const string WaterHole = "MainStage_Water_Hole";

    public static void RefreshAllTrap()
    {
        foreach (var (cell, grid) in sawDict)
        {
            // Those of earlier waves are on their way.
            if (!IsSawTrack(cell.x, cell.y)) continue;
            if (grid.sawTrack.IsAlive()) RefreshTrack(cell, grid.sawTrack);
            if (grid.saw.OrNull()?.GetComponent<EntityObstacleSaw>() is { } saw) saw.Init(FindSawTrackEnd(cell.x, cell.y));
        }
    }

    public static void RefreshAllWater()
    {
        for (var y = 0; y < tileIDArray.GetLength(0); y++)
            for (var x = 0; x < tileIDArray.GetLength(1); x++)
                if (IsWater(x, y) && entityArray[y, x].OrNull()?.GetComponent<CustomRuleTile>() is { } water)
                    RefreshRuleTile(x, y, WaterID, water, NoTile);
    }

    /// <param name="x">The tile's column.</param>
    /// <param name="y">The tile's row.</param>
    /// <param name="tileID">Neighbours of this kind belong to the tile.</param>
    /// <param name="ruleTile">Shows what fits.</param>
    /// <param name="tileCombineID">So do those of this one.</param>
    public static void RefreshRuleTile(int x, int y, int tileID, CustomRuleTile ruleTile, int tileCombineID)
    {
        var (existSame, missingSame, existAll, missingAll) = (0, 0, 0, 0);
        for (var i = 0; i < neighbourOffsets.Length; i++)
        {
            var (id, bit) = (GetTileID(new Point(x, y) + neighbourOffsets[i]), 2 << i);
            if (id == tileID || id == tileCombineID)
            {
                existSame |= bit;
                continue;
            }
            missingSame |= bit;
            if (id == 0) missingAll |= bit;
            else existAll |= bit;
        }
        ruleTile.Refresh(existSame, missingSame, existAll, missingAll, false);
    }

    // Whoever fights needn't see tracks; whoever builds rooms does.
    private static void RefreshTrack(Point cell, SceneObject track)
    {
        if (!IsEditing)
        {
            foreach (var part in PartsBelow(track))
                part.Enabled = false;
        }
        else if (track.GetComponent<CustomRuleTile>() is { } tile)
        {
            RefreshRuleTile(cell.x, cell.y, SawTrackID, tile, SawCombineID);
        }
    }
}
