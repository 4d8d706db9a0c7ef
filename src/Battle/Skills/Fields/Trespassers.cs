using Zelk.Physics;

namespace GameFramework;

/// <summary>The enemies who stand on what a unit has left on the ground.</summary>
public sealed class Trespassers
{
    // Whoever falls here never leaves.
    private readonly List<EntityData> inside = [];
    private EntityBase owner = null!;

    /// <summary>Forgets whoever was there, for a new owner.</summary>
    public void Begin(EntityBase owner)
    {
        this.owner = owner;
        inside.Clear();
    }

    public void Enter(Contact contact)
    {
        if (UnitOf(contact) is { } unit && !GameLogic.IsSameTeam(owner, unit)) inside.Add(unit.entityData);
    }

    public void Leave(Contact contact)
    {
        if (UnitOf(contact) is { } unit) inside.Remove(unit.entityData);
    }

    /// <summary>Lays debuffs on them; every frame, so that they last as long as somebody stays.</summary>
    public void Weaken(ReadOnlySpan<int> debuffs)
    {
        for (var i = inside.Count - 1; i >= 0; i--)
        {
            var target = inside[i];
            if (!target.IsCurrent || target.entity.IsGone) inside.RemoveAt(i);
            else foreach (var id in debuffs) target.entity.AddBuff(id, owner, 1);
        }
    }

    private static EntityBase? UnitOf(Contact contact) => Layer.IsUnit(contact.Other.SceneObject) ? contact.Other.SceneObject.GetComponent<EntityBase>() : null;
}
