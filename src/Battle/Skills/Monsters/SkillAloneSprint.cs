/*
 * Moves a monster straight ahead for a fixed time. GenerateEarlyWarning takes the direction and
 * marks the lane, OnTrigger starts a tween that moves the monster in each update, and Arrive
 * clears the mark and calls OnSprintComplete, which subclasses may replace.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Dashes to where the target stood when the dash was announced, and as far as the skill reaches.</summary>
public class SkillAloneSprint : SkillAloneMonsterBase
{
    private Vector3 sprintDirection;
    private float sprintSpeed;
    private float sprintTime;
    private Tween? sprintTween;

    protected override void OnInstall()
    {
        base.OnInstall();
        sprintTime = EffectArgs.Seconds(0);
        // A range of 6 in 0.5 seconds gives 12; without a time the speed is 0 and nothing is
        // divided by zero.
        sprintSpeed = sprintTime > 0 ? SkillTableData.TriggerRange / sprintTime : 0;
    }

    protected override void OnUninstall() => sprintTween?.Kill();

    protected override void GenerateEarlyWarning(int skillIndex)
    {
        RecycleEarlyWarning();
        sprintDirection = monster.attackCtrl.TargetFootPosition - monster.Position;
        var from = monster.Position + MathUtil.Normalise(sprintDirection) * monster.BodyRadius;
        Warn(skillIndex, from, from, sprintDirection, sprintTime * sprintSpeed, sprintTime);
    }

    protected override void OnTrigger()
    {
        // Flattened before it is normalised, so a difference in height doesn't slow the dash.
        sprintDirection = MathUtil.Normalise(sprintDirection with { Y = 0 });
        sprintTween?.Kill();
        sprintTween = Tweening.Value(0, sprintTime, sprintTime, OnSprintUpdate).For(monster).OnEnd(Arrive);
    }

    protected virtual void OnSprintComplete() => EndLoop();

    private void Arrive()
    {
        // Some stand there for a while before their skill is over.
        RecycleEarlyWarning();
        OnSprintComplete();
    }

    private void OnSprintUpdate(float time)
    {
        // The tween only sets how long the dash lasts; its value isn't used, and each step follows
        // from the frame's own time.
        if (!monster.ShouldDie()) monster.Move(sprintDirection * (sprintSpeed * Updater.delta));
    }
}
