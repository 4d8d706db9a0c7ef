/*
 * Plays through the tasks in the order of their table with a player who fights only when a task
 * asks for it. Tasks to pass a chapter move this player on through Win, which raises the level and
 * counts foes. All other tasks are judged by the state reached so far: whether their feature is
 * open, and whether MostOf allows the number they ask for. The local functions share that state,
 * so the order of the tasks matters.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Each task of the banner can be done by whoever has won no more battles than the tasks before it ask for.</summary>
public sealed class MainTaskRule : IRule
{
    // Others who help may come late.
    private const int Heroes = 1;
    private const int WornPieces = 6;

    // The ring box begins with prizes that can be drawn once each: nobody misses them for long.
    private const int FirstRound = 1;

    /// <summary>
    /// The feature that a task needs. A condition that is missing here is not held against any
    /// opening level.
    /// </summary>
    private static readonly Dictionary<ConditionType, ModuleName> features = new()
    {
        [ConditionType.EquipLvTotalNum1037] = ModuleName.EquipUpgrade,
        [ConditionType.EquipForgeCount1068] = ModuleName.EquipForging,
        [ConditionType.EquipWashCount1069] = ModuleName.EquipWash,
        [ConditionType.GemSetCount1065] = ModuleName.EquipStone,
        [ConditionType.GemSetTotalLevel1071] = ModuleName.EquipStone,
        [ConditionType.HeroStarUpCount1073] = ModuleName.HeroUpStar,
        [ConditionType.TalentLvUp1041] = ModuleName.UniversalRune,
        [ConditionType.GainRingCount1046] = ModuleName.RingUI,
        [ConditionType.RingLevelUpNum1047] = ModuleName.RingUI,
        [ConditionType.RingTotalLevel1072] = ModuleName.RingUI,
    };

    public IEnumerable<Finding> Check(GameContent content)
    {
        // Tuples compare from left to right, so battles run by mode, then stage, then substage.
        // The number won is also the index of the next battle.
        var battles = content.Rows<MainStageChapterTableData>().GroupBy(static room => (room.Mode, room.StageID, room.SubStageID)).OrderBy(static battle => battle.Key).ToList();
        var foes = new RoomFoes(content);
        var (won, level, experience, defeated) = (0, 1, 0, 0.0);
        foreach (var task in content.Rows<MainTaskTableData>())
        {
            var condition = (ConditionType)task.Type;
            if (condition == ConditionType.PassNormalChapter1021)
            {
                var last = battles.FindIndex(battle => battle.Any(room => room.ID == task.Condition.id));
                // With 2 battles won and the asked one at index 4, this fights 2, 3 and 4 and
                // leaves 5 won. A battle already won, or a room found in no battle (index -1),
                // adds nothing.
                for (; won <= last; won++) Win(battles[won]);
                continue;
            }
            if (features.TryGetValue(condition, out var feature) && TableDataSystem.GetSingleModuleUnlockTableData((int)feature)?.UnlockLevel is { } opensAt && opensAt > level)
                yield return Fault($"{feature} opens at level {opensAt}");
            // Null means that no limit is known, and the task passes. A task can be reported both
            // here and for its feature.
            if (MostOf(condition) is { } most && task.Condition.value > most) yield return Fault($"{most} can be reached");

            Finding Fault(string why) => new(nameof(MainTaskTableData), task.ID, nameof(task.Condition), $"can't be done after {won} battles, at level {level}: {why}");
        }

        void Win(IEnumerable<MainStageChapterTableData> rooms)
        {
            foreach (var room in rooms)
            {
                experience += room.Exp;
                // A room with several layouts counts with their average: 4 foes in one and 6 in
                // the other add 5.
                defeated += room.RoomAssetNames.Average(name => foes.In(name).Sum(static foe => foe.Count));
            }
            // What is left over carries on to the next level: 250 experience with levels that cost
            // 100 and 120 leads from level 1 to 3, with 30 left. The full level ends the loop, as
            // there is no next one to pay for.
            for (; !TableDataSystem.IsFullLevel(level) && experience >= TableDataSystem.GetCharacterLevelExp(level); level++)
                experience -= TableDataSystem.GetCharacterLevelExp(level);
        }

        // The most that can be reached right now. At level 5 one hero has risen 4 times, since it
        // begins at level 1, and 6 worn pieces have 30 levels together.
        int? MostOf(ConditionType condition) => condition switch
        {
            ConditionType.HeroLvUp1005 => (level - 1) * Heroes,
            ConditionType.EquipLvTotalNum1037 => level * WornPieces,
            ConditionType.WeaponSlotLvUpCount1039 => content.Rows<RunesWeaponGrowupCostTableData>().Count(row => row.NeedLevel <= level),
            ConditionType.NormalChapterKillNum1048 => (int)defeated,
            ConditionType.NormalChapterNum1055 => won,
            ConditionType.RingLevelUpNum1047 => RingLevels(),
            _ => null,
        };

        // On one ring, for what comes without luck.
        int RingLevels()
        {
            var ring = content.Rows<RingTableData>().First();
            var levels = content.Rows<RingUpgradeTableData>().Where(row => row.GrowTeam == ring.RingGrowTeamId).OrderBy(static row => row.RingLevel).ToList();
            // The first level names the items that all levels are paid with, so the ring needs at
            // least one level in the table.
            var (essence, keystones) = (Gained(levels[0].CostProp.id), Gained(levels[0].BreakCost.id));
            // The condition spends as it goes, so the levels must be in order and be counted only
            // once. With enough keystones, 100 essence and levels at 40, 50 and 30 leave 60, 10
            // and -20, which makes 2 levels.
            return levels.TakeWhile(row => (essence -= row.NeedExp * row.CostProp.value) >= 0 && (keystones -= row.BreakCost.value) >= 0).Count();
        }

        // Takes the first rows of both tables, one for each battle won, so they have to list the
        // battles in the same order as above. The first round of the ring box counts in full,
        // whatever has been won.
        long Gained(int item) =>
            content.Rows<Stage_Award>().Take(won).SelectMany(static gift => gift.Award).Where(goods => goods.id == item).Sum(static goods => (long)goods.count)
            + content.Rows<MainStageTableData>().Take(won).SelectMany(static battle => battle.VictoryReward ?? []).Where(goods => goods.id == item).Sum(static goods => (long)goods.value)
            + content.Rows<RingBoxTableData>().Where(prize => prize.Type == FirstRound && prize.Reward.id == item).Sum(static prize => (long)prize.Reward.value);
    }
}
