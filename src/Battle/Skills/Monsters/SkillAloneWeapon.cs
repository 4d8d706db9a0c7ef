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
        var aim = weapon.GetEarlyWarningData();
        for (var i = 0; i < aim.directions.Count; i++)
            Warn(skillIndex, monster.Position, aim.targetPosition[i], aim.directions[i], aim.length);
    }

    /// <summary>The last bullet has left.</summary>
    protected virtual void OnLastShot() => EndLoop();

    private void OnAttackFinish()
    {
        monster.UnInstallWeapon(weapon);
        OnLastShot();
    }
}
