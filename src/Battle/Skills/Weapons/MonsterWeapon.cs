namespace GameFramework;


/// <summary>A monster's weapon: it aims, warns, and fires where it aimed.</summary>
public sealed class MonsterWeapon : WeaponBase
{
    /// <summary>The last bullet of an attack has left.</summary>
    public event Action? Event_OnAttackFinish;

    public MonsterWeaponTableData weaponTableData { get; private set; } = null!;

    public EarlyWarningData GetEarlyWarningData() => EarlyWarningData.GetOne();

    public override void Attack() => Event_OnAttackFinish.Raise();

    protected override void OnInit() => weaponTableData = TableDataSystem.GetSingleMonsterWeaponTableData(WeaponID)!;
}
