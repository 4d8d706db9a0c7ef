/*
 * Builds one action out of others. A parent begins its children and updates them from its own
 * OnUpdate; ActionBase.Init leaves a running child alone, so it may be called in every tick. An
 * ended child would begin again in a later frame, so a parent has to keep track of what is done.
 * Breaking off a parent breaks off what it has under way.
 */
namespace GameFramework;

/// <summary>One action after another.</summary>
public sealed class ActionSequence : ActionBase
{
    private readonly List<ActionBase> list = [];
    private int index;

    public void AddAction(ActionBase action) => list.Add(action);

    protected override void OnInit() => index = 0;

    protected override void OnUpdate()
    {
        // The end is noticed a tick after the last child's: two children that end at once take
        // three ticks. An empty list ends in the first.
        if (index >= list.Count)
        {
            End();
            return;
        }
        list[index].Init();
        list[index].Update();
        if (list[index].IsEnd) index++;
    }

    protected override void OnForceEnd()
    {
        if (index < list.Count) list[index].ForceEnd();
    }
}

/// <summary>All actions at once, until the last has ended.</summary>
public sealed class ActionParallel : ActionBase
{
    private readonly List<(ActionBase Action, bool HasEnded)> list = [];

    public void Add(ActionBase action) => list.Add((action, false));

    protected override void OnInit()
    {
        for (var i = 0; i < list.Count; i++)
            list[i] = (list[i].Action, false);
    }

    protected override void OnUpdate()
    {
        var isDone = true;
        for (var i = 0; i < list.Count; i++)
        {
            var (action, hasEnded) = list[i];
            // Without this mark, Init would begin a child anew that ended in an earlier frame
            // while others still run.
            if (hasEnded) continue;
            action.Init();
            action.Update();
            if (action.IsEnd) list[i] = (action, true);
            else isDone = false;
        }
        if (isDone) End();
    }

    protected override void OnForceEnd()
    {
        foreach (var (action, _) in list)
            action.ForceEnd();
    }
}

/// <summary>One of two actions, as a question is answered when it begins.</summary>
public sealed class ActionChoose(Func<bool> condition, ActionBase? resultTrue, ActionBase? resultFalse) : ActionBase
{
    private ActionBase? chosen;

    protected override void OnInit()
    {
        chosen = condition() ? resultTrue : resultFalse;
        chosen?.Init();
        // Holds when nothing was chosen and when the choice ended in its Init. Ending here keeps
        // OnUpdate from running, which relies on chosen.
        if (chosen is not { IsEnd: false }) End();
    }

    protected override void OnUpdate()
    {
        chosen!.Update();
        if (chosen.IsEnd) End();
    }

    protected override void OnForceEnd() => chosen?.ForceEnd();
}

/// <summary>The first action whose own condition holds.</summary>
public sealed class ActionChooseIf : ActionBase
{
    private readonly List<ActionBase> list = [];
    private ActionBase? chosen;

    public void AddAction(ActionBase action) => list.Add(action);

    /// <summary>
    /// A child without conditionBase matches, so it hides those added after it. Init asks the
    /// chosen child's condition once more, and a no then ends it.
    /// </summary>
    protected override void OnInit() => chosen = list.Find(static action => action.conditionBase?.Invoke() != false);

    protected override void OnUpdate()
    {
        chosen?.Init();
        chosen?.Update();
        if (chosen is not { IsEnd: false }) End();
    }

    protected override void OnForceEnd() => chosen?.ForceEnd();
}

/// <summary>One action, each as likely as its weight.</summary>
public sealed class ActionChooseRandom : ActionBase
{
    private readonly List<(int Weight, ActionBase Action)> actionList = [];
    private int allWeight;
    private ActionBase? chosen;

    public void AddAction(int weight, ActionBase action)
    {
        actionList.Add((weight, action));
        allWeight += weight;
    }

    protected override void OnInit()
    {
    }

    protected override void OnUpdate()
    {
        chosen ??= Draw();
        chosen.Init();
        chosen.Update();
        if (!chosen.IsEnd) return;
        chosen = null;
        End();
    }

    protected override void OnForceEnd()
    {
        chosen?.ForceEnd();
        chosen = null;
    }

    private ActionBase Draw()
    {
        // With weights 1 and 3, a draw of 0 gives the first; a draw of 2 fails 2 < 1, becomes 1,
        // and 1 < 3 gives the second. The list must not be empty, for its first entry is the
        // fallback.
        var drawn = GameLogic.Random(0, allWeight);
        foreach (var (weight, action) in actionList)
        {
            if (drawn < weight) return action;
            drawn -= weight;
        }
        return actionList[0].Action;
    }
}
