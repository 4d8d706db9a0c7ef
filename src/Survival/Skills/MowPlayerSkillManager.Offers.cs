/*
 * Chooses what a level-up and the wheel offer, from the owned lists and weighted pools that the
 * rest of the class keeps. GetSkillList draws different groups by weight, after a skill that is
 * ready to awaken. OnRandomWheelSkill first lists what can still grow, with the levels left in
 * UpgradeCount, then draws evenly and uses those counts up. Both fall back to a meal when nothing
 * is left. GetSingleFillRandom reads the list of the last wheel draw, so it must come after one.
 */
namespace GameFramework;

/// <summary>The three cards of a level-up, and the prizes of the wheel.</summary>
public sealed partial class MowPlayerSkillManager
{
    private const int Cards = 3;

    /// <summary>What the last turn of the wheel could have given.</summary>
    public List<MowSkillItemData> CanUpgradeSkillList { get; } = [];

    /// <returns>One card to three; cards of owned skills are the owned skills themselves.</returns>
    public List<MowSkillItemData> GetSkillList()
    {
        var offer = new List<MowSkillItemData>();
        foreach (var group in RandomThreeSkillList())
            offer.Add(FindOwned(group) ?? MakeCard(group));
        if (offer.Count == 0) offer.Add(OnCreateHPSkill(1));
        return offer;
    }

    /// <returns>At most that many levels for skills; one may come several times.</returns>
    public List<MowSkillItemData> OnRandomWheelSkill(int nCount)
    {
        // Comes first because the sum reads the counts it sets: with 2 and 1 levels left and
        // nCount 5, three are drawn.
        UpdateCanUpgradeSkillList();
        return RandomCanUpgradeSkillList(Math.Min(CanUpgradeSkillList.Sum(static skill => skill.UpgradeCount), nCount));
    }

    /// <summary>
    /// Leaves UpgradeCount alone, so it can return a skill whose levels the wheel has already used
    /// up.
    /// </summary>
    public MowSkillItemData? GetSingleFillRandom() =>
        CanUpgradeSkillList.Count == 0 ? null : CanUpgradeSkillList[Chance.Range(0, CanUpgradeSkillList.Count)];

    private static MowSkillItemData MakeCard(int group)
    {
        // Only a group with a row at SuperWeaponMaxLevel can awaken; for others the link stays 0.
        var awakened = ToolsUtil.GetMowSkillFromGroupAndLevel(group, ConstManager.SuperWeaponMaxLevel);
        return new() { SkillGroupId = group, isMainSkill = awakened != null, LinkPassiveSkillGroup = awakened?.LinkSkill ?? 0 };
    }

    /// <summary>
    /// Of several ready skills, the one learnt last is taken.
    /// </summary>
    private MowSkillItemData? GetSuperWeaponSkill() => MainSkillList.FindLast(CanUpgradeSuperWeaponSkill);

    /// <summary>
    /// Ready holds at exactly SuperWeaponReadyLevel: a level lower gives Default, a level higher
    /// Already.
    /// </summary>
    private bool CanUpgradeSuperWeaponSkill(MowSkillItemData skill) => skill.IsCanSuper == SuperWeaponType.Ready && IsLinked(skill);

    private List<int> RandomThreeSkillList()
    {
        var drawn = new List<int>();
        if (GetSuperWeaponSkill() is { } ready) drawn.Add(ready.SkillGroupId);
        var pool = GetCurrentRandomSkillGroupPool();
        for (var draws = Cards - drawn.Count; draws > 0; draws--)
        {
            // With weights 5, 3 and 2 and number 6, the sum goes 5, then 8, and the second is
            // drawn; the next number is then below 7. When the pool runs out, fewer than three
            // come back.
            var number = Chance.Range(0, pool.Where(skill => !drawn.Contains(skill.SkillGroupId)).Sum(static skill => skill.Weight));
            var sum = 0;
            foreach (var skill in pool)
            {
                // The test for drawn groups must stand first, so that their weights stay out of
                // the sum as they do out of the range above.
                if (drawn.Contains(skill.SkillGroupId) || number >= (sum += skill.Weight)) continue;
                drawn.Add(skill.SkillGroupId);
                break;
            }
        }
        return drawn;
    }

    /// <summary>
    /// Owned skills compete with new ones until a side is full; after that, an owned skill without
    /// a weight in RandomSkillPool isn't offered.
    /// </summary>
    private List<MowSkillWeight> GetCurrentRandomSkillGroupPool() =>
    [
        .. Offered(MainSkillList, IsFullMainSkill, MainRandomSkillPool),
        .. Offered(PassiveSkillList, IsFullPassiveSkill, PassiveRandomSkillPool).Where(skill => IsUseful(skill.SkillGroupId)),
    ];

    // With all places taken only what is owned can grow.
    private IEnumerable<MowSkillWeight> Offered(List<MowSkillItemData> owned, bool isFull, List<MowSkillWeight> pool) => isFull
        ? from skill in owned
          where skill.SkillLevel < ConstManager.PassiveMaxLevel
          let weight = RandomSkillPool.Find(weight => weight.SkillGroupId == skill.SkillGroupId)
          where weight != null
          select weight
        : pool.Where(weight => !owned.Exists(skill => skill.SkillGroupId == weight.SkillGroupId && skill.SkillLevel >= ConstManager.PassiveMaxLevel));

    private void UpdateCanUpgradeSkillList()
    {
        CanUpgradeSkillList.Clear();
        foreach (var skill in MainSkillList)
            List(skill, CanUpgradeSuperWeaponSkill(skill) ? 1 : ConstManager.SuperWeaponReadyLevel - skill.SkillLevel);
        foreach (var skill in PassiveSkillList)
            if (IsUseful(skill.SkillGroupId)) List(skill, ConstManager.PassiveMaxLevel - skill.SkillLevel);
        if (CanUpgradeSkillList.Count == 0) CanUpgradeSkillList.Add(OnCreateHPSkill(1));

        void List(MowSkillItemData skill, int levels)
        {
            // A main skill at SuperWeaponReadyLevel without its passive has 0 levels left and an
            // awakened one less than 0, so both stay out.
            if (levels < 1) return;
            skill.UpgradeCount = levels;
            CanUpgradeSkillList.Add(skill);
        }
    }

    private List<MowSkillItemData> RandomCanUpgradeSkillList(int count)
    {
        // A copy, so that CanUpgradeSkillList still shows everything the wheel could have given.
        var left = new List<MowSkillItemData>(CanUpgradeSkillList);
        var drawn = new List<MowSkillItemData>();
        while (drawn.Count < count && left.Count > 0)
        {
            var skill = left[Chance.Range(0, left.Count)];
            drawn.Add(skill);
            // A skill with 2 levels can come twice, then leaves. The count lies on the shared
            // item, and the next wheel draw sets it anew.
            if (skill.UpgradeCount > 0 && --skill.UpgradeCount == 0) left.Remove(skill);
        }
        return drawn;
    }
}
