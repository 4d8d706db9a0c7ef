namespace GameFramework;

/// <summary>The buffs and debuffs that are on a unit.</summary>
public abstract partial class EntityBase
{
    /// <summary>By buff id; a list stays when it gets empty.</summary>
    public Dictionary<int, List<BuffAloneBase>> buffDict { get; } = [];

    public BuffAloneBase? AddBuff(int buffID, EntityBase? buffSource, float damageCoeff) => null;

    public void RemoveBuff(BuffAloneBase buffInstance) { }

    public void BuffUpdate() { }

    public void ClearBuff() { }
}
