namespace Common.Util;

/// <summary>A bullet that an attack may call down, and how hard it hits.</summary>
public sealed class AttackCallData : WeightRandomIDCountData
{
    public AttackCallData() : base(0, 0, 0)
    {
    }

    public AttackCallData(int bulletid, float hitratio, int weight) : base(bulletid, 1, weight) => this.hitratio = hitratio;

    public float hitratio { get; set; }

    public override string ToString() => $"AttackCallData id:{data.id}, weight:{weight}";
}

/// <summary>What may happen when a unit dies.</summary>
public sealed class DeadCallData : WeightRandomIDCountData
{
    public DeadCallData() : base(0, 0, 0)
    {
    }

    public DeadCallData(int id, Action<GameFramework.EntityBase>? onDead, int weight) : base(id, 1, weight) => OnDead = onDead;

    /// <summary>Gets the unit that died.</summary>
    public Action<GameFramework.EntityBase>? OnDead { get; set; }

    public override string ToString() => $"DeadCallData id:{data.id}, weight:{weight}";
}
