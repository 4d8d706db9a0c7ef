namespace GameFramework;


/// <summary>A hit of a bullet makes further bullets.</summary>
public sealed class HitCreateBulletData
{
    public int bulletCount { get; set; }

    public HeroWeapon? weapon { get; set; }

    public float damagePercent { get; set; }
}
