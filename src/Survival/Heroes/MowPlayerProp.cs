namespace GameFramework;

/// <summary>The hero's attributes, health and levels. They follow what talents and skills add up to.</summary>
public sealed class MowPlayerProp : BaseProp
{
    private const float Rate = ConstManager.MowAttributeCalculateRate;
    private const float RegenSeconds = 5;

    private MowPlayer? player;
    private int maxLevel;
    private float regenTime;
    private Fractions exp;

    static MowPlayerProp() => Statics.Register(typeof(MowPlayerProp), static () => { });

    /// <summary>A level was reached, and a skill may be chosen.</summary>
    public static event Action? Event_OnLevelUp;

    /// <summary>Taken off every hit.</summary>
    public int ReduceDamage { get; private set; }

    public int BaseAttack { get; private set; }

    public float BaseMoveSpeed { get; private set; }

    public int BaseMaxHP { get; private set; }

    public int BaseReduceDamage { get; private set; }

    private static DataManager Data => MowManager.Data;

    public void SetBase(MowHeroTableData row)
    {
        (BaseMaxHP, BaseMoveSpeed, BaseAttack, BaseReduceDamage) = (row.MaxHP, row.MoveSpeed, row.Attack, row.ReduceDamage);
        MaxHP = HP = BaseMaxHP;
        HP = MaxHP;
        (Attack, MoveSpeed) = (BaseAttack, BaseMoveSpeed);
    }

    public void OnHealthRegenPercent(float percent) => OnHealthRegenValue((int)MathF.Round(MaxHP * percent / 100));

    public void OnHealthRegenValue(int value)
    {
        Data.CreateHealText(value, Transform.Position);
        HP += value;
        player?.RefreshHealth();
    }

    /// <returns>What an orb is worth to this hero. Most are too small to be worth a tenth more by themselves.</returns>
    public int ScaleExp(int orb) => exp.Collect((1 + Data.AddExpRate.Value / Rate) * orb);

    public void Init()
    {
        Level = Data.HeroLevel.Value;
        maxLevel = MowInGameModel.HeroMaxLevel;
        OnSetMaxExp();
    }

    /// <summary>Asks for what the next level takes; the last one keeps its threshold.</summary>
    public void OnSetMaxExp()
    {
        if (Level < maxLevel && TableDataSystem.GetSingleMatch_HeroExp(Level + 1) is { } next) Data.MaxExp.Value = next.Exp;
    }

    public void OnLevelUp()
    {
        Data.HeroLevel.Value++;
        Level = Data.HeroLevel.Value;
        if (!MowInGameModel.IsGameOver) Event_OnLevelUp.Raise();
        if (Level >= maxLevel)
        {
            Debug.Log("最大等级啦！");
            Data.HeroExp.Value = 0;
            return;
        }
        var rest = Data.HeroExp.Value - Data.MaxExp.Value;
        OnSetMaxExp();
        Debug.Log($"升级啦！！！最大经验：{Data.MaxExp.Value}, 当前等级：{Level}");
        // This may be enough for another level.
        Data.HeroExp.Value = rest;
    }

    protected override void OnCreated()
    {
        player = GetComponent<MowPlayer>();
        Init();
    }

    protected override void OnStarted()
    {
        Data.AddMaxHPValue.FollowFromNow(this, _ => RefreshMaxHP());
        Data.AddMaxHPRate.FollowFromNow(this, _ => RefreshMaxHP());
        Data.HeroExp.FollowFromNow(this, exp =>
        {
            if (Data.MaxExp.Value > 0 && exp >= Data.MaxExp.Value) OnLevelUp();
        });
        Data.AddMoveSpeedRate.FollowFromNow(this, rate => MoveSpeed = BaseMoveSpeed + BaseMoveSpeed * rate / Rate);
        Data.AddDamageValue.FollowFromNow(this, value => Attack = BaseAttack + value);
        Data.AddReduceDamageValue.FollowFromNow(this, value =>
        {
            var reduced = BaseReduceDamage + value;
            ReduceDamage = (int)MathF.Round(reduced + reduced * Data.AddReduceDamageRate.Value / Rate);
        });
    }

    // The ticks begin with the first skill that heals.
    protected override void OnUpdate()
    {
        if (Data.AddHealthRegenRate.Value < 1 && regenTime == 0) return;
        regenTime += Clock.Delta;
        if (regenTime < RegenSeconds) return;
        regenTime -= RegenSeconds;
        if (HP >= MaxHP || HP < 1) return;
        OnHealthRegenValue(Math.Min((int)MathF.Round(Data.AddHealthRegenRate.Value / Rate * MaxHP), MaxHP - HP));
    }

    // Health keeps its share of the whole.
    private void RefreshMaxHP()
    {
        var (oldHP, oldMax) = (HP, MaxHP);
        var sum = BaseMaxHP + Data.AddMaxHPValue.Value;
        MaxHP = (int)((float)sum * Data.AddMaxHPRate.Value / Rate + sum);
        if (oldMax > 0) HP = (int)MathF.Round((float)oldHP / oldMax * MaxHP);
        player?.RefreshHealth();
    }
}
