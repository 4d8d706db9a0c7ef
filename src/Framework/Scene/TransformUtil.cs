using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Finds objects by name, and turns places in the world into places on a canvas and back.</summary>
public static class TransformUtil
{
    /// <returns>The first descendant of that name, depth first.</returns>
    public static Transform? RecursiveFindChild(Transform parent, string childName)
    {
        foreach (var child in parent.Children)
            if (IsNamed(child, childName)) return child;
            else if (RecursiveFindChild(child, childName) is { } found) return found;
        return null;
    }

    /// <returns>All descendants of that name; one inside another is left out.</returns>
    public static List<Transform> RecursiveFindAllChild(Transform parent, string childName, List<Transform>? list = null)
    {
        list ??= [];
        foreach (var child in parent.Children)
            if (IsNamed(child, childName)) list.Add(child);
            else RecursiveFindAllChild(child, childName, list);
        return list;
    }

    public static Vector2 WorldToCanvasPosition(RectTransform canvasTransform, Camera camera, Vector3 position)
    {
        var view = camera.WorldToViewport(position);
        return (new Vector2(view.X, view.Y) - canvasTransform.Pivot) * canvasTransform.Size;
    }

    public static Vector2 ScreenToCanvasPosition(RectTransform canvasTransform, Vector2 screenPos) => CanvasSpace.ScreenToLocal(canvasTransform, screenPos);

    /// <returns>The point of a plane that a place on the canvas covers; the plane's own point when it is seen edge-on.</returns>
    public static Vector3 CanvasToWorldPosition(RectTransform canvasTransform, Camera camera, Vector2 anchoredPosition, Vector3 planePoint, Vector3 planeNormal)
    {
        var pixels = (anchoredPosition + canvasTransform.Size * canvasTransform.Pivot) / canvasTransform.Size * Display.PixelSize;
        var (origin, direction) = camera.ScreenToRay(pixels);
        var slope = Vector3.Dot(direction, planeNormal);
        return MathF.Abs(slope) < 1e-6f ? planePoint : origin + direction * (Vector3.Dot(planePoint - origin, planeNormal) / slope);
    }

    private static bool IsNamed(Transform transform, string name)
    {
        var own = transform.SceneObject.Name;
        if (own == name) return true;
        if (!own.AsSpan().Trim().SequenceEqual(name)) return false;
        Debug.LogError($"RecursiveFindChild 警告 {own}名称前后有空格！");
        return true;
    }
}
