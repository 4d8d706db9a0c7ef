namespace GameFramework;

/// <summary>What a unit hands down to its companions.</summary>
public sealed partial class EntityData
{
    private readonly List<EntityBabyBase> mBabies = [];
    private int babyResistBulletCount;

    public IReadOnlyList<EntityBabyBase> Babies => mBabies;

    /// <summary>Attributes that every companion has, as texts.</summary>
    public List<string> mBabyAttributes { get; } = [];

    /// <summary>What this unit, as a companion, has taken over.</summary>
    public List<string> mSelfAttributes { get; } = [];

    /// <summary>Skills that every companion has.</summary>
    public List<int> mBabySkillIds { get; } = [];

    public void AddBaby(EntityBabyBase baby) => mBabies.Add(baby);

    public void RemoveBaby(EntityBabyBase baby) => mBabies.Remove(baby);

    public void AddBabyAttribute(string text)
    {
        mBabyAttributes.Add(text);
        UpdateBabies();
    }

    public void RemoveBabyAttribute(string text)
    {
        mBabyAttributes.Remove(text);
        UpdateBabies();
    }

    public void AddBabyLearnSkillId(int id)
    {
        mBabySkillIds.Add(id);
        foreach (var baby in mBabies)
            baby.UpdateSkillIds();
    }

    public bool GetBabyResistBullet() => babyResistBulletCount > 0;

    /// <summary>Has companions stop bullets, or no longer.</summary>
    public void Modify_BabyResistBullet(int count)
    {
        var was = GetBabyResistBullet();
        babyResistBulletCount += count;
        if (GetBabyResistBullet() == was) return;
        foreach (var baby in mBabies)
            baby.SetColliderEnable(!was);
    }

    private void UpdateBabies()
    {
        foreach (var baby in mBabies)
            baby.UpdateAttributes();
    }
}
