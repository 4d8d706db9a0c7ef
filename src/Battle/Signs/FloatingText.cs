namespace GameFramework;

/// <summary>A number that rises from a unit and tells what a blow did.</summary>
public sealed class FloatingText : BindableBehaviour
{
    public static FloatingText? GetOne() => null;

    public void Init(EntityBase to, HitStruct hit) { }
}
