namespace GameFramework;

/// <summary>Notices when a unit that wants to go on is held up. It may still run about: only getting nearer counts.</summary>
internal struct Progress
{
    private const float LookSeconds = 0.25f;
    private const float LeastShareOfSpeed = 0.25f;

    private Vector3? goal;
    private Vector3 place;
    private float nearest;
    private float lookTimer;

    /// <summary>For how long it hasn't got on.</summary>
    public float HeldSeconds { get; private set; }

    /// <summary>It hardly moves at all.</summary>
    public bool IsStanding { get; private set; }

    /// <returns>Whether it has just looked.</returns>
    public bool Look(EntityBase unit, Vector3 goal, float speed)
    {
        var left = unit.GetHorizontalDistanceTo(goal);
        if (goal != this.goal) (this.goal, place, nearest, lookTimer, HeldSeconds) = (goal, unit.Position, left, 0, 0);
        lookTimer += Updater.delta;
        if (lookTimer < LookSeconds) return false;
        var least = speed * lookTimer * LeastShareOfSpeed;
        HeldSeconds = nearest - left < least ? HeldSeconds + lookTimer : 0;
        IsStanding = unit.GetHorizontalDistanceTo(place) < least;
        (place, nearest, lookTimer) = (unit.Position, MathF.Min(nearest, left), 0);
        return true;
    }
}
