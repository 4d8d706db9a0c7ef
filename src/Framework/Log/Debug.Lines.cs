using Zelk.Graphics.Flats;

namespace GameFramework;

// Lines in the world that show a developer where something is.
public sealed partial class Debug
{
    private const float LineWidth = 0.03f;

    /// <param name="start">In the world.</param>
    /// <param name="end">In the world.</param>
    /// <param name="color">White by itself.</param>
    /// <param name="duration">In seconds; 0 is one frame.</param>
    public static void DrawLine(Vector3 start, Vector3 end, Color? color = null, float duration = 0)
    {
        var line = new SceneObject("DebugLine").AddComponent<Line>();
        line.Width = LineWidth;
        line.Color = color ?? Color.White;
        line.SetPoints(start, end);
        RemoveLater().Forget();

        async Task RemoveLater()
        {
            if (duration > 0) await Wait.Seconds(duration);
            else await Wait.NextFrame();
            if (line.IsAlive()) line.SceneObject.Destroy();
        }
    }

    /// <inheritdoc cref="DrawLine"/>
    public static void DrawRay(Vector3 start, Vector3 direction, Color? color = null, float duration = 0) =>
        DrawLine(start, start + direction, color, duration);
}
