/*
 * Counts, refreshes and pays the season's tasks, which are stored in groups inside the current
 * season pass. Hear adds progress from reported conditions, Claim pays a single task on request,
 * and Settle pays finished ones without a request before their group is cleared or its season is
 * left. Both ways of paying go through TryTake, which sets the mark that stops a second payment.
 * SeasonPass calls Refresh once the pass is in place.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Tasks;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Season;

/// <summary>The season's tasks, in groups that begin anew every day, every week or with the season.</summary>
internal sealed class SeasonQuests : Feature
{
    private const int ForBuyers = 2;

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // Conditions can be reported before the pass has been made; these are passed over.
        if (player.State<SeasonState>().Pass is not { } pass)
            return;
        foreach (var group in pass.Quests)
            foreach (var quest in group.Quests)
            {
                // Tasks already paid, tasks whose row is gone from the table and those that count
                // something else are left as they are.
                if (quest.HasReceive || Row(quest.Id) is not { } row || !Goals.Counts(row.Condition, row.Num.id, type, parameter))
                    continue;
                quest.Count = Goals.Add(quest.Count, type, amount);
                player.Push(new BattlePassQuestUpdateNotify { GroupId = group.GroupId, Quest = quest });
            }
    }

    [Answers(GameProtocolNumber.CmdBattlePassQuestRewardReq, ModuleName.BattlePassport)]
    public static Answer Claim(Player player, BattlePassQuestRewardReq request)
    {
        var pass = player.State<SeasonState>().Pass;
        if (Row(request.Id) is not { } row || pass.Quests.FirstOrDefault(group => group.GroupId == row.Belong) is not { } group
            || group.Quests.FirstOrDefault(quest => quest.Id == row.ID) is not { } quest)
            return ErrorCode.TaskDataError;
        if (quest.HasReceive)
            return ErrorCode.TaskAwardHadReceive;
        if (!TryTake(player, quest, row))
            return ErrorCode.TaskCannotAward;
        player.Push(new BattlePassQuestUpdateNotify { GroupId = group.GroupId, Quest = quest });
        player.GainAndShow(row.ActivityExp);
        return ErrorCode.NoError;
    }

    /// <summary>Takes for the player what the tasks of a group have brought, before it is over.</summary>
    public static void Settle(Player player, BattlePassQuestGroupProtocal group)
    {
        // The module is checked by hand, as no request leads here. A task that isn't finished is
        // skipped and its progress goes with the group.
        foreach (var quest in group.Quests)
            if (Row(quest.Id) is { } row && Modules.IsOpen(player, ModuleName.BattlePassport) && TryTake(player, quest, row))
                player.Gain(row.ActivityExp);
    }

    /// <summary>Begins groups anew whose time is over, and adds what an update brought.</summary>
    public static void Refresh(Player player)
    {
        var pass = player.State<SeasonState>().Pass;
        foreach (var module in TableDataSystem.GetAllBattlePassModuleTableData())
        {
            var group = pass.Quests.FirstOrDefault(group => group.GroupId == module.ID);
            if (group == null)
                pass.Quests.Add(group = new BattlePassQuestGroupProtocal { GroupId = module.ID });
            // With a RefreshTime of 7, on the tenth day of a season, 9 days after its first, the
            // next beginning lies 14 days after the first. No group runs past day 28.
            var next = SeasonCalendar.NextBeginning(player.Clock, module.RefreshTime);
            if (!StoredTimes.IsSameEnd(group.RefreshTimeMs, next, module.RefreshTime))
            {
                // Settling must come before Clear, which drops the counts and marks it needs.
                Settle(player, group);
                group.Quests.Clear();
            }
            group.RefreshTimeMs = next;
            // Adds only rows the group lacks: all of them after a Clear, otherwise just those new
            // in the table, so running tasks keep their counts.
            foreach (var row in TableDataSystem.GetAllBattlePassQuestTableData())
                if (row.Belong == module.ID && group.Quests.All(quest => quest.Id != row.ID))
                    group.Quests.Add(new BattlePassQuestProtocal { Id = row.ID, Count = Goals.Begin(player, row.Condition, row.Num.id) });
        }
    }

    /// <returns>False when it was taken before, while it isn't done, or when it is for others.</returns>
    private static bool TryTake(Player player, BattlePassQuestProtocal quest, BattlePassQuestTableData row)
    {
        if (quest.HasReceive || quest.Count < row.Num.value || (row.Type == ForBuyers && !player.State<SeasonState>().Pass.HasBuy) || !IsOpen(player, row.Belong))
            return false;
        // Set before the caller gives the reward. From here on Hear no longer counts the task
        // either.
        quest.HasReceive = true;
        return true;
    }

    private static BattlePassQuestTableData? Row(int id) => TableDataSystem.GetSingleBattlePassQuestTableData(id);

    /// <summary>
    /// Below 1 there is no condition, the item condition asks for enough of an item in hand, and
    /// other numbers are read as a module. A group without a row is closed.
    /// </summary>
    private static bool IsOpen(Player player, int module) => TableDataSystem.GetSingleBattlePassModuleTableData(module) is { } row && row.Unlock switch
    {
        < 1 => true,
        (int)ConditionType.ItemGetCount1012 => player.CountOf(row.Num.id) >= row.Num.value,
        var feature => Modules.IsOpen(player, (ModuleName)feature),
    };
}
