/*
 * Sets eight prizes in a circle and rolls a pointer over them. Spin picks the angles before the
 * roll starts; while it runs, the overridden callbacks enlarge the prize pointed at, and at the
 * end they show its name. Prizes are added in index order, because pointToItemIndexSet holds
 * indexes into that list.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>A wheel of eight prizes for the gallery.</summary>
public sealed class GalleryWheel : BasicRollUI
{
    private const float Radius = 158;

    private readonly List<PropsCountItem> prizes = [];
    private RectTransform slices = null!;

    public void Spin()
    {
        RandomStartAndEndAngle();
        StartRoll();
    }

    protected override void OnInit()
    {
        (itemCount, pointerCount, fixedRoundCount, animationDuration) = (8, 1, 3, 3);
        CalculateFieldValue();
    }

    protected override void OnStarted()
    {
        for (var i = 0; i < itemCount; i++)
        {
            var prize = AssetSystem.Load<PropsCountItem>("ItemIcon")!.Clone(slices);
            prize.Data = PropsCountData.GetOne(i + 1, 10 * (i + 1));
            // Sine goes to X and cosine to Y, so index 0 lands at (0, 158) and index 2 of 8 at
            // (158, 0).
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / itemCount);
            prize.Rectangle.AnchoredPosition = new Vector2(sin, cos) * Radius;
            prize.Scale(0.75f);
            prizes.Add(prize);
        }
    }

    protected override void OnRollAnimationUpdate() => Mark();

    protected override void OnRollAnimationComplete() => TipsUIManager.Show(prizes[pointToItemIndexSet.First()].Data!.Name);

    private void Mark()
    {
        for (var i = 0; i < prizes.Count; i++)
            prizes[i].Scale(pointToItemIndexSet.Contains(i) ? 0.95f : 0.75f);
    }
}
