namespace GameFramework;

/// <summary>What the hero and the enemies of the survival mode are made of.</summary>
public abstract class BaseProp : Component
{
    private int hp;

    public virtual int Level { get; set; }

    /// <summary>From 0 to <see cref="MaxHP"/>.</summary>
    public virtual int HP
    {
        get => hp;
        set => hp = Math.Clamp(value, 0, Math.Max(0, MaxHP));
    }

    public virtual int MaxHP { get; set; }

    /// <summary>Units a second.</summary>
    public virtual float MoveSpeed { get; set; }

    public virtual int Attack { get; set; }

    public virtual int Defense { get; set; }
}
