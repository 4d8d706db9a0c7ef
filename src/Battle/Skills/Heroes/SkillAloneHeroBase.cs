namespace GameFramework;

/// <summary>An effect that may fire bullets of its own.</summary>
public abstract class SkillAloneHeroBase : SkillAloneBase
{
    /// <summary>Fires a bullet that flies like those of the unit's weapon.</summary>
    /// <returns>None when there is no such bullet, or the unit has no weapon.</returns>
    protected BulletBase? Fire(int bulletID, float angle) =>
        entity.currentWeapon == null ? null : BulletManager.GetBullet(entity, bulletID, angle, false, Vector3.Zero, 0, null);

    /// <returns>How hard its bullets hit beside those of the unit's weapon: what the skill says first, or just as hard.</returns>
    protected float ReadShare() => SkillArgs.TryFloat(0, out var share) ? share : 1;

    /// <summary>Fires a bullet that flies as the weapon has it.</summary>
    protected BulletBase? Fire(HeroWeapon weapon, float angle)
    {
        var bullet = BulletManager.GetBullet(entity, weapon.weaponTableData.BulletID, angle, false, Vector3.Zero, 0, weapon.BulletData);
        if (bullet != null) bullet.speed = weapon.weaponTableData.BulletSpeed;
        return bullet;
    }

    /// <summary>Has a bullet begin above a place on the ground.</summary>
    protected static void StartOver(BulletBase bullet, Vector3 place) => bullet.Transform.Position = place with { Y = bullet.Transform.Position.Y };

    protected long AttackTimes(float ratio) => (int)MathF.Ceiling(ratio * entity.entityData.GetUncorrectedAttackValue());

    protected static Vector3 Towards(float angle) => new(MathExtend.Sin(angle), 0, MathExtend.Cos(angle));
}
