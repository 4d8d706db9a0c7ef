namespace GameFramework;


/// <summary>A health bar above a unit.</summary>
public sealed class HPSlider : BindableBehaviour
{
    public void Init(EntityBase entity) { }

    public void DeInit() { }

    public void Refresh() { }
}
