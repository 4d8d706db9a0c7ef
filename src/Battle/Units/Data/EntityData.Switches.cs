namespace GameFramework;

/// <summary>What skills switch on and off, and what happens only so often.</summary>
public sealed partial class EntityData
{
    private const float HittedSoundInterval = 0.2f;
    private const float TrapHitInterval = 0.5f;

    private int bulletScaleCount;
    private int onlyDemonCount;
    private int frontShieldCount;
    private int light45Count;
    private int missHPCount;
    private float hittedSoundTime = float.MinValue;
    private float trapHitTime = float.MinValue;
    private bool? isHeadShot;

    /// <summary>Further turns of the wheel.</summary>
    public int TurnTableCount { get; private set; }

    /// <summary>Further bullets that a hit makes.</summary>
    public HashSet<HitCreateBulletData> HitCreateBulletDataSet { get; } = [];

    /// <summary>What may be called down by an attack.</summary>
    public WeightRandom<AttackCallData> mAttackMeteorite { get; } = new();

    /// <summary>What may come when the unit dies.</summary>
    public WeightRandom<DeadCallData> mCallWeight { get; } = new();

    public void AddHitCreateBulletData(HitCreateBulletData data) => HitCreateBulletDataSet.Add(data);

    public void RemoveHitCreateBulletData(HitCreateBulletData data) => HitCreateBulletDataSet.Remove(data);

    public void AddAttackMeteorite(AttackCallData data) => mAttackMeteorite.Add(data);

    public void AddDeadCall(DeadCallData data) => mCallWeight.Add(data);

    public void Modify_BulletScale(int count) => bulletScaleCount += count;

    public bool GetBulletScale() => bulletScaleCount > 0;

    /// <summary>After a boss always the demon comes.</summary>
    public void Modify_OnlyDemon(int count) => onlyDemonCount += count;

    public bool GetOnlyDemon() => onlyDemonCount > 0;

    public void Modify_TurnTableCount(int count) => TurnTableCount += count;

    public void Modify_FrontShield(int count)
    {
        frontShieldCount += count;
        ShowFrontShield(GetFrontShield());
    }

    public bool GetFrontShield() => frontShieldCount > 0;

    public void Modify_Light45(int count) => light45Count += count;

    public bool GetLight45() => light45Count > 0;

    public void Modify_MissHP(bool value)
    {
        missHPCount += value ? 1 : -1;
        entity.SetHPVisible(!entity.ShouldDie());
    }

    public bool GetMissHP() => missHPCount > 0;

    /// <summary>Whether a blow may end it at once: decided once for each unit, unless the blow is sure to.</summary>
    public bool CheckCanBeHeadShot(EntityBase? attacker)
    {
        if (attacker == null || attacker.IsBoss || BattleManager.RoomGenerate.CurrentRoom is { IsBossRoom: true }) return false;
        var chance = attacker.entityData.attribute.HeadShot.Value;
        return chance >= 1 || (isHeadShot ??= GameLogic.Random(0f, 1f) < chance);
    }

    public bool GetPlayHittedSound() => IsDue(ref hittedSoundTime, HittedSoundInterval);

    public bool GetCanTrapHit() => IsDue(ref trapHitTime, TrapHitInterval);

    private static bool IsDue(ref float last, float interval)
    {
        if (Updater.AliveTime - last <= interval) return false;
        last = Updater.AliveTime;
        return true;
    }
}
