namespace GameFramework;

/// <summary>The buffs and debuffs that are on a unit.</summary>
public abstract partial class EntityBase
{
    private const int RestartsTime = 1;
    private const int Stacks = 2;

    // Ticks may lay new buffs: the pass goes over what there was when it began.
    private readonly List<BuffAloneBase> ticking = [];

    /// <summary>By buff id; a list stays when it gets empty.</summary>
    public Dictionary<int, List<BuffAloneBase>> buffDict { get; } = [];

    /// <param name="buffID">Which buff.</param>
    /// <param name="buffSource">Who gives it, if anybody.</param>
    /// <param name="damageCoeff">How strong its damage is.</param>
    /// <returns>None when it is refused, as one that runs already and doesn't stack, or when the unit fell by it.</returns>
    public BuffAloneBase? AddBuff(int buffID, EntityBase? buffSource, float damageCoeff)
    {
        if (IsGone || TableDataSystem.GetSingleBuffTableData(buffID) is not { } row) return null;
        if (!buffDict.TryGetValue(buffID, out var running)) buffDict[buffID] = running = [];
        if (running.Count > 0 && row.StackType != Stacks)
        {
            if (row.StackType != RestartsTime) return null;
            running[0].ResetBuffTime(false);
            return running[0];
        }
        var buff = BuffAloneRegistry.Take(buffID);
        running.Add(buff);
        buff.Init(row, this, buffSource, damageCoeff);
        return IsGone ? null : buff;
    }

    /// <summary>Starts a buff on the unit that the unit itself doesn't keep: whoever asks for it carries it on and takes it back.</summary>
    public BuffAloneBase GetBuff(BuffTableData buffTableData, EntityBase? buffSource, float damageCoeff)
    {
        var buff = BuffAloneRegistry.Create(buffTableData.ID);
        buff.IsKept = true;
        buff.Init(buffTableData, this, buffSource, damageCoeff);
        return buff;
    }

    public void RemoveBuff(BuffAloneBase buffInstance)
    {
        if (!buffDict.TryGetValue(buffInstance.BuffID, out var running)) return;
        buffInstance.Remove();
        running.Remove(buffInstance);
    }

    public void BuffUpdate()
    {
        if (ShouldDie()) return;
        ticking.Clear();
        foreach (var running in buffDict.Values)
            ticking.AddRange(running);
        foreach (var buff in ticking)
        {
            buff.OnUpdate(Updater.delta);
            if (ShouldDie()) return;
            if (buff.IsEnd && buffDict[buff.BuffID].Remove(buff)) BuffAloneRegistry.Return(buff);
        }
    }

    public void ClearBuff()
    {
        foreach (var running in buffDict.Values)
        {
            foreach (var buff in running)
                buff.Remove();
            foreach (var buff in running)
                BuffAloneRegistry.Return(buff);
            running.Clear();
        }
    }
}
