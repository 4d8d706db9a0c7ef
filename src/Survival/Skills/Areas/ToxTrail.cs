namespace GameFramework;

/// <summary>Lets something grow where the hero walks. It takes its strength from the skill it belongs to.</summary>
public sealed class ToxTrail : Component
{
    private MowHeroSkill? skill;
    private Vector2 last;
    private float wait;

    /// <summary>What grows.</summary>
    [Authored] public SceneObject? Patch { get; set; }

    /// <summary>Between two of them.</summary>
    [Authored] public float Spacing { get; set; } = 0.8f;

    /// <summary>After this many seconds one grows also where the hero stands.</summary>
    [Authored] public float StandSeconds { get; set; } = 2;

    protected override void OnEnabled()
    {
        skill = SceneObject.GetComponentInParents<MowHeroSkill>();
        wait = 0;
    }

    protected override void OnUpdate()
    {
        wait -= Clock.Delta;
        var here = Transform.Position.Flat();
        if (skill == null || wait > 0 && Vector2.Distance(here, last) < Spacing) return;
        (last, wait) = (here, StandSeconds);
        Bullet.Spawn(Patch, here, Vector2.UnitY, skill.matchSkill);
    }
}
