namespace GameFramework;


/// <summary>A part that a unit sets beside itself for a while.</summary>
public class EntityPartBodyBase : EntityAIBase
{
    public Action<int>? OnRemoveEvent { get; set; }

    public float aliveTimer { get; private set; }

    public void SetAliveTime(float time) => aliveTimer = time;
}
