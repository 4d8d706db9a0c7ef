/*
 * Moves a monster through the air on a parabola. GenerateEarlyWarning fixes start and end and
 * marks the place, and OnTrigger runs a tween over the time, from which OnJumpUpdate computes each
 * position. The warning therefore has to come before the trigger, or the leap uses old places.
 * Subclasses act on landing through OnJumpComplete.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Leaps, over everything, to where the target stood when the leap was announced.</summary>
public class SkillAloneJump : SkillAloneMonsterBase
{
    private float jumpTime;
    private float jumpYSpeed;
    private float jumpGravity;
    private Vector3 jumpStartPosition;
    private Vector3 jumpEndPosition;
    private Tween? jumpTween;

    protected override void OnInstall()
    {
        base.OnInstall();
        jumpTime = EffectArgs.Seconds(0);
        (jumpGravity, jumpYSpeed) = MathUtil.CalculateParabolaParam(EffectArgs.Float(1), jumpTime);
    }

    protected override void OnUninstall() => jumpTween?.Kill();

    protected override void GenerateEarlyWarning(int skillIndex)
    {
        RecycleEarlyWarning();
        (jumpStartPosition, jumpEndPosition) = (monster.Position, monster.attackCtrl.TargetFootPosition);
        var way = (jumpEndPosition - jumpStartPosition) with { Y = 0 };
        Warn(skillIndex, jumpStartPosition, jumpEndPosition, way, way.Length(), jumpTime);
    }

    protected override void OnTrigger()
    {
        jumpTween?.Kill();
        jumpTween = Tweening.Value(0, jumpTime, jumpTime, OnJumpUpdate).Ease(Ease.Linear).For(monster).OnEnd(OnJumpComplete);
    }

    protected virtual void OnJumpComplete()
    {
    }

    private void OnJumpUpdate(float time)
    {
        var place = Vector3.Lerp(jumpStartPosition, jumpEndPosition, Math.Clamp(time / jumpTime, 0, 1));
        // The arc is added to the straight line: a speed of 8 and a gravity of 8 give 4 after 1
        // second and 0 after 2.
        monster.SetPosition(place with { Y = place.Y + jumpYSpeed * time - jumpGravity * time * time / 2 });
    }
}
