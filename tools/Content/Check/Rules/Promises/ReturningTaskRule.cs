using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Tasks that come back with the day, the week or the season ask for no steps that would be used up within a year.</summary>
public sealed class ReturningTaskRule : IRule
{
    private const int DaysOfYear = 365;

    public IEnumerable<Finding> Check(GameContent content)
    {
        var days = content.Rows<BattlePassModuleTableData>().ToDictionary(static group => group.ID, static group => group.RefreshTime);
        return
        [
            .. from task in content.Rows<DaliyTaskTableData>()
               where !Lasts(task.Condition, task.Num.value)
               select Fault(task, nameof(task.Condition)),
            .. from task in content.Rows<BattlePassQuestTableData>()
               where !Lasts(task.Condition, (double)task.Num.value / days[task.Belong])
               select Fault(task, nameof(task.Condition)),
        ];

        bool Lasts(int condition, double stepsOfDay) => !(StepsIn(content, (ConditionType)condition) < stepsOfDay * DaysOfYear);
    }

    private static Finding Fault(TableDataBase task, string column) => new(task.GetType().Name, task.ID, column, "comes back, but can't be done any more within a year");

    /// <returns>How often it can be done in all; null for what never ends.</returns>
    private static int? StepsIn(GameContent content, ConditionType condition) => condition switch
    {
        ConditionType.HeroLvUp1005 => content.Rows<Hero_Grow>().Count(),
        ConditionType.HeroStarUpCount1073 => content.Rows<Hero_Upgrade>().Count(),
        ConditionType.WeaponSlotLvUpCount1039 => content.Rows<RunesWeaponGrowupCostTableData>().Count(),
        ConditionType.TalentLvUp1041 => content.Rows<Rune_General>().Count(),
        ConditionType.RingLevelUpNum1047 => content.Rows<RingTableData>().Sum(ring => content.Rows<RingUpgradeTableData>().Count(level => level.GrowTeam == ring.RingGrowTeamId)),
        _ => null,
    };
}
