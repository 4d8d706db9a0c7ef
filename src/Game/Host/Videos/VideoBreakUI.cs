using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The break that stands in for a video: it counts down, and can be left early without the reward.</summary>
public sealed class VideoBreakUI : BaseUI
{
    private const float Seconds = 3;

    private Label countText = null!;
    private Image progressImage = null!;
    private Button closeButton = null!;

    private Action? onReward;
    private Action? onEnd;
    private float left;

    public override void OnCreate() => closeButton.OnClick.AddListener(static () => UISystem.Hide<VideoBreakUI>());

    public void Begin(Action reward, Action end) => (onReward, onEnd, left) = (reward, end, Seconds);

    protected override void OnUpdate()
    {
        // Who has put the game aside sees nothing of it.
        if (left <= 0 || Application.IsMinimised) return;
        left -= Clock.UnscaledDelta;
        countText.SetText($"{Math.Max((int)MathF.Ceiling(left), 0)}");
        progressImage.FillAmount = 1 - Math.Max(left, 0) / Seconds;
        if (left > 0) return;
        onReward?.Invoke();
        UISystem.Hide<VideoBreakUI>();
    }

    // A lost connection may close all panels.
    public override void OnHide()
    {
        left = 0;
        var end = onEnd;
        (onReward, onEnd) = (null, null);
        end?.Invoke();
    }
}
