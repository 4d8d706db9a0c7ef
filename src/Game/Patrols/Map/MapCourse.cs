namespace GameFramework;

/// <summary>
/// The globe of the world map: eight equal segments, each with seven stages on a road that leads into the next. All points lie around the
/// globe's middle, as the first segment has them.
/// </summary>
internal static class MapCourse
{
    public const int MapCount = 8;
    public const int MapStageModBase = 7;
    public const float MapDegree = 45;

    // How far below the middle of the screen the globe turns.
    public const float Depth = 1000;

    /// <summary>How far the globe is turned when a stage of the first segment faces the player.</summary>
    public static readonly float[] StageRotation = [-11, -6, -2, 1.3f, 5.84f, 10, 12];

    /// <summary>Which points of the road are the stages; the last is its end.</summary>
    public static readonly int[] MapStageIndexArray = [0, 37, 83, 114, 134, 170, 208, 264];

    // Where each stage stands on the screen when it faces the player.
    private static readonly Vector2[] seen = [new(75, -300), new(-265, -176), new(70, -52), new(-265, 72), new(70, 196), new(-255, 320), new(60, 436)];

    public static IReadOnlyList<Vector3> Points { get; } = Lay();

    /// <returns>A stage's segment, its place there, and how far the globe is turned to face it.</returns>
    public static (int Map, int Stage, float Angle) GetRotation(int stageID)
    {
        // A client without a player has no stage yet.
        var (map, stage) = Math.DivRem(Math.Max(stageID - 1, 0), MapStageModBase);
        map %= MapCount;
        return (map, stage, StageRotation[stage] + map * MapDegree);
    }

    /// <returns>A stretch of the road, both ends included.</returns>
    /// <param name="from">The first stage.</param>
    /// <param name="to">The last one; 7 is the road's end.</param>
    /// <param name="turn">Degrees that it is turned by.</param>
    public static IReadOnlyList<Vector2> Stretch(int from, int to, float turn = 0)
    {
        var points = new List<Vector2>();
        for (var i = MapStageIndexArray[from]; i <= MapStageIndexArray[to]; i++)
            points.Add(Turned(new(Points[i].X, Points[i].Y), turn));
        return points;
    }

    private static List<Vector3> Lay()
    {
        var stops = new Vector2[MapStageModBase];
        for (var i = 0; i < stops.Length; i++)
            stops[i] = Turned(seen[i] + new Vector2(0, Depth), -StageRotation[i]);
        var points = new List<Vector3>();
        for (var stage = 0; stage < stops.Length; stage++)
        {
            var count = MapStageIndexArray[stage + 1] - MapStageIndexArray[stage];
            for (var i = 0; i < count; i++)
                points.Add(new(stage < stops.Length - 1 ? Between(stops, stage, i / (float)count) : Onward(stops, i / (float)count), 0));
        }
        points.Add(new(Onward(stops, 1), 0));
        return points;
    }

    // A smooth curve through the stages.
    private static Vector2 Between(Vector2[] stops, int stage, float t)
    {
        var (a, b, c, d) = (stops[Math.Max(stage - 1, 0)], stops[stage], stops[stage + 1], stops[Math.Min(stage + 2, stops.Length - 1)]);
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }

    // Around the globe and down to the first stage of the next segment.
    private static Vector2 Onward(Vector2[] stops, float t)
    {
        var (from, to) = (stops[^1], Turned(stops[0], -MapDegree));
        var angle = float.Lerp(MathF.Atan2(from.Y, from.X), MathF.Atan2(to.Y, to.X), t);
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * float.Lerp(from.Length(), to.Length(), t * t * (3 - 2 * t));
    }

    private static Vector2 Turned(Vector2 point, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos);
    }
}
