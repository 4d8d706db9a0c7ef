/*
 * Keeps a unit's attributes in two arrays, laid out by AttributeTable, and a few special values
 * beside them. Reset fills the set from the unit's row; ApplyAttribute then looks a text key up in
 * a shared map and sends the change to its holder. ChangeFlat and ChangeRate also keep what
 * depends on the changed value up to date: the vampire results, which are stored and not computed
 * on reading, and the events. CopyTo hands finished values to another set, which should have been
 * reset first, since it leaves some slots untouched.
 */
using System.Text;

namespace GameFramework;

/// <summary>All attributes of a unit, changed by their keys.</summary>
public partial class EntityAttributeData
{
    /// <summary>
    /// Built once for all sets. It holds only places, no values, so sharing it is harmless as long
    /// as the table keeps its order.
    /// </summary>
    private static readonly Dictionary<string, (Holder Holder, int Index)> keys = ListKeys();

    private readonly ValueBase[] flats = new ValueBase[AttributeTable.Flats.Length];
    private readonly ValueFloatBase[] rates = new ValueFloatBase[AttributeTable.Rates.Length];
    /// <summary>
    /// Needs its constructor: a default ValueMult is 0, and a product that starts at 0 stays there.
    /// </summary>
    private ValueMult attackModify = new();
    private ValueRange arrowEject;
    private ValueRange reboundWall;

    // What the row's speed has behind its point.
    private float speedRest;

    public EntityAttributeData(int id) => Reset(id);

    /// <summary>
    /// Where a key's change goes. The index beside it counts only for the flat and rate holders.
    /// </summary>
    private enum Holder
    {
        FlatCount,
        FlatPercent,
        Rate,
        MissRate,
        AttackModify,
        ArrowEjectCount,
        ArrowEjectMin,
        ArrowEjectMax,
        ReboundWallCount,
        ReboundWallMin,
        ReboundWallMax,
        /// <summary>
        /// For a key that is known but changes nothing; ApplyAttribute still returns true for it.
        /// </summary>
        Nothing,
    }

    /// <summary>The maximum before the change.</summary>
    public event Action<long>? Event_OnHPMaxUpdate;

    /// <summary>What was added.</summary>
    public event Action<long>? Event_OnShieldValueUpdate;

    /// <summary>
    /// Raised after a change by key, so listeners already read the new speed. Reset and CopyTo do
    /// not raise it.
    /// </summary>
    public event Action? Event_OnMoveSpeedUpdate;

    public ValueReduce MissRate { get; } = new();

    /// <summary>
    /// A ref to the field, so that callers change the set's own struct and not a copy.
    /// </summary>
    public ref ValueMult AttackModify => ref attackModify;

    public ref ValueRange ArrowEject => ref arrowEject;

    public ref ValueRange ReboundWall => ref reboundWall;

    /// <summary>How fast it moves, in units a second. <see cref="MoveSpeed"/> is whole and small, so that most bonuses would be lost in its value.</summary>
    public float Pace => MathF.Max((MoveSpeed.ValueCount + speedRest) * (1 + MoveSpeed.ValuePercent / AttributeData.PERCENT_BASE), 0);

    /// <summary>Health regained with each hit.</summary>
    public long HitVampireResult { get; private set; }

    /// <summary>Health regained with each kill.</summary>
    public long KillVampireResult { get; private set; }

    /// <summary>Begins anew with what the unit's row gives.</summary>
    public void Reset(int id)
    {
        // Empties the arrays in place, so refs to their slots stay valid. Subscribers stay too,
        // and no event tells them of the reset.
        Array.Clear(flats);
        Array.Clear(rates);
        MissRate.Clear();
        (attackModify, arrowEject, reboundWall) = (new(), default, default);
        (HitVampireResult, KillVampireResult, speedRest) = (0, 0, 0);
        (Bullet_Forward, Bullet_Continue) = (new(1), new(1));
        // These rates start at 1, 2 and 1, in ten-thousandths. They begin as percentages, so later
        // percentages add up: 10000 and 2000 make 1.2.
        HitRate.InitValuePercent(10000);
        CritValue.InitValuePercent(20000);
        CritSuperValue.InitValuePercent(10000);
        // An id without a row, which a bullet's set may have before its first shot, ends with the
        // plain defaults above.
        if (TableDataSystem.GetSingleUnitTableData(id) is not { } row) return;
        // The cast cuts the fraction off and speedRest keeps it: a speed of 2.5 becomes 2 and 0.5.
        MoveSpeed.InitValueCount((int)row.Speed);
        speedRest = row.Speed % 1;
        HPMax.InitValueCount(row.HP);
        RotateSpeed.InitValueCount(row.RotateSpeed);
        BodyHit.InitValueCount(row.BodyAttack);
    }

    /// <param name="type">The attribute's key.</param>
    /// <param name="value">A negative one takes an earlier contribution back.</param>
    /// <returns>False for a key that no set holds.</returns>
    public bool ApplyAttribute(string type, long value)
    {
        // An unknown key changes nothing, and the caller learns of it only by the result.
        if (!keys.TryGetValue(type, out var key)) return false;
        switch (key.Holder)
        {
            case Holder.FlatCount or Holder.FlatPercent:
                ChangeFlat(key.Index, value, key.Holder == Holder.FlatPercent);
                break;
            case Holder.Rate:
                ChangeRate(key.Index, value);
                break;
            case Holder.MissRate:
                MissRate.UpdateValue(value);
                break;
            case Holder.AttackModify:
                attackModify.UpdateValue(value);
                break;
            case Holder.ArrowEjectCount:
                arrowEject.UpdateCount((int)value);
                break;
            case Holder.ArrowEjectMin:
                arrowEject.UpdateMin((int)value);
                break;
            case Holder.ArrowEjectMax:
                arrowEject.UpdateMax((int)value);
                break;
            case Holder.ReboundWallCount:
                reboundWall.UpdateCount((int)value);
                break;
            case Holder.ReboundWallMin:
                reboundWall.UpdateMin((int)value);
                break;
            case Holder.ReboundWallMax:
                reboundWall.UpdateMax((int)value);
                break;
        }
        return true;
    }

    /// <summary>The maximum health before its bonus.</summary>
    public long GetHPBase() => HPMax.ValueCount;

    /// <summary>Spends a revival, if there is one.</summary>
    public bool GetCanReborn()
    {
        // With a count of 1 and no bonus, the first call returns true and leaves 0; the next
        // returns false.
        if (RebornCount.Value <= 0) return false;
        RebornCount.UpdateValueCount(-1);
        return true;
    }

    /// <summary>
    /// Takes off revivals already used, without a floor: 1 less 3 is -2, which GetCanReborn treats
    /// as none.
    /// </summary>
    public void Reborn_Refresh_Count(int usecount) => RebornCount.UpdateValueCount(-usecount);

    public void UpdateHitVampireResult() => HitVampireResult = Vampire(HitVampire.Value, HitVampirePercent.Value, HitVampireAddPercent.Value);

    public void UpdateKillVampireResult() => KillVampireResult = Vampire(KillVampire.Value, KillVampirePercent.Value, KillVampireAddPercent.Value);

    /// <summary>Hands the results over to a fresh set, which goes on from them.</summary>
    public void CopyTo(EntityAttributeData attribute)
    {
        // The bonus is folded into the count: 100 with 5000 ten-thousandths arrives as 150 without
        // a bonus, so later bonuses build on 150.
        for (var i = 0; i < flats.Length; i++)
            if (AttributeTable.Flats[i].IsInherited)
                attribute.flats[i].InitValueCount(flats[i].Value);
        // The Copy rule decides how later bonuses act on the rate: one handed over as a count is
        // multiplied by them, one handed over as a percentage adds them up. Rates with neither
        // rule keep what the target has.
        for (var i = 0; i < rates.Length; i++)
            if (AttributeTable.Rates[i].Copy == RateCopy.Percent) attribute.rates[i].InitValuePercent(rates[i].ValueLong);
            else if (AttributeTable.Rates[i].Copy == RateCopy.Count) attribute.rates[i].InitValueCount(rates[i].ValueLong);
        // These three come after the loops, so that they replace whatever the loops put into the
        // same slots.
        attribute.HPAdd.InitValueCount((long)((HPAddPercent.Value + 1) * HPAdd.Value));
        attribute.HitVampire.InitValueCount(HitVampireResult);
        attribute.KillVampire.InitValueCount(KillVampireResult);
        // MissRate is an object, so its parts are copied; assigning it would tie both sets
        // together. The structs below are copied by assignment.
        attribute.MissRate.CopyFrom(MissRate);
        (attribute.attackModify, attribute.arrowEject, attribute.reboundWall) = (attackModify, arrowEject, reboundWall);
        // Has to come last, as the results are computed from the target's own health and rates.
        attribute.UpdateHitVampireResult();
        attribute.UpdateKillVampireResult();
    }

    /// <returns>A line for each attribute that is not 0.</returns>
    public override string ToString()
    {
        var text = new StringBuilder(1000);
        for (var i = 0; i < flats.Length; i++)
            if (flats[i].Value != 0)
                text.AppendLine($"{AttributeTable.Flats[i].Member} : {flats[i].Value}");
        for (var i = 0; i < rates.Length; i++)
            if (rates[i].Value != 0)
                text.AppendLine($"{AttributeTable.Rates[i].Member} : {rates[i].Value}");
        // These two lines appear even at their starting values; ArrowEject and ReboundWall are
        // left out.
        return text.AppendLine($"MissRate : {MissRate.Value}").AppendLine($"AttackModify : {attackModify.Value}").ToString();
    }

    private void ChangeFlat(int index, long value, bool isPercent)
    {
        // Read before the update, because the slot keeps no earlier value and Event_OnHPMaxUpdate
        // needs it.
        var before = flats[index].Value;
        if (isPercent) flats[index].UpdateValuePercent(value);
        else flats[index].UpdateValueCount(value);
        // Matches the table's Member text with the property names, so renaming one without the
        // other would silently drop these follow-ups.
        switch (AttributeTable.Flats[index].Member)
        {
            case nameof(HPMax):
                // Both results hold a share of the maximum health. They are renewed before the
                // event, so that listeners read current ones.
                UpdateHitVampireResult();
                UpdateKillVampireResult();
                Event_OnHPMaxUpdate.Raise(before);
                break;
            case nameof(MoveSpeed):
                Event_OnMoveSpeedUpdate.Raise();
                break;
            case nameof(Shield):
                Event_OnShieldValueUpdate.Raise(value);
                break;
            case nameof(HitVampire):
                UpdateHitVampireResult();
                break;
            case nameof(KillVampire):
                UpdateKillVampireResult();
                break;
        }
    }

    private void ChangeRate(int index, long value)
    {
        switch (AttributeTable.Rates[index].Change)
        {
            case RateChange.Percent:
                rates[index].UpdateValuePercent(value);
                break;
            case RateChange.Raise:
                // Keeps the highest instead of adding: after 5000, a 3000 changes nothing, and a
                // -5000 does not take it back.
                if (value > rates[index].ValuePercent) rates[index].InitValuePercent(value);
                break;
            default:
                // A count sets the rate's base, which its percentage multiplies: a count of 5000
                // with a bonus of 10000 gives 1.
                rates[index].UpdateValueCount(value);
                UpdateHitVampireResult();
                UpdateKillVampireResult();
                break;
        }
    }

    /// <summary>
    /// Rounds down after the multiplication: flat 5, a share of 0.25 of 100 health and 0.5 added
    /// give (5 + 25) * 1.5 = 45.
    /// </summary>
    private long Vampire(long flat, float percent, float added) => (int)MathF.Floor((flat + percent * HPMax.Value) * (added + 1));

    private static Dictionary<string, (Holder, int)> ListKeys()
    {
        var found = new Dictionary<string, (Holder, int)>
        {
            // The zeros are unused, since these holders are not in the arrays.
            ["MissRate%"] = (Holder.MissRate, 0), ["AttackModify%"] = (Holder.AttackModify, 0), ["TrapHit%"] = (Holder.Nothing, 0),
            ["ArrowEjectCount"] = (Holder.ArrowEjectCount, 0), ["ArrowEjectMin"] = (Holder.ArrowEjectMin, 0), ["ArrowEjectMax"] = (Holder.ArrowEjectMax, 0),
            ["ReboundWall"] = (Holder.ReboundWallCount, 0), ["ReboundWallMin"] = (Holder.ReboundWallMin, 0), ["ReboundWallMax"] = (Holder.ReboundWallMax, 0),
        };
        // An empty key means that the row cannot be changed that way. A key listed twice takes the
        // later place instead of throwing, and rates come after flats.
        for (var i = 0; i < AttributeTable.Flats.Length; i++)
        {
            var row = AttributeTable.Flats[i];
            if (row.CountKey.Length > 0) found[row.CountKey] = (Holder.FlatCount, i);
            if (row.PercentKey.Length > 0) found[row.PercentKey] = (Holder.FlatPercent, i);
        }
        for (var i = 0; i < AttributeTable.Rates.Length; i++)
            if (AttributeTable.Rates[i].Key.Length > 0)
                found[AttributeTable.Rates[i].Key] = (Holder.Rate, i);
        return found;
    }
}
