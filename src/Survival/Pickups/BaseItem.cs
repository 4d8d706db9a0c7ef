using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Something on the ground that works when the hero touches it.</summary>
public abstract class BaseItem : Component
{
    /// <summary>The hero, while the thing flies there.</summary>
    public Transform? Target { get; set; }

    protected PlaneCollider? Collider { get; private set; }

    /// <summary>What it does; then it goes back where it came from.</summary>
    protected abstract void OnItemEvent();

    protected virtual void OnTouched(PlaneCollider other)
    {
        if (other.SceneObject.Tag != ConstManager.PlayerTag || MowInGameModel.IsGameOver) return;
        OnItemEvent();
        Target = null;
    }

    protected void Recycle() => MowManager.Data.RecycleItem(SceneObject.Name, SceneObject);

    protected override void OnCreated()
    {
        Collider = GetComponent<PlaneCollider>();
        if (Collider != null) Collider.Entered += OnTouched;
    }
}
