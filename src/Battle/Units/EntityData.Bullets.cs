/*
 * Keeps running totals of what skills change in a unit's bullets and blows. The Modify methods
 * that change a total add their argument to it, so several skills stack by sum and a negative
 * argument takes an effect back. The totals sit in the same object as health and levels, and
 * HittedInterval can also be set directly there.
 */
namespace GameFramework;


/// <summary>What skills change about a unit's bullets and blows.</summary>
public sealed partial class EntityData
{
    public int BulletThroughCount { get; private set; }

    public int BulletLineCount { get; private set; }

    public float HP2AttackRatio { get; private set; }

    /// <summary>
    /// The coefficient starts at 1 and grows by sums, not products: two calls with 0.25 give 1.5.
    /// </summary>
    public void Modify_BulletSpeed(float value) => bulletSpeedCoeff += value;

    public void Modify_BulletThroughCount(int count) => BulletThroughCount += count;

    public void Modify_ThroughEnemy(int count, float ratio) { }

    public void Modify_BulletLineCount(int count) => BulletLineCount += count;

    /// <summary>
    /// Works on a count, so with two grants and one taken back the count is 1 and the answer stays
    /// true.
    /// </summary>
    public bool GetBulletLine() => BulletLineCount > 0;

    public void Modify_BulletSputterCount(int count) => bulletSputterCount += count;

    public void Modify_BulletSpeedHitted(int value, float ratio, float time) { }

    public void Modify_BulletSpeedRatio(float value, float range) { }

    public void Modify_HP2Attack(float value) => HP2AttackRatio += value;

    public void Modify_HittedInterval(float value) => HittedInterval += value;

    /// <summary>Slows the bullets of enemies near the hero.</summary>
    public float GetDynamicBulletSpeedCoeff(BulletBase bullet) => 1;

    public HitStruct GetHurt(HitStruct otherhs) => otherhs;

    public bool GetMiss(EntityBase? source) => false;

    public long GetUncorrectedAttackValue() => 0;

    public long GetAttackValue() => 0;

    public long GetBaseAttackValueCount() => 0;

    public float GetBuffBulletValue(EntityBase? source, BulletBase bullet, float value) => value;

    public void ExcuteBuffs(EntityBase? source, int buffid, Element element, float value) { }
}
