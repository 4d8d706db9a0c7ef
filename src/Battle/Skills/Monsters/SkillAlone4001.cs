/*
 * Works in two stages, both driven by the monster's health. At the first threshold OnUpdate begins
 * the skill, and OnTrigger draws places around the monster and throws a sapling to each. At the
 * second, CreateTreeMen clears the saplings and puts a unit on every remembered place.
 * createPosList links the stages, and two flags let each of them begin only once.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Throws saplings when it is hurt. When it is hurt badly they rise and fight.</summary>
public sealed class SkillAlone4001 : SkillAloneWatchfulBase
{
    private const float FallSeconds = 0.5f;

    private readonly List<Vector3> createPosList = [];
    private readonly List<SceneObject> saplingVFXList = [];
    private int callUnitID;
    private int callCount;
    private float hpCreateSaplingThreshold;
    private float hpCreateTreeManThreshold;
    private bool isSaplingCreated;
    private bool isTreeManCreated;
    private Tween? saplingSpawnAnimation;

    protected override void OnInstall()
    {
        (callUnitID, callCount) = (EffectArgs.Int(0), EffectArgs.Int(2));
        (hpCreateSaplingThreshold, hpCreateTreeManThreshold) = (EffectArgs.Int(1) / 100f, EffectArgs.Int(3) / 100f);
        base.OnInstall();
        monster.Event_OnHPChanged += OnHPChanged;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        monster.Event_OnHPChanged -= OnHPChanged;
        // The flight is stopped before its effects go back, since it would go on moving objects
        // that may serve elsewhere.
        saplingSpawnAnimation?.Kill();
        ReturnSaplings();
    }

    protected override void OnUpdate(float delta)
    {
        var health = monster.entityData.GetHPPercent();
        // Comes before the throw, so trees can't rise in the very frame in which the throw is
        // granted here.
        CreateTreeMen(health);
        // Takes over the answer of TryPerform, so a refusal leaves the flag false and the next
        // frame tries again.
        if (!isSaplingCreated && health > 0 && health <= hpCreateSaplingThreshold) isSaplingCreated = TryPerform(0);
    }

    protected override void OnTrigger()
    {
        var cells = MapCreator.GetEmptyGridRingList(monster.Position, 3, 1).ToArray();
        var flights = Tweening.Sequence();
        for (var i = 0; i < callCount && cells.Length > 0; i++)
        {
            // Cells are drawn with repetition, so two saplings may land on the same one.
            var place = MapCreator.GetWorldPosition(cells[GameLogic.Random(0, cells.Length)]);
            // Remembered before the effect is played: a unit rises here even if no sapling could
            // be shown.
            createPosList.Add(place);
            if (PlayEffect(monster.GetBulletSpawnNode(0).Position, autoRecycle: false, part: 1) is not { } sapling) continue;
            saplingVFXList.Add(sapling);
            if (BattleManager.HeroEntity is { } hero) sapling.Transform.Forward = (hero.Position - place) with { Y = 0 };
            Throw(flights, sapling.Transform, place);
        }
        saplingSpawnAnimation = flights.Wait(FallSeconds).For(monster).OnEnd(SaplingFallOnGround);
        EndLoop();
    }

    private void OnHPChanged(long health, long most, float percent, long change) => CreateTreeMen(percent);

    private void SaplingFallOnGround()
    {
        foreach (var place in createPosList)
            if (PlayEffect(place, autoRecycle: false, part: 2) is { } landed)
                saplingVFXList.Add(landed);
    }

    private void CreateTreeMen(float health)
    {
        // A fall in health can lead here from the event as well as from OnUpdate. The flag is set
        // before anything is created, so whichever comes second finds the work done.
        if (health > hpCreateTreeManThreshold || !isSaplingCreated || isTreeManCreated) return;
        isTreeManCreated = true;
        ReturnSaplings();
        foreach (var place in createPosList)
        {
            MapCreator.CreateUnitEntity(callUnitID, place, false, false);
            PlayEffect(place, part: 3);
        }
    }

    private void ReturnSaplings()
    {
        foreach (var sapling in saplingVFXList)
            VFXSystem.RecycleSkillEffect(sapling);
        saplingVFXList.Clear();
    }

    // It ducks a little before it rises.
    private static void Throw(Sequence flights, Transform sapling, Vector3 goal)
    {
        var from = sapling.Position;
        // Two tweens share one position. This one sets X and Z and keeps the current height, the
        // next sets only the height, so neither undoes the other.
        flights.Join(Tweening.Value(0, 1, FallSeconds, way => sapling.Position = Vector3.Lerp(from, goal, way) with { Y = sapling.Position.Y }).Ease(Ease.Linear));
        flights.Join(Tweening.Value(from.Y, goal.Y, FallSeconds, height => sapling.Position = sapling.Position with { Y = height }).Ease(Ease.InBack));
    }
}
