namespace GameFramework;

/// <summary>The scene's roots that only battles know.</summary>
public static class BattleNodes
{
    private static TileMap? roomTileMap;

    static BattleNodes() => Statics.Register(typeof(BattleNodes), static () => roomTileMap = null);

    extension(GameNode)
    {
        /// <summary>The grid of the current room. Its scene brings it along.</summary>
        public static TileMap? RoomTileMap
        {
            get
            {
                if (roomTileMap.IsAlive()) return roomTileMap;
                roomTileMap = SceneObject.Find("RoomTileMap")?.GetComponent<TileMap>();
                if (roomTileMap == null) Debug.LogError("Main场景中未找到RoomTileMap");
                return roomTileMap;
            }
        }
    }
}
