namespace GameFramework;

/// <summary>Calls units to free places around the caller.</summary>
/// <param name="radius">How many cells away they may stand.</param>
public sealed class SkillAloneCall(int radius) : SkillAloneMonsterBase
{
    private int callUnitID;
    private int callCount;

    public override bool IsOfUse => CallUnits.MayCome;

    protected override void OnInstall()
    {
        base.OnInstall();
        (callUnitID, callCount) = (EffectArgs.Int(0), EffectArgs.Int(1));
    }

    protected override void OnTrigger()
    {
        CallUnits.Around(monster, callUnitID, callCount, radius, at => PlayEffect(at));
        EndLoop();
    }
}

/// <summary>Calls new guards as soon as the last has fallen.</summary>
public sealed class SkillAlone4005 : SkillAloneWatchfulBase
{
    private int callUnitID;
    private int callCount;

    public override bool IsOfUse => CallUnits.MayCome;

    protected override void OnInstall()
    {
        (callUnitID, callCount) = (EffectArgs.Int(0), EffectArgs.Int(1));
        base.OnInstall();
    }

    protected override void OnUpdate(float delta)
    {
        if (EntityManager.GetAllSpecifyMonster(callUnitID) is not { Count: > 0 }) TryPerform(0);
    }

    protected override void OnTrigger()
    {
        CallUnits.Around(monster, callUnitID, callCount, 2, at => PlayEffect(at));
        EndLoop();
    }
}

/// <summary>Raises its fallen guards where they lie.</summary>
public sealed class SkillAlone4006 : SkillAloneWatchfulBase
{
    private readonly List<Vector3> deadUnitPosList = [];
    private int reviveUnitID;

    public override bool IsOfUse => CallUnits.MayCome;

    protected override void OnInstall()
    {
        reviveUnitID = EffectArgs.Int(0);
        base.OnInstall();
        EntityManager.Event_OnRemoveMonster += RemoveMonsterHandler;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        EntityManager.Event_OnRemoveMonster -= RemoveMonsterHandler;
    }

    protected override void OnUpdate(float delta)
    {
        if (deadUnitPosList.Count > 0) TryPerform(1);
    }

    protected override void OnTrigger()
    {
        foreach (var place in deadUnitPosList.ToArray())
            if (CallUnits.To(place, reviveUnitID) != null)
                PlayEffect(place);
        deadUnitPosList.Clear();
        EndLoop();
    }

    private void RemoveMonsterHandler(EntityBase fallen)
    {
        if (fallen.unitID == reviveUnitID) deadUnitPosList.Add(fallen.Position);
    }
}

internal static class CallUnits
{
    private const int Most = 8;

    /// <summary>Whether the room has a place for one more: a long fight is still a fight with its boss.</summary>
    public static bool MayCome => EntityManager.GetCalledCount() < Most;

    /// <returns>None when as many as may be called stand already.</returns>
    public static EntityBase? To(Vector3 place, int unit) => MayCome ? MapCreator.CreateUnitEntity(unit, place, isDivide: false, isSummoned: true) : null;

    /// <summary>Each unit takes a free cell; without any, nobody comes.</summary>
    public static void Around(EntityBase caller, int unit, int count, int radius, Action<Vector3> onCalled)
    {
        for (var i = 0; i < count; i++)
        {
            var cells = MapCreator.GetEmptyGridList(caller.Position, radius);
            if (cells.Count == 0) return;
            var place = MapCreator.GetWorldPosition(cells[GameLogic.Random(0, cells.Count)]);
            if (To(place, unit) == null) return;
            onCalled(place);
        }
    }
}
