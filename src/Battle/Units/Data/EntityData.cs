namespace GameFramework;

/// <summary>What a unit has at the moment: attributes, health, shields, experience, and what is laid on it.</summary>
public sealed partial class EntityData
{
    private const int FirstMaxLevel = 11;

    /// <summary>After one or more levels of this battle were gained.</summary>
    public event Action? Event_OnLevelUp;

    public event Action? Event_OnExpChanged;

    public EntityBase entity { get; private set; } = null!;

    /// <summary>Its unit still lives the same life. Objects are used again, but each life has data of its own: remember that instead of the unit.</summary>
    public bool IsCurrent => entity.IsAlive() && entity.entityData == this;

    public int unitID { get; private set; }

    public EntityAttributeData attribute { get; private set; } = null!;

    /// <summary>The highest level of a battle.</summary>
    public int MaxLevel { get; private set; }

    public int Level { get; private set; } = 1;

    public int Exp { get; private set; }

    public int LevelUpExp { get; private set; }

    public float LevelUpProgress => LevelUpExp > 0 ? (float)Exp / LevelUpExp : 0;

    public void Init(EntityBase entity, int unitID)
    {
        (this.entity, this.unitID) = (entity, unitID);
        var row = entity.unitTableData;
        attribute = entity.IsPlayer ? new HeroAttributeData(row.ID) : new EntityAttributeData(row.ID);
        attribute.Event_OnHPMaxUpdate += OnHPMaxUpdate;
        MaxLevel = FirstMaxLevel;
        CurrentHP = MaxHP = attribute.HPMax.Value;
        entity.Event_OnCritHitted += OnCritEvent;
        ApplyAttributes(AttributeName.BodyScalePercent, (long)(row.BodyScale * AttributeData.PERCENT_BASE));
    }

    /// <summary>Once the unit has its model.</summary>
    public void InitAfter()
    {
        attribute.Event_OnShieldValueUpdate += UpdateShieldValueChange;
        ResetShieldHitValue();
    }

    public void DeInit()
    {
        entity.Event_OnCritHitted -= OnCritEvent;
        EndRebornUpdate();
        HideEffects();
        HitCreateBulletDataSet.Clear();
    }

    public void InitLevelExp(int level, int exp)
    {
        (Level, Exp) = (level, exp);
        LevelUpExp = ExpOf(level);
    }

    public void AddExp(int addExp)
    {
        if (Level >= MaxLevel) return;
        var before = Level;
        Exp += addExp;
        LevelUpExp = ExpOf(Level);
        while (Exp >= LevelUpExp && LevelUpExp > 0 && Level < MaxLevel)
        {
            Exp -= LevelUpExp;
            Level++;
            // The bar shows full at the end.
            if (Level >= MaxLevel) Exp = LevelUpExp;
            else LevelUpExp = ExpOf(Level);
        }
        if (Level > before)
        {
            BattleModel.RecordLevelUpCount(before, Level - before);
            Event_OnLevelUp.Raise();
        }
        Event_OnExpChanged.Raise();
    }

    private static int ExpOf(int level) => TableDataSystem.GetSingleBattleLevelUpTableData(level)?.Exp ?? 0;
}
