namespace GameFramework;

/// <summary>Lets something grow where the hero walks. The skill it belongs to says how strong it is and how thick it grows.</summary>
public sealed class ToxTrail : Component
{
    private MowHeroSkill? skill;
    private Vector2 last;
    private float wait;

    /// <summary>What grows.</summary>
    [Authored] public SceneObject? Patch { get; set; }

    /// <summary>After this many seconds one grows also where the hero stands.</summary>
    [Authored] public float StandSeconds { get; set; } = 2.5f;

    protected override void OnEnabled()
    {
        skill = SceneObject.GetComponentInParents<MowHeroSkill>();
        wait = 0;
    }

    protected override void OnUpdate()
    {
        wait -= Clock.Delta;
        var here = Transform.Position.Flat();
        if (skill == null || wait > 0 && Vector2.Distance(here, last) < skill.matchSkill.Distance) return;
        (last, wait) = (here, StandSeconds);
        if (Bullet.Spawn(Patch, here, Vector2.UnitY, skill.matchSkill) is { } grown) grown.Transform.LocalScale *= skill.matchSkill.SkillScale;
    }
}
