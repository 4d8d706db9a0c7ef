/*
 * Works out a velocity within a disc of the given radius that keeps to a set of half planes.
 * linearProgram2 takes the lines one after another and has linearProgram1 move the result onto a
 * line that it breaks. When it returns less than the number of lines, linearProgram3 can go on
 * from that line and that result, solving smaller problems through linearProgram2 again. Line
 * directions must have length 1, or the distances come out wrong.
 */
namespace GameFramework;

/// <summary>Finds the velocity nearest to the wanted one that all lines allow.</summary>
internal static class Programs
{
    /// <summary>The best place on one line that the earlier ones allow.</summary>
    /// <returns>False when there is none.</returns>
    public static bool linearProgram1(ReadOnlySpan<Line> lines, int lineNo, float radius, Vector2 optVelocity, bool directionOpt, ref Vector2 result)
    {
        var line = lines[lineNo];
        var dot = Vector2.Dot(line.point, line.direction);
        var discriminant = RVOMath.sqr(dot) + RVOMath.sqr(radius) - RVOMath.absSq(line.point);
        if (discriminant < 0) return false;
        var root = MathF.Sqrt(discriminant);
        // The stretch of the line inside the disc, in steps along its direction: point (0, 3),
        // direction (1, 0) and radius 5 give -4 to 4.
        var (left, right) = (-dot - root, -dot + root);
        for (var i = 0; i < lineNo; i++)
        {
            var denominator = RVOMath.det(line.direction, lines[i].direction);
            var numerator = RVOMath.det(lines[i].direction, line.point - lines[i].point);
            if (MathF.Abs(denominator) <= RVOMath.RVO_EPSILON)
            {
                // Parallel lines don't cross, so this one lies wholly on the forbidden side of the
                // other or is not limited by it.
                if (numerator < 0) return false;
                continue;
            }
            var t = numerator / denominator;
            // An earlier line through (2, 0) with direction (0, 1) gives t = 2 / 1, which cuts -4
            // to 4 down to -4 to 2.
            if (denominator >= 0) right = MathF.Min(right, t);
            else left = MathF.Max(left, t);
            if (left > right) return false;
        }
        var best = directionOpt
            ? Vector2.Dot(optVelocity, line.direction) > 0 ? right : left
            : Math.Clamp(Vector2.Dot(line.direction, optVelocity - line.point), left, right);
        result = line.point + best * line.direction;
        return true;
    }

    /// <returns>The first line that can't be kept; their number when all are.</returns>
    public static int linearProgram2(ReadOnlySpan<Line> lines, float radius, Vector2 optVelocity, bool directionOpt, ref Vector2 result)
    {
        // With directionOpt the wish is a direction of length 1, and the search starts on the rim
        // of the disc.
        if (directionOpt) result = optVelocity * radius;
        else if (RVOMath.absSq(optVelocity) > RVOMath.sqr(radius)) result = RVOMath.normalize(optVelocity) * radius;
        else result = optVelocity;
        for (var i = 0; i < lines.Length; i++)
        {
            // Above 0 it tells how far the result lies on the forbidden side; the best place left
            // is then on this line itself.
            if (RVOMath.det(lines[i].direction, lines[i].point - result) <= 0) continue;
            var before = result;
            if (linearProgram1(lines, i, radius, optVelocity, directionOpt, ref result)) continue;
            result = before;
            return i;
        }
        return lines.Length;
    }

    /// <summary>When not all lines can be kept: breaks them as little as possible.</summary>
    public static void linearProgram3(ReadOnlySpan<Line> lines, int numObstLines, int beginLine, float radius, List<Line> projLines, ref Vector2 result)
    {
        var distance = 0f;
        for (var i = beginLine; i < lines.Length; i++)
        {
            // A line broken no more than the worst one so far changes nothing.
            if (RVOMath.det(lines[i].direction, lines[i].point - result) <= distance) continue;
            projLines.Clear();
            // The first numObstLines stay as they are and so don't give way; each other line is
            // replaced by the border up to which it is broken no more than line i.
            for (var j = 0; j < i; j++)
                if (j < numObstLines) projLines.Add(lines[j]);
                else if (Between(lines[i], lines[j]) is { } between) projLines.Add(between);
            var before = result;
            var away = new Vector2(-lines[i].direction.Y, lines[i].direction.X);
            if (linearProgram2(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(projLines), radius, away, true, ref result) < projLines.Count) result = before;
            distance = RVOMath.det(lines[i].direction, lines[i].point - result);
        }
    }

    /// <summary>
    /// On the left of the returned line b is broken no more than a. It runs through their crossing,
    /// or midway between opposite parallels; parallels that point the same way give null and set no
    /// limit.
    /// </summary>
    private static Line? Between(Line a, Line b)
    {
        var determinant = RVOMath.det(a.direction, b.direction);
        Vector2 point;
        if (MathF.Abs(determinant) > RVOMath.RVO_EPSILON) point = a.point + RVOMath.det(b.direction, a.point - b.point) / determinant * a.direction;
        else if (Vector2.Dot(a.direction, b.direction) > 0) return null;
        else point = 0.5f * (a.point + b.point);
        return new(point, RVOMath.normalize(b.direction - a.direction));
    }
}
