using Zelk.Graphics;

namespace Common.Util;

public static partial class Utils
{
    /// <summary>Where a point of the world is seen on the canvas of health bars and names.</summary>
    public static Vector2 World2UIPos(Vector3 worldPos) => (TipFlyManager.MapCamera.OrNull() ?? All<Camera>.First) is { } camera
        ? TransformUtil.WorldToCanvasPosition(GameNode.BattleDynamicUIContainer, camera, worldPos)
        : default;

    /// <param name="screenPos">In pixels from the lower left.</param>
    /// <returns>The place on the same canvas.</returns>
    public static Vector2 Screen2UIPos(Vector2 screenPos) => TransformUtil.ScreenToCanvasPosition(GameNode.BattleDynamicUIContainer, screenPos);
}
