namespace GameFramework;


/// <summary>Circling objects with two ends, one on each side of the unit.</summary>
public sealed class RotateBallClass : RotateClass
{
    public void SetRadius(float radius) { }
}
