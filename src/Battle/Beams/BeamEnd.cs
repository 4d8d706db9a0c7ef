namespace GameFramework;

/// <summary>One end of a beam: the middle of a unit, and where that was last when the unit has gone.</summary>
internal struct BeamEnd(EntityBase unit)
{
    private readonly EntityData life = unit.entityData;
    private Vector3 place = unit.Position;

    public Vector3 Follow()
    {
        if (life is { IsCurrent: true, entity.model: not null }) place = life.entity.mountNode.bodyCenter.Position;
        return place;
    }
}
