namespace GameFramework;

/// <summary>Fires a weapon of its own.</summary>
public class SkillAloneWeapon : SkillAloneMonsterBase
{
    protected MonsterWeapon weapon { get; } = new();

    protected override void OnInstall()
    {
        base.OnInstall();
        weapon.Init(monster, EffectArgs.Int(0));
        weapon.Event_OnAttackFinish += OnAttackFinish;
    }

    protected override void OnUninstall()
    {
        weapon.Event_OnAttackFinish -= OnAttackFinish;
        weapon.DeInit();
        monster.UnInstallWeapon(weapon);
    }

    protected override void OnTrigger()
    {
        monster.InstallWeapon(weapon);
        weapon.Attack();
    }

    // The weapon aims now, also when nothing is marked.
    protected override void GenerateEarlyWarning(int skillIndex)
    {
        weapon.GetEarlyWarningData();
        // Several bosses share an effect, each with a weapon of its own.
        if (skillIndex > 0) weapon.Warn(weapon.weaponTableData.WarningType is { id: >= 1 } own ? own : SkillAloneTableData.WarningType, WindUp(skillIndex));
    }

    public override void RecycleEarlyWarning()
    {
        base.RecycleEarlyWarning();
        weapon.Forget();
    }

    /// <summary>The last bullet has left.</summary>
    protected virtual void OnLastShot() => EndLoop();

    private void OnAttackFinish()
    {
        monster.UnInstallWeapon(weapon);
        OnLastShot();
    }
}
