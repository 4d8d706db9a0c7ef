using Zelk.Tweens;

namespace GameFramework;

/// <summary>The base of wheels of fortune: pointers that spin over equal slices and stop where they should. Slice 0 is at the top, the others follow clockwise.</summary>
public abstract class BasicRollUI : BaseUI
{
    private const float OneCircleAngle = 360;

    // Seconds more for each slice travelled.
    private const float StopDelta = 0.1f;

    private readonly List<int> endItems = [];
    private readonly List<int> randomHelperList = [];
    private float[] startAngleList = [];
    private float[] angles = [];
    private Sequence? rollTween;
    private int lastSlice;

    [Authored] protected List<SceneObject> PointerList { get; set; } = [];

    protected int itemCount;

    /// <summary>At most as many as there are slices.</summary>
    protected int pointerCount;

    /// <summary>Full turns before the stop.</summary>
    protected int fixedRoundCount;

    /// <summary>Seconds, not counting the last slices.</summary>
    protected float animationDuration;

    protected bool randomStartAngle;

    /// <summary>The slices that the pointers point at.</summary>
    protected readonly HashSet<int> pointToItemIndexSet = [];

    private float OneItemAngle => OneCircleAngle / itemCount;

    /// <summary>Sets the wheel's size and pace, and calls <see cref="CalculateFieldValue"/> if they are known by then.</summary>
    protected abstract void OnInit();

    /// <summary>After every step of a spin.</summary>
    protected abstract void OnRollAnimationUpdate();

    /// <summary>Once the wheel stands, also when the spin was skipped.</summary>
    protected abstract void OnRollAnimationComplete();

    public void CalculateFieldValue()
    {
        (startAngleList, angles) = (new float[pointerCount], new float[pointerCount]);
        RandomStartAndEndAngle();
    }

    /// <summary>Makes the wheel ready for a new spin.</summary>
    public void RandomStartAndEndAngle()
    {
        foreach (var pointer in PointerList)
            pointer.SetActive(false);
        RefillSlices();
        for (var i = 0; i < pointerCount; i++)
        {
            startAngleList[i] = randomStartAngle ? AngleOf(DrawSlice()) : 0;
            PointerList[i].SetActive(true);
            Turn(i, startAngleList[i]);
        }
        RefillSlices();
        endItems.Clear();
        pointToItemIndexSet.Clear();
        for (var i = 0; i < pointerCount; i++)
            endItems.Add(DrawSlice());
        pointToItemIndexSet.UnionWith(endItems);
    }

    /// <summary>Spins each pointer to its slice.</summary>
    /// <param name="resultIndexList">Where they stop; without it chance has decided.</param>
    public void StartRoll(IReadOnlyList<int>? resultIndexList = null)
    {
        if (resultIndexList != null)
        {
            if (resultIndexList.Count != pointerCount) Debug.LogError("结果数量与指针数量不相等");
            // What the list lacks stays with chance.
            for (var i = 0; i < pointerCount && i < resultIndexList.Count; i++)
                endItems[i] = resultIndexList[i];
        }
        StopRoll();
        rollTween = Tweening.Sequence();
        for (var i = 0; i < pointerCount; i++)
        {
            var (pointer, start) = (i, startAngleList[i]);
            var slices = CalculateItemCountBeforeStop(start, AngleOf(endItems[i]));
            var total = fixedRoundCount * OneCircleAngle + slices * OneItemAngle + GameLogic.Random(-OneItemAngle / 3, OneItemAngle / 3);
            var spin = Tweening.Value(start, start - total, animationDuration + slices * StopDelta, angle => angles[pointer] = angle).Ease(Ease.InOutQuart);
            if (i == 0) rollTween.Append(spin);
            else rollTween.Join(spin);
        }
        rollTween.Unscaled().For(this).OnStep(RollAnimationUpdate).OnEnd(OnRollAnimationComplete);
    }

    /// <summary>Leaves the pointers where they are.</summary>
    public void StopRoll() => rollTween?.Kill();

    /// <summary>Ends the spin at once, with the same result.</summary>
    public void SkipRoll() => rollTween?.Complete();

    /// <summary>The slice under an angle.</summary>
    public int GetItemIndex(float angle) => (int)(Math.Abs((angle - OneItemAngle / 2) % OneCircleAngle) / OneItemAngle) % itemCount;

    public int CalculateItemCountBeforeStop(float startAngle, float endAngle)
    {
        var count = GetItemIndex(endAngle) - GetItemIndex(startAngle);
        return count < 0 ? count + itemCount : count;
    }

    protected override void OnCreated() => OnInit();

    private void RollAnimationUpdate()
    {
        pointToItemIndexSet.Clear();
        for (var i = 0; i < pointerCount; i++)
        {
            Turn(i, angles[i]);
            pointToItemIndexSet.Add(GetItemIndex(angles[i]));
        }
        if (pointerCount > 0) Tick(GetItemIndex(angles[0]));
        OnRollAnimationUpdate();
    }

    private void Tick(int slice)
    {
        if (slice == lastSlice) return;
        lastSlice = slice;
        SoundSystem.PlayOneShot("UI_Toggle");
    }

    private float AngleOf(int slice) => -slice * OneItemAngle;

    private void Turn(int pointer, float angle) => PointerList[pointer].Transform.LocalAngles = new(0, 0, angle);

    private void RefillSlices()
    {
        randomHelperList.Clear();
        for (var i = 0; i < itemCount; i++)
            randomHelperList.Add(i);
    }

    private int DrawSlice()
    {
        var drawn = GameLogic.Random(0, randomHelperList.Count);
        var slice = randomHelperList[drawn];
        randomHelperList.RemoveAt(drawn);
        return slice;
    }
}
