using Zelk.Canvases;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A number or word that rises from a unit and tells what a blow, a cure or a change did.</summary>
public sealed class FloatingText : BindableBehaviour
{
    private const float LifeSeconds = 1;
    private const float XOffsetRange = 40;
    private const float YOffsetRange = 30;
    private const int OffsetStepMaxCount = 14;

    // From the head to the middle of a text that leaves the health bar free.
    private const float RoomForBar = 48;

    // A word that comes together with the number of a blow rises above it.
    private const float RoomForNumber = 62;

    // From the screen's upper edge to the lowest head over which a text rises without covering what stands there: the room's number,
    // and below it the bar of a boss or the time to the next wave.
    private const float RoomForPlace = 215;
    private const float RoomForPlaceAndBar = 290;

    private const int RiseCurve = 100013;
    private const int ScaleCurve = 100014;
    private const int AlphaCurve = 100015;
    private const int CritRiseCurve = 100016;
    private const int HeadShotRiseCurve = 100017;

    private static BehaviourPool<FloatingText>? pool;

    private Label text = null!;
    private CanvasGroup group = null!;
    private EntityBase? entity;
    private float startTime;
    private ICurve yOffsetCurve = null!;
    private ICurve scaleCurve = null!;
    private ICurve alphaCurve = null!;
    private Vector2 basicPos;
    private float lift;
    private Vector2 offsetDelta;
    private int offsetStepCount;

    static FloatingText() => Statics.Register(typeof(FloatingText), static () => pool = null);

    /// <returns>None when there is no template.</returns>
    public static FloatingText? GetOne()
    {
        // The pool goes with the scene it waits in.
        if (pool == null || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<FloatingText>("FloatingText") is not { } template) return null;
            pool = new(template, GameNode.PoolRoot, GameNode.BattleDynamicUIContainer);
        }
        return pool.GetInstance();
    }

    public static void Recycle(FloatingText floating) => pool?.RecycleInstance(floating);

    public static void RecycleAll() => pool?.RecycleAllInstance();

    public void Init(EntityBase entity, HitStruct hit)
    {
        this.entity = entity;
        startTime = Updater.AliveTime;
        (scaleCurve, alphaCurve) = (TableDataSystem.GetCurve(ScaleCurve), TableDataSystem.GetCurve(AlphaCurve));
        yOffsetCurve = TableDataSystem.GetCurve(hit switch
        {
            { element: not Element.None } => RiseCurve,
            { type: HitType.Crit } => CritRiseCurve,
            { type: HitType.HeadShot } => HeadShotRiseCurve,
            _ => RiseCurve,
        });
        lift = hit is { element: Element.None, type: HitType.SlowDown } ? RoomForNumber : 0;
        basicPos = PlaceOver(entity);
        offsetDelta = new Vector2(GameLogic.Random(-XOffsetRange, XOffsetRange), GameLogic.Random(0, YOffsetRange)) / OffsetStepMaxCount;
        var look = FloatingLook.For(hit);
        text.FontSize = look.FontSize;
        text.SetGradient(look.Top, look.Bottom);
        Write(hit);
        Show(0);
        offsetStepCount = 0;
    }

    protected override void OnLateUpdate()
    {
        if (Clock.Delta <= 0) return;
        var percent = Math.Max(0, (Updater.AliveTime - startTime) / LifeSeconds);
        if (percent >= 1)
        {
            Recycle(this);
            return;
        }
        // The object may come back as another unit.
        if (entity is { IsRunning: true }) basicPos = PlaceOver(entity);
        else entity = null;
        Show(percent);
    }

    // Who stands at the top of the screen has its texts over the body.
    private Vector2 PlaceOver(EntityBase entity)
    {
        var place = Utils.World2UIPos(entity.mountNode.headTop.Position);
        var hasBar = BattleManager.RoomGenerate.CurrentRoom is { IsBossRoom: true } or { IsWaveRoom: true };
        return place with { Y = Math.Min(place.Y + lift, Display.CanvasSize.Y / 2 - (hasBar ? RoomForPlaceAndBar : RoomForPlace)) };
    }

    // It leaves the unit within a few frames, and then stays where it is to be read, unless the unit's bar comes up from below.
    private void Show(float percent)
    {
        var rect = (RectTransform)Transform;
        var place = rect.AnchoredPosition;
        if (offsetStepCount < OffsetStepMaxCount)
        {
            place = basicPos + offsetDelta * offsetStepCount + new Vector2(0, yOffsetCurve.Evaluate(percent));
            offsetStepCount++;
        }
        rect.AnchoredPosition = place with { Y = Math.Max(place.Y, basicPos.Y + RoomForBar) };
        Transform.LocalScale = new(scaleCurve.Evaluate(percent));
        group.Alpha = alphaCurve.Evaluate(percent);
    }

    private void Write(in HitStruct hit)
    {
        var amount = hit.real_hit;
        if (hit.element != Element.None)
        {
            text.SetText($"{amount}");
            return;
        }
        switch (hit.type)
        {
            case HitType.Crit: text.SetText($"{TextSystem.GetText(1051113)}{amount}!"); break;
            case HitType.HeadShot: text.SetText(TextSystem.GetText(1073062)); break;
            case HitType.RecoverHP: text.SetText($"+{amount}"); break;
            case HitType.Miss: text.SetText(TextSystem.GetText(1073066)); break;
            case HitType.HPMaxIncrease: text.SetText(TextSystem.Format(1070005, $"+{amount}")); break;
            case HitType.HPMaxDecrease: text.SetText(TextSystem.Format(1070005, amount)); break;
            case HitType.SlowDown: text.SetText(TextSystem.GetText(1051124)); break;
            case HitType.MoveSpeedIncrease: text.SetText(TextSystem.Format(1051706, amount)); break;
            case HitType.DamageReduction: text.SetText(TextSystem.Format(1051707, amount)); break;
            case HitType.DamageIncrease: text.SetText(TextSystem.Format(1051708, amount)); break;
            default: text.SetText($"{amount}"); break;
        }
    }
}
