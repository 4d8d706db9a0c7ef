/*
 * The ball only handles its size and its strikes; the circling comes from the turning parent that
 * MowHeroSkill_ToxRotateBall gives it. OnShow starts growing, OnHide books a shrink for later, and
 * OnFly carries out what is due and eases the scale. A shrunken ball isn't ended, so it can be
 * shown again.
 */
using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Circles the hero, pushes foes away, and shrinks to nothing when its time is over.</summary>
public sealed class Bullet_ToxRotateBall : Bullet
{
    private const float Force = 3;
    private const float SkillDuration = 4;
    private const float ChangeSeconds = 0.3f;

    private static readonly float[] ScaleList = [0.5f, 0.55f, 0.6f, 0.65f, 0.7f, 0.75f];

    /// <summary>
    /// OnHide may be called again before an earlier shrink is due. Age only grows during a flight,
    /// so the front entry is the earliest.
    /// </summary>
    private readonly Queue<float> hides = new();
    private float from, goal, changedAt;

    public override void OnInit(Vector2 direction, MowSkillTableData row)
    {
        base.OnInit(direction, row);
        hides.Clear();
    }

    public override void OnShow() => ChangeTo(OfLevel(ScaleList));

    /// <summary>After a while, whatever happens until then.</summary>
    public override void OnHide() => hides.Enqueue(Age + SkillDuration);

    protected override void OnEntered(PlaneCollider other) => Strike(other, matchSkill, Force);

    protected override void OnFly()
    {
        if (hides.TryPeek(out var due) && Age >= due)
        {
            hides.Dequeue();
            ChangeTo(0);
        }
        var left = 1 - Math.Clamp((Age - changedAt) / ChangeSeconds, 0, 1);
        Transform.LocalScale = new(float.Lerp(from, goal, 1 - left * left));
    }

    private void ChangeTo(float scale)
    {
        (from, goal, changedAt) = (Transform.LocalScale.X, scale, Age);
        // When shrinking, the collider goes off at once, not when the scale reaches zero.
        if (collider2d != null) collider2d.Enabled = scale > 0;
    }
}
