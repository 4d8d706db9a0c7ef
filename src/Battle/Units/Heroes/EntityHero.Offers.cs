namespace GameFramework;

/// <summary>The skills that a level offers, and those taken.</summary>
public sealed partial class EntityHero
{
    private const int OfferedAtOnce = 3;

    // What these effects bring, only companions have.
    private static readonly int[] forCompanions = [1001, 1030, 1060, 1062];

    // Each row joins once, when the first room of its chapter is entered, and leaves when it was taken as often as it may be.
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
            if (row.UnlockStage == BattleModel.ChapterTableID && row.Weight >= 1 && !selectableSkillList.Contains(row)
                && skillSelectedCountDict.GetValueOrDefault(row.ID) < row.RecurrentSelection)
                selectableSkillList.Add(row);
    }

    /// <returns>Three different skills, or as many as there are.</returns>
    public List<int> GetSkillSelectList()
    {
        candidates.Clear();
        foreach (var row in selectableSkillList)
            if (HasUseFor(row))
                candidates.Add(row);
        return Draw(candidates);
    }

    /// <summary>What runes offer before the first room.</summary>
    public List<int> GetInitialSkillSelectList()
    {
        candidates.Clear();
        foreach (var rune in TableDataSystem.GetAllRuneSkillTableData())
            if (TableDataSystem.GetSingleLevelUpSkillTableData(rune.ID) is { } row)
                candidates.Add(row);
        return Draw(candidates);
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
    public void UpdateSkillList(int skillID)
    {
        if (selectableSkillList.Find(row => row.ID == skillID) is not { } taken) return;
        var count = skillSelectedCountDict[skillID] = skillSelectedCountDict.GetValueOrDefault(skillID) + 1;
        if (count >= taken.RecurrentSelection) selectableSkillList.Remove(taken);
    }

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
        if (MainStageModel.CurrentSubStageGameData is not { ChapterCount: > 0 } subStage) return;
        var first = subStage.GetChapterTableID(BattleModel.UncompletedBattleData?.GetChapterIndex(subStage) ?? 0);
        foreach (var row in TableDataSystem.GetAllLevelUpSkillTableData())
            if (row.UnlockStage < first && row.Weight >= 1)
                selectableSkillList.Add(row);
    }

    // Who fights alone has nobody to teach, and nobody to give a twin.
    private bool HasUseFor(LevelUpSkillTableData row) =>
        entityData.Babies.Count > 0 || TableDataSystem.GetSingleSkillTableData(row.ID) is not { } skill || !skill.Effects.Any(forCompanions.Contains);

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
