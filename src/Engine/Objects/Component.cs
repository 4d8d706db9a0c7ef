using System.Collections;
using Zelk.Frames;

namespace Zelk.Objects;

/// <summary>
/// A behaviour of a scene object. Override only the callbacks you need: the frame visits no others.
/// An exception in a callback is logged with its object and stops no other callback.
/// </summary>
public abstract class Component : ILiving
{
    private bool enabled = true;
    private bool isCreated;
    private bool isRunning;

    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public bool IsDestroyed { get; private set; }

    /// <summary>Switches this component alone; a disabled one is created all the same, but neither enabled nor updated.</summary>
    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            OnAuthoredChange();
            if (value) Wake();
            else Sleep();
        }
    }

    /// <summary>True while the component gets per-frame callbacks: enabled, alive, on an object active in its tree.</summary>
    public bool IsRunning => isRunning;

    internal bool IsStarted { get; set; }

    /// <summary>Fields that took their value from the tree by name when the template was built; clones point into themselves.</summary>
    internal System.Reflection.FieldInfo[] BoundFields { get; set; } = [];

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    /// <summary>Runs a frame-stepped routine up to its first wait now; it ends with this component.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(steps, this);

    /// <summary>Destroys this component at the end of the frame; it counts as absent at once. Its object stays.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        SceneObject.RemoveComponent(this);
        Kill();
    }

    /// <summary>Creates the component now if its object was never active. What code may fill before it is shown begins with this.</summary>
    protected void EnsureCreated()
    {
        if (isCreated || IsDestroyed) return;
        isCreated = true;
        Call(Moment.Created);
    }

    /// <summary>Once, at the first moment the object is active, inside the call that made or activated it; or earlier, by <see cref="EnsureCreated"/>.</summary>
    protected virtual void OnCreated() { }

    /// <summary>Right after creation and at each later activation.</summary>
    protected virtual void OnEnabled() { }

    /// <summary>At each deactivation, also before the end.</summary>
    protected virtual void OnDisabled() { }

    /// <summary>Once, later in the frame of the first activation, before the first update and before the object is first drawn.</summary>
    protected virtual void OnStarted() { }

    /// <summary>Every 1/60 s of game time; never while the time scale is 0.</summary>
    protected virtual void OnFixedUpdate() { }

    protected virtual void OnUpdate() { }

    /// <summary>After all updates, tweens and continuations of the frame.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>At the end of the frame in which it was destroyed, only if it was ever created.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>A value that templates can set has changed; graphics and layouts take note here.</summary>
    protected virtual void OnAuthoredChange() { }

    internal void Wake()
    {
        if (IsDestroyed || !SceneObject.IsActiveInTree) return;
        EnsureCreated();
        if (!enabled || isRunning || IsDestroyed || !SceneObject.IsActiveInTree) return;
        isRunning = true;
        FrameCalls.Add(this);
        Registries.Add(this);
        Call(Moment.Enabled);
    }

    internal void Sleep()
    {
        if (!isRunning || (enabled && !IsDestroyed && SceneObject.IsActiveInTree)) return;
        isRunning = false;
        FrameCalls.Remove(this);
        Registries.Remove(this);
        Call(Moment.Disabled);
    }

    internal void Kill()
    {
        if (IsDestroyed) return;
        IsDestroyed = true;
        Sleep();
        if (isCreated) Graveyard.Add(this);
    }

    internal void Bury() => Call(Moment.Destroyed);

    internal void Start()
    {
        if (IsStarted || !isRunning) return;
        IsStarted = true;
        Call(Moment.Started);
    }

    internal void RunFixedUpdate() => Call(Moment.FixedUpdate);

    internal void RunUpdate() => Call(Moment.Update);

    internal void RunLateUpdate() => Call(Moment.LateUpdate);

    private void Call(Moment moment)
    {
        try
        {
            switch (moment)
            {
                case Moment.Created: OnCreated(); break;
                case Moment.Enabled: OnEnabled(); break;
                case Moment.Disabled: OnDisabled(); break;
                case Moment.Started: OnStarted(); break;
                case Moment.FixedUpdate: OnFixedUpdate(); break;
                case Moment.Update: OnUpdate(); break;
                case Moment.LateUpdate: OnLateUpdate(); break;
                case Moment.Destroyed: OnDestroyed(); break;
            }
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{GetType().Name} on \"{SceneObject.Name}\" failed when {moment}", exception);
        }
    }

    private enum Moment { Created, Enabled, Disabled, Started, FixedUpdate, Update, LateUpdate, Destroyed }
}
