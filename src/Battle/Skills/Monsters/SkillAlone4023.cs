/*
 * Creates units at the monster's head and carries each along an arc to a free cell nearby.
 * OnTrigger picks the cells and starts one tween for each unit, then ends a looping movement
 * without waiting for the landings. The tweens are kept in flights only so that uninstalling can
 * stop them.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Throws units from its head onto the ground around it.</summary>
public sealed class SkillAlone4023 : SkillAloneMonsterBase
{
    private readonly List<Tween> flights = [];
    private int callUnitID;
    private int callRangeMin;
    private int callRangeMax;
    private int callCount;
    private float flyTime;

    public override bool IsOfUse => CallUnits.MayCome;

    protected override void OnInstall()
    {
        base.OnInstall();
        (callUnitID, callRangeMin, callRangeMax) = (EffectArgs.Int(0), EffectArgs.Int(1), EffectArgs.Int(2));
        (callCount, flyTime) = (EffectArgs.Int(3), EffectArgs.Seconds(4));
    }

    protected override void OnUninstall()
    {
        foreach (var flight in flights)
            flight.Kill();
        flights.Clear();
    }

    protected override void OnTrigger()
    {
        // Finished flights of earlier throws are dropped, so the list doesn't grow with each use.
        flights.RemoveAll(static flight => !flight.IsActive);
        // The last argument is the difference of the two ranges: 2 and 5 pass 2 and 3.
        var cells = MapCreator.GetEmptyGridRingList(monster.Position, callRangeMin, callRangeMax - callRangeMin).ToArray();
        var from = monster.mountNode.headTop.Position;
        for (var i = 0; i < callCount && cells.Length > 0; i++)
        {
            var goal = MapCreator.GetWorldPosition(cells[GameLogic.Random(0, cells.Length)]);
            if (CallUnits.To(from, callUnitID) is { } thrown) flights.Add(Throw(thrown, from, goal));
        }
        EndLoop();
    }

    private Tween Throw(EntityBase thrown, Vector3 from, Vector3 goal)
    {
        // One that fell in the air may be somebody else by now; each life has data of its own.
        var life = thrown.entityData;
        // The arc is computed from half the distance over the ground, so 8 units pass 4.
        var (gravity, speed) = MathUtil.CalculateParabolaParam(((goal - from) with { Y = 0 }).Length() / 2, flyTime);
        // Declared before the tween because the function below has to stop the very tween it
        // belongs to.
        Tween? flight = null;
        return flight = Tweening.Value(0, flyTime, flyTime, time =>
        {
            if (thrown.entityData != life || thrown.ShouldDie()) flight?.Kill();
            else thrown.SetPosition(Vector3.Lerp(from, goal, time / flyTime) + Vector3.UnitY * (speed * time - gravity * time * time / 2));
        }).Ease(Ease.Linear).For(thrown);
    }
}
