/*
 * Takes a monster out of the fight upwards and lets it shoot from there. OnTrigger builds a
 * sequence that raises it, then marks the target, waits and fires. OnShoot starts the next round
 * of mark and shot until the count is reached, and then lets the monster descend and ends the
 * skill. The field seq holds the current stage, so that death, a new trigger or uninstalling can
 * stop it.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Rises into the sky, shoots from there, and comes down again.</summary>
public sealed class SkillAlone4009 : SkillAloneMonsterBase
{
    private const int Position = 1;
    private const float OutOfScreenY = 20;
    private const float RaiseUpTime = 0.3333f;

    private readonly MonsterWeapon weapon = new();
    private float shootDelay;
    private int shootMaxCount;
    private int shootCount;
    private Tween? seq;
    private SceneObject? skillEffect;

    protected override void OnInstall()
    {
        base.OnInstall();
        (shootDelay, shootMaxCount) = (EffectArgs.Float(1), EffectArgs.Int(2));
        weapon.Init(monster, EffectArgs.Int(0));
        monster.attackCtrl.Event_OnPerformSkill += OnPerformSkillStart;
        monster.Event_OnDead += OnFell;
    }

    protected override void OnUninstall()
    {
        monster.attackCtrl.Event_OnPerformSkill -= OnPerformSkillStart;
        monster.Event_OnDead -= OnFell;
        // Stopped first, as its later steps would use the weapon that is removed next.
        seq?.Kill();
        weapon.DeInit();
        monster.UnInstallWeapon(weapon);
        Return(ref skillEffect);
        // Only a living monster that is still in the sky has to be set down; OnFell handles one
        // that died up there.
        if (monster.logicStackState != EntityLogicStackState.InSky || monster.ShouldDie()) return;
        monster.SetPosition(monster.Position with { Y = 0 });
        monster.ExitInSky();
    }

    protected override void OnTrigger()
    {
        monster.SetHPVisible(false);
        monster.SetColliderEnable(false);
        seq?.Kill();
        seq = Aim(Tweening.Sequence().Append(MoveTo(OutOfScreenY)).Append(OnRaiseUpComplete));
        monster.InstallWeapon(weapon);
    }

    protected override bool OnGetSkillTriggerFinish() => shootCount >= shootMaxCount;

    /// <summary>
    /// The next use counts its shots from zero again.
    /// </summary>
    protected override void OnTriggerFinish() => shootCount = 0;

    private void OnPerformSkillStart(int position)
    {
        if (position != Position) return;
        Return(ref skillEffect);
        skillEffect = PlayEffect(monster.Position, autoRecycle: false, part: 1);
        Hang(skillEffect, monster.mountNode.entityObject);
    }

    // Its last shots stay with it, and one sees it come down.
    private void OnFell(Vector3 direction)
    {
        // On the ground there is nothing to fall from.
        if (monster.Position.Y <= 0) return;
        seq?.Kill();
        // The pending sequence is gone by now, so no further shot can be asked of the weapon.
        weapon.DeInit();
        monster.SetMeshVisible(true);
        seq = MoveTo(0)();
    }

    private void OnRaiseUpComplete()
    {
        monster.EnterInSky();
        Return(ref skillEffect);
    }

    // The target gets the time of the mark to leave.
    private Tween Aim(Sequence before) => before.Append(OnBeforeShoot).Wait(shootDelay).For(monster).OnEnd(OnShoot);

    /// <summary>
    /// The order matters: the target is located first, the weapon then derives its warning from
    /// that, and only then is the mark laid.
    /// </summary>
    private void OnBeforeShoot()
    {
        monster.attackCtrl.UpdateTargetPosition();
        weapon.GetEarlyWarningData();
        weapon.Warn(weapon.weaponTableData.WarningType, shootDelay);
        PlayEffect(monster.attackCtrl.TargetBodyPosition, part: 2);
    }

    private void OnShoot()
    {
        weapon.Attack();
        // Counted before the question below: with a maximum of 3, the first two shots start
        // another round and the third begins the descent.
        shootCount++;
        if (!GetSkillTriggerFinish())
        {
            seq = Aim(Tweening.Sequence());
            return;
        }
        monster.UnInstallWeapon(weapon);
        monster.SetVisible(true);
        seq = Tweening.Sequence().Wait(shootDelay).Append(MoveTo(0)).For(monster).OnEnd(OnDropdownFinish);
    }

    private void OnDropdownFinish()
    {
        // The monster leaves the sky state only when it is down, and the skill ends after that.
        monster.ExitInSky();
        seq = null;
        EndSkill(Position);
    }

    /// <summary>
    /// Returns a function and not a tween, so the starting height is read when the function is
    /// called, not when the sequence is put together.
    /// </summary>
    private Func<Tween> MoveTo(float height) => () => Tweening.Value(monster.Position.Y, height, RaiseUpTime, y => monster.SetPosition(monster.Position with { Y = y })).Ease(Ease.Linear);
}
