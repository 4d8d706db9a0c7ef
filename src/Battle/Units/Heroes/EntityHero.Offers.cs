namespace GameFramework;

/// <summary>The skills that a level offers, and those taken.</summary>
public sealed partial class EntityHero
{
    private const int OfferedAtOnce = 3;
    private const int Plague = 1064;

    // Each row joins once, when the first room of its chapter is entered.
    private readonly List<LevelUpSkillTableData> selectableSkillList = [];
    private readonly List<LevelUpSkillTableData> candidates = [];
    private readonly Dictionary<int, int> skillSelectedCountDict = [];
    private int extraSkillLearnedCount;

    /// <summary>Taken in this battle, in order.</summary>
    public List<int> learnSkillList { get; } = [];

    /// <summary>No skill of the battle's start is left to choose.</summary>
    public bool AllExtraSkillLearned => extraSkillLearnedCount >= entityData.attribute.ExtraSkill.Value;

    public List<int> GetLearnSkill() => learnSkillList;

    /// <summary>Skills of rooms from here on join the offer.</summary>
    public void UpdateSelectableSkillList()
    {
        foreach (var row in TableDataSystem.GetAllLevelUpSkillTableData())
            if (row.UnlockStage == BattleModel.ChapterTableID && row.Weight >= 1 && !selectableSkillList.Contains(row)) selectableSkillList.Add(row);
    }

    /// <returns>Three different skills, or as many as there are.</returns>
    public List<int> GetSkillSelectList()
    {
        candidates.Clear();
        foreach (var row in selectableSkillList)
            if (CanUse(row.ID)) candidates.Add(row);
        return Draw(candidates);
    }

    /// <summary>What runes offer before the first room.</summary>
    public List<int> GetInitialSkillSelectList()
    {
        candidates.Clear();
        foreach (var rune in TableDataSystem.GetAllRuneSkillTableData())
            if (TableDataSystem.GetSingleLevelUpSkillTableData(rune.ID) is { } row && CanUse(row.ID)) candidates.Add(row);
        return Draw(candidates);
    }

    /// <returns>Whether the hero may take a skill once more, and would have something from it.</returns>
    public bool CanUse(int skillID)
    {
        if (TableDataSystem.GetSingleLevelUpSkillTableData(skillID) is { } row && skillSelectedCountDict.GetValueOrDefault(skillID) >= row.RecurrentSelection) return false;
        return TableDataSystem.GetSingleSkillTableData(skillID) is not { } skill
            || (skill.Attributes.All(text => HasUseFor(TableDataSystem.ParseAttributeData(text).name)) && skill.Effects.All(effect => HasUseFor(effect, skill)));
    }

    /// <summary>Takes a skill.</summary>
    public void AddSkill(int skillID)
    {
        if (!AllExtraSkillLearned) extraSkillLearnedCount++;
        learnSkillList.Add(skillID);
        AddCombatSkill(skillID, 0);
        UpdateSkillList(skillID);
    }

    /// <summary>Counts a skill that the hero has now.</summary>
    public void UpdateSkillList(int skillID) => skillSelectedCountDict[skillID] = skillSelectedCountDict.GetValueOrDefault(skillID) + 1;

    // The hero object is the same in all battles.
    private void ClearSkillOffer()
    {
        learnSkillList.Clear();
        selectableSkillList.Clear();
        skillSelectedCountDict.Clear();
        extraSkillLearnedCount = 0;
    }

    private void InitSelectableSkillList()
    {
        // A dungeon lies on no stage: it knows all that the player has come to.
        if (BattleManager.Mode == BattleMode.Dungeon)
        {
            selectableSkillList.AddRange(TableDataSystem.GetAllLevelUpSkillTableData().Where(static row => row.Weight >= 1 && MainStageModel.IsChapterReached(row.UnlockStage)));
            return;
        }
        if (MainStageModel.CurrentSubStageGameData is not { ChapterCount: > 0 } subStage) return;
        var first = subStage.GetChapterTableID(BattleModel.UncompletedBattleData?.GetChapterIndex(subStage) ?? 0);
        foreach (var row in TableDataSystem.GetAllLevelUpSkillTableData())
            if (row.UnlockStage < first && row.Weight >= 1)
                selectableSkillList.Add(row);
    }

    private bool HasUseFor(string attribute) => attribute switch
    {
        AttributeName.HPRecoverPercent => entityData.CurrentHP < entityData.MaxHP,
        AttributeName.ExpGetPercent => entityData.Level < entityData.MaxLevel,
        // A boomerang turns back at walls, and would only lose its way and its strength.
        AttributeName.ReboundWall => CharacterModel.WeaponType != WeaponType.Boomerang,
        // Each leap costs a shot more than a foe it flies through: together they hurt less than piercing alone.
        AttributeName.ArrowEjectCount => entityData.mThroughEnemy == 0,
        _ => true,
    };

    private bool HasUseFor(int effect, SkillTableData skill) => effect switch
    {
        // Who fights alone has nobody to teach, and nobody to give a twin.
        1001 or 1030 or 1060 or 1062 => entityData.Babies.Count > 0,
        // These wait for a dodge,
        1002 or 1004 => entityData.attribute.MissRate.Value > 0,
        // and this for a critical hit.
        1049 => entityData.attribute.CritRate.Value > 0,
        // The plague lays the same venom, and reaches farther.
        1032 => !combatSkillList.Exists(static taken => taken.SkillTableData.Effects.Contains(Plague)),
        // No dungeon has hearts.
        1019 => BattleManager.Mode != BattleMode.Dungeon,
        // A boomerang flies through foes anyway, and would only get weaker.
        1021 => CharacterModel.WeaponType != WeaponType.Boomerang,
        // The head start is over.
        3001 => BattleManager.RoomGenerate.ChapterIndex < skill.Args.Int(0),
        // A second trail of one kind does no more than the first.
        _ => skill.Attributes.Length > 0 || TableDataSystem.GetSingleSkillAloneTableData(effect)?.DeBuffs is not [var debuff, ..]
            || !combatSkillList.Exists(taken => taken.Effects.Any(trail => trail.SkillAloneTableData.DeBuffs.Contains(debuff))),
    };

    // Takes what it draws out of the list.
    private static List<int> Draw(List<LevelUpSkillTableData> from)
    {
        var offer = new List<int>(OfferedAtOnce);
        var sum = 0;
        foreach (var row in from)
            sum += row.Weight;
        while (offer.Count < OfferedAtOnce && sum > 0)
        {
            var place = GameLogic.Random(0, sum);
            var index = 0;
            while (place >= from[index].Weight)
                place -= from[index++].Weight;
            var row = from[index];
            from.RemoveAt(index);
            sum -= row.Weight;
            offer.Add(row.ID);
        }
        return offer;
    }
}
