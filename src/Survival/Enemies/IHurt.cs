namespace GameFramework;

/// <summary>What skills of the survival mode can hit: enemies and chests.</summary>
public interface IHurt
{
    /// <param name="value">Before the target's own defence.</param>
    /// <param name="force">How hard it is pushed.</param>
    /// <param name="isCritical">Shows in the number.</param>
    void Hurt(int value, float force, bool isCritical);
}
