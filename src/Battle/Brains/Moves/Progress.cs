namespace GameFramework;

/// <summary>Notices when a unit that wants to go on is held up.</summary>
internal struct Progress
{
    private const float LookSeconds = 0.25f;
    private const float LeastShareOfSpeed = 0.25f;

    private Vector3 place;
    private float lookTimer;

    /// <summary>For how long it hasn't got on.</summary>
    public float HeldSeconds { get; private set; }

    public void Begin(Vector3 from) => (place, lookTimer, HeldSeconds) = (from, 0, 0);

    /// <returns>Whether it has just looked.</returns>
    public bool Look(Vector3 now, float speed)
    {
        lookTimer += Updater.delta;
        if (lookTimer < LookSeconds) return false;
        var isHeld = ((now - place) with { Y = 0 }).Length() < speed * lookTimer * LeastShareOfSpeed;
        (HeldSeconds, place, lookTimer) = (isHeld ? HeldSeconds + lookTimer : 0, now, 0);
        return true;
    }
}
