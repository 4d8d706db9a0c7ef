namespace GameFramework;

/// <summary>Lightning that leaps from one unit to another.</summary>
public sealed class ThunderLineCtrl : Component
{
    public void UpdateEntity(EntityBase from, EntityBase to) { }
}
