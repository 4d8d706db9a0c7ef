using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>A beam between a bullet and the one before it.</summary>
public sealed class BulletLine
{
    private BulletLineCtrl? lineCtrl;

    public void Init(BulletBase bullet, BulletBase lastbullet)
    {
        if (GameLogic.GetInstance("BulletLine")?.GetComponent<BulletLineCtrl>() is not { } made) return;
        lineCtrl = made;
        made.Init(bullet, lastbullet);
        made.OverDistance = DeInit;
    }

    public void DeInit()
    {
        if (lineCtrl is not { } ended) return;
        lineCtrl = null;
        ended.OverDistance = null;
        ended.Cache();
    }
}

/// <summary>The beam itself.</summary>
public sealed class BulletLineCtrl : BindableBehaviour
{
    private const float MostDistance = 1000;

    private SceneObject BulletLineStart = null!;
    private Ray BulletLining = null!;
    private SceneObject BulletLineEnd = null!;
    private BulletBase? mBullet;
    private BulletBase? mLastBullet;
    private int lastShot;
    private Vector3 lastPlace;

    /// <summary>The bullets are too far apart: the beam gives itself up.</summary>
    public Action? OverDistance { get; set; }

    public void Init(BulletBase bullet, BulletBase lastbullet)
    {
        (mBullet, mLastBullet, lastShot) = (bullet, lastbullet, lastbullet.Shot);
        // The one before may have struck already, and fly anew as this one.
        if (lastbullet == bullet || !lastbullet.IsStill(lastShot)) (mLastBullet, lastPlace) = (null, lastbullet.EndPlace);
        Transform.Position = Vector3.Zero;
        UpdateEffect(bullet);
    }

    public void Cache()
    {
        if (mBullet == null) return;
        (mBullet, mLastBullet) = (null, null);
        OverDistance?.Invoke();
        BulletLining.SetPoints();
        GameLogic.RecycleInstance(SceneObject);
    }

    // Also while the fight is paused: the beam stays on its bullets.
    protected override void OnLateUpdate()
    {
        if (mBullet == null) return;
        if (mBullet.IsAlive()) UpdateEffect(mBullet);
        else Cache();
    }

    // Its end stays where the bullet before ended.
    private void UpdateEffect(BulletBase bullet)
    {
        if (mLastBullet.IsAlive() && mLastBullet.IsStill(lastShot)) lastPlace = mLastBullet.Transform.Position;
        var (from, to) = (bullet.Transform.Position, lastPlace);
        if (Vector3.Distance(from, to) > MostDistance)
        {
            Cache();
            return;
        }
        (BulletLineStart.Transform.Position, BulletLineEnd.Transform.Position) = (from, to);
        Beam.Draw(BulletLining, from, to);
        BulletLineStart.Transform.LookAt(to);
        BulletLineEnd.Transform.LookAt(from);
    }
}
