namespace Zelk.Tables;

/// <summary>Attack, health and defence while they are being added up.</summary>
public struct EquipSums
{
    public float Attack;
    public float HP;
    public float Defend;

    /// <returns>False when the attribute is none of the three.</returns>
    public bool Add(int attributeID, float value)
    {
        switch (attributeID)
        {
            case AttributeIDs.Attack:
                Attack += value;
                return true;
            case AttributeIDs.HP:
                HP += value;
                return true;
            case AttributeIDs.Defend:
                Defend += value;
                return true;
            default:
                return false;
        }
    }

    public void Add(GemStoneType gem, float value)
    {
        if (gem == GemStoneType.eAttack) Attack += value;
        else if (gem == GemStoneType.eHP) HP += value;
        else if (gem == GemStoneType.eDefend) Defend += value;
    }

    public readonly EquipSums Times(float factor) => new() { Attack = Attack * factor, HP = HP * factor, Defend = Defend * factor };

    public void Add(EquipSums other)
    {
        Attack += other.Attack;
        HP += other.HP;
        Defend += other.Defend;
    }

    /// <summary>Adds the three, rounded up, to attributes that have none of them yet.</summary>
    public readonly Attributes RoundInto(Attributes attributes)
    {
        attributes.Set(AttributeData.GetOne(AttributeIDs.Attack, Attack));
        attributes.Set(AttributeData.GetOne(AttributeIDs.HP, HP));
        attributes.Set(AttributeData.GetOne(AttributeIDs.Defend, Defend));
        return attributes;
    }
}
