namespace GameFramework;


/// <summary>The hero's weapon: a volley for each attack.</summary>
public sealed class HeroWeapon : WeaponBase
{
    public HeroWeaponTableData weaponTableData { get; private set; } = null!;

    protected override void OnInit() => weaponTableData = TableDataSystem.GetSingleHeroWeaponTableData(WeaponID)!;
}
