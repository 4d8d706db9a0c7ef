/*
 * Keeps one angle for a whole circle and works out each follower's place from it on request. Init
 * sets the middle and starts the update that advances the angle; Add and Remove number the
 * followers, and each follower stores its index under this circle's name. GetPosition only reads,
 * so moving there is up to the caller.
 */
namespace GameFramework;

/// <summary>Units that circle another one and keep their places on the circle.</summary>
public sealed class RotateFollowData(int name)
{
    private readonly List<EntityBase> followers = [];
    private EntityBase parent = null!;
    private float rotate;
    private float range;
    private float currentrotate;
    private bool followStarted;

    /// <param name="parent">The unit in the middle.</param>
    /// <param name="rotate">Degrees a frame.</param>
    /// <param name="range">The circle's radius.</param>
    public void Init(EntityBase parent, float rotate, float range)
    {
        (this.parent, this.rotate, this.range, currentrotate) = (parent, rotate, range, 0);
        StartFollow();
    }

    public void StartFollow()
    {
        if (followStarted) return;
        followStarted = true;
        Updater.AddUpdate("RotateFollowData", OnUpdate);
    }

    public void StopFollow()
    {
        followStarted = false;
        Updater.RemoveUpdate("RotateFollowData", OnUpdate);
    }

    public void DeInit() => StopFollow();

    public void Add(EntityBase entity)
    {
        if (followers.Contains(entity)) return;
        followers.Add(entity);
        UpdateEntities();
    }

    public void Remove(EntityBase entity)
    {
        if (followers.Remove(entity)) UpdateEntities();
    }

    /// <returns>The follower's place on the circle.</returns>
    public Vector3 GetPosition(EntityBase entity)
    {
        // With four followers and the circle at 30 degrees, index 1 stands at 120. Math.Max avoids
        // a division by zero while the list is empty.
        var angle = currentrotate + 360f / Math.Max(followers.Count, 1) * entity.GetRotateFollowIndex(name);
        return parent.Position + new Vector3(MathExtend.Sin(angle), 0, MathExtend.Cos(angle)) * range;
    }

    private void UpdateEntities()
    {
        // All are numbered again, so no gap stays: when the middle one of three leaves, index 2
        // becomes 1 and the spacing grows from 120 to 180 degrees.
        for (var i = 0; i < followers.Count; i++)
            followers[i].SetRotateFollowIndex(name, i);
    }

    /// <summary>
    /// A step per update whatever delta is, so the speed follows the update rate.
    /// </summary>
    private void OnUpdate(float delta) => currentrotate = (currentrotate + rotate) % 360;
}
