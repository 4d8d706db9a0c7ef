/*
 * Slides menu items into or out of their predecessors' places while fading them and resizing the
 * background. OnStarted stores the open layout, which later moves use as fixed end points. A click
 * goes through OnExpandButtonClick, which ignores it while tweens run, to PlayExpandAnimation,
 * which starts staggered tweens through Move. The last fade calls Finish, where isCollapsed flips.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A menu whose items slide out of each other when its button is pressed, and back. It starts open; item 0 never moves.</summary>
public sealed class UICollapseToggleAnimation : Component
{
    [Authored] private Button collapseToggleButton = null!;
    [Authored] private RectTransform? bg;
    [Authored] private Vector2 bgCollapsedSize;
    [Authored] private SceneObject? collapseIcon;
    [Authored] private SceneObject? expandIcon;
    [Authored] private RectTransform[] animationItems = [];

    /// <summary>Seconds from one item to the next.</summary>
    [Authored] private float animationDelta = 0.07f;

    [Authored] private SceneObject[] activeToggleItems = [];
    private Vector2 bgExpandSize;
    private CanvasGroup?[] collapseContents = [];
    private Vector3[] collapseContentsPos = [];
    private bool isCollapsed;

    public void OnExpandButtonClick()
    {
        for (var i = 1; i < collapseContents.Length; i++)
            if (Tweening.IsTweening(animationItems[i]) || (bg != null && Tweening.IsTweening(bg)))
                return;
        PlayExpandAnimation();
    }

    /// <summary>
    /// Doesn't check for running tweens, and isCollapsed changes only at the end, so a second call
    /// midway starts the same direction again.
    /// </summary>
    public void PlayExpandAnimation()
    {
        var opens = isCollapsed;
        var count = animationItems.Length;
        bg?.ResizeTo(opens ? bgExpandSize : bgCollapsedSize, animationDelta * count).Ease(Ease.Linear);
        foreach (var item in activeToggleItems)
            item.SetActive(opens);
        // With four items, opening moves 1, 2, 3 and collapsing 3, 2, 1, after 0, 0.07 and 0.14
        // seconds by default; the last step's fade carries Finish.
        for (var step = 0; step < count - 1; step++)
        {
            var i = opens ? step + 1 : count - 1 - step;
            var fade = Move(i, opens, animationDelta * step);
            if (step == count - 2) fade.OnEnd(Finish);
        }
    }

    protected override void OnStarted()
    {
        collapseToggleButton.OnClick.AddListener(OnExpandButtonClick);
        if (bg != null) bgExpandSize = bg.Size;
        collapseContents = new CanvasGroup?[animationItems.Length];
        collapseContentsPos = new Vector3[animationItems.Length];
        for (var i = 0; i < animationItems.Length; i++)
        {
            var item = animationItems[i];
            if (i > 0) collapseContents[i] = item.GetComponent<CanvasGroup>() ?? item.SceneObject.AddComponent<CanvasGroup>();
            collapseContentsPos[i] = item.LocalPosition;
        }
    }

    /// <summary>
    /// Needs i of at least 1, as item 0 has neither a predecessor nor a stored group. The start
    /// pose is set at once, not after the delay, so items waiting to open are already hidden.
    /// </summary>
    private Tween Move(int i, bool opens, float delay)
    {
        var (item, content) = (animationItems[i], collapseContents[i]!);
        var (own, before) = (collapseContentsPos[i], collapseContentsPos[i - 1]);
        item.LocalPosition = opens ? before : own;
        content.Alpha = opens ? 0 : 1;
        // Input follows the target state from the start, so closing items stop taking clicks
        // before they have faded.
        content.Interactable = content.BlocksRaycasts = opens;
        item.LocalMoveTo(opens ? own : before, animationDelta).Ease(Ease.Linear).Delay(delay);
        return Tweening.To(() => content.Alpha, value => content.Alpha = value, opens ? 1 : 0, animationDelta).Ease(Ease.Linear).For(item).Delay(delay);
    }

    private void Finish()
    {
        isCollapsed = !isCollapsed;
        collapseIcon?.SetActive(!isCollapsed);
        expandIcon?.SetActive(isCollapsed);
    }
}
