/*
 * Builds the task list from two hidden templates: a title for each module, and below it a row for
 * each task. tasksTitle and taskRoot run in parallel, indexed by the module's place in the table.
 * InitUI, the model's quest and level events and a tap on a title all lead to RefreshTasks, which
 * adds missing groups, sorts the quests and passes them to ShowRows. Titles and rows are kept and
 * reused, never removed here.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>The season's tasks, in groups that begin anew at their own times.</summary>
public sealed class SeasonTasksUI : BindableBehaviour
{
    private readonly List<PassTaskTitleItem> tasksTitle = [];
    private readonly List<List<PassTaskItem>> taskRoot = [];
    /// <summary>
    /// A single entry reused by each refresh, which puts it at the head of the first group.
    /// </summary>
    private readonly SeasonPassQuestData dailyTasks = new(null);
    private SceneObject taskContent = null!;
    private PassTaskTitleItem titleTemplate = null!;
    private PassTaskItem taskTemplate = null!;

    /// <summary>A task asks the player to unlock the season.</summary>
    public event Action? Event_ClickTaskActiveButton;

    public void InitUI()
    {
        EnsureCreated();
        RefreshTasks();
        RefreshTime();
    }

    protected override void OnCreated()
    {
        titleTemplate.SceneObject.SetActive(false);
        taskTemplate.SceneObject.SetActive(false);
        SeasonPassModel.Event_BattlePassQuestUpdateNotify += RefreshTasks;
        SeasonPassModel.Event_BattlePassLvUpdateNotify += RefreshTasks;
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) RefreshTime();
    }

    protected override void OnDestroyed()
    {
        SeasonPassModel.Event_BattlePassQuestUpdateNotify -= RefreshTasks;
        SeasonPassModel.Event_BattlePassLvUpdateNotify -= RefreshTasks;
    }

    private void RefreshTasks()
    {
        var modules = TableDataSystem.GetAllBattlePassModuleTableData();
        for (var i = 0; i < modules.Count; i++)
        {
            // Groups are appended in table order, so i is at most the count and one new group is
            // enough.
            if (i == tasksTitle.Count) AddModule();
            var quests = SeasonPassModel.TaskData.GetValueOrDefault(modules[i].ID) ?? [];
            tasksTitle[i].Refresh(modules[i], SeasonPassModel.GetCurTaskMoudleIsShowRedDot(quests));
            // While a group is locked, only its title is brought up to date and no rows are made.
            if (!tasksTitle[i].isUnlock) continue;
            // Sorting comes before the insert, so the daily entry stands first whatever the states
            // of the others.
            var sorted = TaskOrder.Sort(quests, static quest => quest.State, static quest => quest.progress, static quest => quest.taskID);
            // The tasks of the day feed the season as well.
            if (i == 0) sorted.Insert(0, dailyTasks);
            ShowRows(i, sorted);
        }
    }

    private void ShowRows(int module, List<SeasonPassQuestData> quests)
    {
        var rows = taskRoot[module];
        // Rows only grow in number: with 5 rows and 3 quests, the last two are hidden and wait for
        // a longer list.
        while (rows.Count < quests.Count)
            rows.Add(AddRow(module));
        for (var i = 0; i < rows.Count; i++)
        {
            rows[i].SceneObject.SetActive(i < quests.Count && !tasksTitle[module].isOnClick);
            if (i < quests.Count) rows[i].Refresh(quests[i]);
        }
    }

    private void AddModule()
    {
        var title = titleTemplate.SceneObject.Clone(taskContent.Transform);
        title.SetActive(true);
        tasksTitle.Add(title.GetComponent<PassTaskTitleItem>()!);
        tasksTitle[^1].Event_OnFold += RefreshTasks;
        // Added together with the title, since both lists must keep the same length.
        taskRoot.Add([]);
    }

    // Each group's rows stand below its title, before the next one.
    private PassTaskItem AddRow(int module)
    {
        var row = taskTemplate.SceneObject.Clone(taskContent.Transform);
        row.SetActive(true);
        // The count does not yet include this row. A title at place 4 with two rows puts the third
        // at 4 + 2 + 1 = 7, and later titles move down.
        row.Transform.SiblingIndex = tasksTitle[module].Transform.SiblingIndex + taskRoot[module].Count + 1;
        var item = row.GetComponent<PassTaskItem>()!;
        item.Event_ClickActiveButton += () => Event_ClickTaskActiveButton?.Invoke();
        return item;
    }

    private void RefreshTime()
    {
        foreach (var title in tasksTitle)
            title.RefreshTime();
    }
}
