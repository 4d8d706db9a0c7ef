namespace GameFramework;

/// <summary>Hands out bullets and takes them back.</summary>
public static class BulletManager
{
    /// <summary>How high above somebody a bullet begins that falls from the sky.</summary>
    public const float OutOfScreenY = 15;

    private static readonly Dictionary<int, BehaviourPool<BulletBase>> bulletPoolDict = [];

    static BulletManager() => Statics.Register(typeof(BulletManager), bulletPoolDict.Clear);

    /// <summary>The shooter and the bullet.</summary>
    public static event Action<EntityBase, BulletBase>? Event_OnBulletSpawn;

    /// <param name="entity">The shooter.</param>
    /// <param name="bulletID">Which bullet.</param>
    /// <param name="angle">Degrees, clockwise from +z.</param>
    /// <param name="inheritEntityAttribute">Whether it has its shooter's attributes.</param>
    /// <param name="warningDataTargetPosition">Where the warning said it would strike; zero for none.</param>
    /// <param name="bulletIndex">Which of the shooter's muzzles it takes.</param>
    /// <param name="bulletGameData">How it flies; none takes the shooter's weapon.</param>
    /// <returns>None when there is no such bullet.</returns>
    public static BulletBase? GetBullet(EntityBase entity, int bulletID, float angle, bool inheritEntityAttribute, Vector3 warningDataTargetPosition, int bulletIndex,
        BulletGameData? bulletGameData)
    {
        if (!bulletPoolDict.TryGetValue(bulletID, out var pool) || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<BulletBase>("Bullet_" + bulletID) is not { } template) return null;
            bulletPoolDict[bulletID] = pool = new BehaviourPool<BulletBase>(template, GameNode.PoolRoot, GameNode.Bullet);
        }
        var bullet = pool.GetInstance();
        bullet.Init(entity, bulletID, bulletGameData);
        bullet.SetDirection(angle);
        Place(bullet, entity, warningDataTargetPosition, bulletIndex);
        bullet.BulletAttributeData.Init(entity, inheritEntityAttribute);
        bullet.BulletAttributeData.ApplyAttributes(bullet.Data.attributes);
        bullet.DrawCounts();
        bullet.SetLastBullet(entity.entityData.mLastBullet);
        entity.entityData.mLastBullet = bullet;
        Event_OnBulletSpawn.Raise(entity, bullet);
        return bullet;
    }

    public static void RecycleBullet(int bulletID, BulletBase bullet) => bulletPoolDict.GetValueOrDefault(bulletID)?.RecycleInstance(bullet);

    public static void RecycleAllBullet()
    {
        foreach (var pool in bulletPoolDict.Values)
            foreach (var bullet in pool.AllOutPoolInstance.ToArray())
                if (bullet.IsAlive())
                    bullet.DeInit();
    }

    private static void Place(BulletBase bullet, EntityBase entity, Vector3 warned, int bulletIndex)
    {
        var hasWarning = warned.LengthSquared() >= 1e-10f;
        var sky = new Vector3(0, OutOfScreenY, 0);
        Vector3? place = bullet.Data.startPoint switch
        {
            BulletStartPoint.BulletSpawnPoint => entity.GetBulletSpawnNode(bulletIndex).Position,
            BulletStartPoint.TargetPosition => hasWarning ? warned : entity.attackCtrl.TargetFootPosition,
            BulletStartPoint.TargetHeadTopOutOfScreen => (hasWarning ? warned : entity.attackCtrl.TargetBodyPosition) + sky,
            BulletStartPoint.ShooterBodyCenter => entity.mountNode.bodyCenter.Position,
            BulletStartPoint.ShooterGround => entity.mountNode.entityObject.Position,
            BulletStartPoint.ShooterHeadTop => entity.mountNode.headTop.Position + sky,
            _ => null,
        };
        if (place is { } known) bullet.Transform.Position = known;
    }
}
