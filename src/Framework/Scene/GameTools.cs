namespace GameFramework;

/// <summary>Helpers for lists and for the tree of objects.</summary>
public static partial class GameTools
{
    /// <summary>Shuffles in place, each place in turn drawing a new one.</summary>
    public static void RandomSort<T>(List<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var item = list[i];
            list.RemoveAt(i);
            list.Insert(GameLogic.Random(0, list.Count), item);
        }
    }

    /// <summary>Takes all children away and destroys them.</summary>
    /// <param name="t">Their parent.</param>
    /// <param name="includeInActive">Without it children that are switched off live on at the root of the scene.</param>
    public static void DestroyChildren(Transform t, bool includeInActive)
    {
        while (t.ChildCount > 0)
        {
            var child = t.Children[0];
            child.SetParent(null, keepWorld: true);
            if (includeInActive || child.SceneObject.IsActive) child.SceneObject.Destroy();
        }
    }

    /// <summary>Puts an object under another, at its very place, upright and at its plain size.</summary>
    public static void SetParentNormal(Transform child, Transform? parent)
    {
        child.SetParent(parent);
        (child.LocalPosition, child.LocalScale, child.LocalRotation) = (Vector3.Zero, Vector3.One, Quaternion.Identity);
        if (child is RectTransform rect) rect.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Moves an object and all below it to another layer.</summary>
    public static void ChangeChildLayer(SceneObject o, int layer) => o.SetLayerOfTree(layer);
}
