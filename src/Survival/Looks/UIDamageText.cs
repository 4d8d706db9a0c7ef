/*
 * Animates a reusable number by elapsed time: OnInit sets text, colour and size and restarts the
 * clock, then each update calls Show to derive scale and alpha from that time. When the scale,
 * delay and fade times have passed, 0.55 seconds by default, the label is handed back through
 * RecycleDamageText.
 */
using Zelk.Graphics.Flats;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A number that springs up where somebody was hit or healed, and fades.</summary>
public sealed class UIDamageText : BindableBehaviour
{
    private const float SmallSize = 4;
    private const float LargeSize = 5;

    private Label text = null!;
    private WorldCanvas? canvas;
    private Vector3 size;
    private float time;

    [Authored] public Color NormalColor { get; set; } = ColorUtil.ToColor("#DFE0E1");

    [Authored] public Color CriticalColor { get; set; } = ColorUtil.ToColor("#D23535");

    [Authored] public Color RecoverColor { get; set; } = ColorUtil.ToColor("#3EBE5C");

    [Authored] public float ScaleTime { get; set; } = 0.15f;

    /// <summary>How long it stays before it fades.</summary>
    [Authored] public float DelayTime { get; set; } = 0.2f;

    [Authored] public float FadeTime { get; set; } = 0.2f;

    /// <summary>Points of the label for a point of the number.</summary>
    [Authored] public float PointSize { get; set; } = 10;

    public void OnInit(int damage, bool isCritical, bool isHeal)
    {
        text.SetText($"{damage}");
        // Healing takes precedence over a critical hit for the colour; either one gets the large
        // size.
        text.Color = isHeal ? RecoverColor : isCritical ? CriticalColor : NormalColor;
        text.FontSize = (isHeal || isCritical ? LargeSize : SmallSize) * PointSize;
        time = 0;
        // Applied at once, so a reused label doesn't keep the scale and alpha its last use ended
        // with.
        Show();
    }

    protected override void OnCreated()
    {
        canvas = GetComponent<WorldCanvas>();
        // Taken once, before Show overwrites the scale; reading it later would multiply one
        // animation into the next.
        size = Transform.LocalScale;
    }

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        if (time >= ScaleTime + DelayTime + FadeTime) MowManager.Data.RecycleDamageText(this);
        else Show();
    }

    private void Show()
    {
        Transform.LocalScale = size * Easing.Evaluate(Ease.OutElastic, time / ScaleTime);
        // Fading starts after ScaleTime and DelayTime, at 0.35 seconds by default. This easing
        // swings below 0 and above 1, so the clamp keeps alpha in range.
        if (canvas != null) canvas.Alpha = 1 - Math.Clamp(Easing.Evaluate(Ease.InOutBack, (time - ScaleTime - DelayTime) / FadeTime), 0, 1);
    }
}
