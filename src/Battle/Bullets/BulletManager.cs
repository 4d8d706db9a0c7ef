namespace GameFramework;


/// <summary>Hands out bullets and takes them back.</summary>
public static class BulletManager
{
    static BulletManager() => Statics.Register(typeof(BulletManager), static () => { });

    /// <summary>The shooter and the bullet.</summary>
    public static event Action<EntityBase, BulletBase>? Event_OnBulletSpawn;

    public static BulletBase? GetBullet(EntityBase entity, int bulletID, float angle, bool inheritEntityAttribute, Vector3 warningDataTargetPosition, int bulletIndex,
        BulletGameData? bulletGameData)
    {
        Event_OnBulletSpawn.Raise(entity, null!);
        return null;
    }

    public static void RecycleBullet(int bulletID, BulletBase bullet) { }

    public static void RecycleAllBullet() { }
}
