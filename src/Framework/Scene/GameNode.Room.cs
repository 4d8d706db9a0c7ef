namespace GameFramework;

public static partial class GameNode
{
    /// <summary>The parent of what belongs to the current room only.</summary>
    public static Transform Room => Get("Room", BattleField);

    /// <summary>The parent of the obstacles and units that the room's map names.</summary>
    public static Transform MapEntity => Get("MapEntity", Room);

    /// <summary>The parent of units that belong to the room but not to its map.</summary>
    public static Transform UnitEntity
    {
        get
        {
            var node = Get("UnitEntity", Room);
            node.LocalPosition = Vector3.UnitZ;
            return node;
        }
    }

    private static Transform Get(string name, Transform parent)
    {
        if (nodes.TryGetValue(name, out var node) && node.IsAlive()) return node.Transform;
        var made = (nodes[name] = new SceneObject(name)).Transform;
        made.SetParent(parent);
        return made;
    }
}
