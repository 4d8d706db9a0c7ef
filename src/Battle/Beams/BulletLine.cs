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

    /// <summary>The bullets are too far apart: the beam gives itself up.</summary>
    public Action? OverDistance { get; set; }

    public void Init(BulletBase bullet, BulletBase lastbullet)
    {
        (mBullet, mLastBullet) = (bullet, lastbullet);
        Transform.Position = Vector3.Zero;
        UpdateEffect(bullet, lastbullet);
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
        if (mBullet.IsAlive() && mLastBullet.IsAlive() && Vector3.Distance(mBullet.Transform.Position, mLastBullet.Transform.Position) <= MostDistance) UpdateEffect(mBullet, mLastBullet);
        else Cache();
    }

    private void UpdateEffect(BulletBase bullet, BulletBase last)
    {
        var (from, to) = (bullet.Transform.Position, last.Transform.Position);
        (BulletLineStart.Transform.Position, BulletLineEnd.Transform.Position) = (from, to);
        Beam.Draw(BulletLining, from, to);
        BulletLineStart.Transform.LookAt(to);
        BulletLineEnd.Transform.LookAt(from);
    }
}
