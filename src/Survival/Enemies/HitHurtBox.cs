using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Stands for its owner where others touch it.</summary>
public sealed class HitHurtBox : MowGamePlayObject
{
    private PlaneCollider? mCollider2D;

    /// <summary>The parent unless the template names another.</summary>
    [Authored] public SceneObject? Owner { get; set; }

    public override PlaneCollider? Collider2D => mCollider2D;

    /// <summary>What a skill's collider has met, if that can be hurt.</summary>
    public static SceneObject? EnemyOf(PlaneCollider collider) =>
        collider.GetComponent<HitHurtBox>()?.Owner is { Tag: ConstManager.EnemyTag } owner && owner.IsAlive() ? owner : null;

    protected override void OnCreated() => mCollider2D = GetComponent<PlaneCollider>();

    protected override void OnEnabled() => Owner ??= SceneObject.Parent;
}
