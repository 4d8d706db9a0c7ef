namespace GameFramework;

/// <summary>How an agent keeps clear of polygons: each edge forbids the velocities that would lead into it too soon.</summary>
public sealed partial class Agent
{
    private static readonly Comparison<(float DistanceSq, Obstacle Obstacle)> byDistance = static (a, b) => a.DistanceSq.CompareTo(b.DistanceSq);

    private readonly List<(float DistanceSq, Obstacle Obstacle)> obstacleNeighbors_ = [];

    /// <summary>The edges in reach that face it, the nearest first.</summary>
    public IReadOnlyList<(float DistanceSq, Obstacle Obstacle)> ObstacleNeighbors => obstacleNeighbors_;

    internal void computeObstacleNeighbors(Obstacle[] obstacles)
    {
        obstacleNeighbors_.Clear();
        if (obstacles.Length == 0) return;
        var rangeSq = RVOMath.sqr(timeHorizonObst_ * maxSpeed_ + radius_);
        foreach (var edge in obstacles)
        {
            var (from, to) = (edge.point_, edge.next_.point_);
            if (RVOMath.leftOf(from, to, position_) >= 0) continue;
            var distanceSq = RVOMath.distSqPointLineSegment(from, to, position_);
            if (distanceSq < rangeSq) obstacleNeighbors_.Add((distanceSq, edge));
        }
        obstacleNeighbors_.Sort(byDistance);
    }

    private void AvoidObstacles()
    {
        foreach (var (_, edge) in obstacleNeighbors_)
            if (!IsCovered(edge.point_ - position_, edge.next_.point_ - position_) && Avoid(edge) is { } line)
                orcaLines_.Add(line);
    }

    // Lines of nearer edges may forbid all that this one would.
    private bool IsCovered(Vector2 first, Vector2 second)
    {
        var reach = radius_ / timeHorizonObst_;
        foreach (var line in orcaLines_)
            if (RVOMath.det(first / timeHorizonObst_ - line.point, line.direction) - reach >= -RVOMath.RVO_EPSILON
                && RVOMath.det(second / timeHorizonObst_ - line.point, line.direction) - reach >= -RVOMath.RVO_EPSILON)
                return true;
        return false;
    }

    private Line? Avoid(Obstacle edge)
    {
        var (left, right) = (edge, edge.next_);
        var (toLeft, toRight) = (left.point_ - position_, right.point_ - position_);
        var along = right.point_ - left.point_;
        var share = Vector2.Dot(-toLeft, along) / RVOMath.absSq(along);
        var radiusSq = RVOMath.sqr(radius_);
        var isInLine = RVOMath.absSq(-toLeft - share * along) <= radiusSq;

        // They touch already: only ways out are left. A corner that bends inwards leaves that to its edges.
        if (share < 0 && RVOMath.absSq(toLeft) <= radiusSq) return left.convex_ ? Away(toLeft) : null;
        if (share > 1 && RVOMath.absSq(toRight) <= radiusSq) return right.convex_ && RVOMath.det(toRight, right.direction_) >= 0 ? Away(toRight) : null;
        if (share is >= 0 and <= 1 && isInLine) return new(Vector2.Zero, -left.direction_);

        // Seen from its end an edge is but a corner.
        if (share < 0 && isInLine) right = left;
        else if (share > 1 && isInLine) left = right;
        if (left == right && !left.convex_) return null;
        return AvoidLater(left, right, edge);

        static Line Away(Vector2 corner) => new(Vector2.Zero, RVOMath.normalize(new(-corner.Y, corner.X)));
    }

    // The forbidden velocities lie between two legs, behind a rounded line: the nearest of the three bounds counts.
    private Line? AvoidLater(Obstacle left, Obstacle right, Obstacle edge)
    {
        var leftLeg = left.convex_ ? Leg(left.point_ - position_, 1) : -edge.direction_;
        var rightLeg = right.convex_ ? Leg(right.point_ - position_, -1) : edge.direction_;
        // A leg that points into the neighbouring edge is that edge's matter.
        var isLeftForeign = left.convex_ && RVOMath.det(leftLeg, -left.previous_.direction_) >= 0;
        var isRightForeign = right.convex_ && RVOMath.det(rightLeg, right.direction_) <= 0;
        if (isLeftForeign) leftLeg = -left.previous_.direction_;
        if (isRightForeign) rightLeg = right.direction_;

        var (leftEnd, rightEnd) = ((left.point_ - position_) / timeHorizonObst_, (right.point_ - position_) / timeHorizonObst_);
        var (isCorner, front, reach) = (left == right, rightEnd - leftEnd, radius_ / timeHorizonObst_);
        var onFront = isCorner ? 0.5f : Vector2.Dot(velocity_ - leftEnd, front) / RVOMath.absSq(front);
        var (onLeft, onRight) = (Vector2.Dot(velocity_ - leftEnd, leftLeg), Vector2.Dot(velocity_ - rightEnd, rightLeg));
        if (onFront < 0 && onLeft < 0 || isCorner && onLeft < 0 && onRight < 0) return Round(leftEnd);
        if (onFront > 1 && onRight < 0) return Round(rightEnd);

        var toFront = onFront is < 0 or > 1 || isCorner ? float.PositiveInfinity : RVOMath.absSq(velocity_ - (leftEnd + onFront * front));
        var toLeft = onLeft < 0 ? float.PositiveInfinity : RVOMath.absSq(velocity_ - (leftEnd + onLeft * leftLeg));
        var toRight = onRight < 0 ? float.PositiveInfinity : RVOMath.absSq(velocity_ - (rightEnd + onRight * rightLeg));
        if (toFront <= toLeft && toFront <= toRight) return Beside(leftEnd, -edge.direction_);
        if (toLeft <= toRight) return isLeftForeign ? null : Beside(leftEnd, leftLeg);
        return isRightForeign ? null : Beside(rightEnd, -rightLeg);

        Line Round(Vector2 end)
        {
            var way = RVOMath.normalize(velocity_ - end);
            return new(end + reach * way, new(way.Y, -way.X));
        }

        Line Beside(Vector2 end, Vector2 direction) => new(end + reach * new Vector2(-direction.Y, direction.X), direction);
    }

    // Touches the disc around a corner on its left side (1) or its right one (-1).
    private Vector2 Leg(Vector2 corner, float side)
    {
        var distanceSq = RVOMath.absSq(corner);
        var length = MathF.Sqrt(Math.Max(distanceSq - RVOMath.sqr(radius_), 0));
        return new Vector2(corner.X * length - side * corner.Y * radius_, side * corner.X * radius_ + corner.Y * length) / distanceSq;
    }
}
