using System.Globalization;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Platform;

namespace GameFramework;

/// <summary>A key of the tutorial. It lies over a real control, wherever that is, and presses it.</summary>
public sealed class GuideKey : Component
{
    // A screen may still open. What doesn't come then won't come at all.
    private const float Patience = 4;
    private const float ShortPatience = 0.5f;
    private const int MostRefusals = 2;
    private const float HintMargin = 12;
    private const float TailMargin = 44;
    private const float TailReach = 14;
    private const float HandSize = 80;

    private readonly List<SceneObject> hits = [];

    private float waited;
    private bool isAsking;
    private int askedStep;
    private int refusals;
    private bool isCovered;
    private RectTransform hand = null!;
    private RectTransform? tail;
    private RectTransform? hint;
    private Vector2 hintPlace;

    /// <summary>Where to find the control: its panel's name, what it lies in, and its own name. A number is a row of a list.</summary>
    [Authored] public string[] Control { get; set; } = [];

    /// <summary>The step is done when the server has granted it, or what it brings was seen. The screen says so.</summary>
    [Authored] public bool Awaits { get; set; }

    /// <summary>The step is passed over where there is no such control.</summary>
    [Authored] public bool IsOptional { get; set; }

    /// <summary>The control lies in what the step before has opened: when that was closed, the player is led there again.</summary>
    [Authored] public bool Returns { get; set; }

    /// <summary>The control is there to be pressed.</summary>
    public bool IsShown => GetComponent<CanvasGroup>() is { BlocksRaycasts: true };

    /// <summary>The player is on the page where this step is done. What opens on it may have closed by then.</summary>
    public bool IsInPlace => FindScreen() is { } screen && (Returns || Control.Length < 3 || FindPart(screen, Control[1]) != null);

    /// <summary>The player could do this step now, also when it isn't its turn. Who is on a tab already can't go there.</summary>
    public bool IsPossible => Find() is { } control && control.GetComponent<ToggleButton>() is not { IsOn: true };

    // Something else must end first.
    private static bool IsBusy => FullScreenBlockUI.IsShown || NetworkSystem.IsAwaitingReply || !NetworkSystem.IsOpen || UISystem.IsOpen<GetItemTipsUI>()
        || UISystem.IsOpen<LoadingUI>() || UISystem.IsOpen<ReconnectUI>() || UISystem.IsOpen<ConfirmUI>();

    protected override void OnCreated()
    {
        GetComponent<Button>()!.OnClick.AddListener(Press);
        hand = (RectTransform)FindPart(Transform, "hand")!;
        if (FindPart(Transform, "caption")?.Parent is not RectTransform box) return;
        (hint, hintPlace) = (box, box.AnchoredPosition);
        tail = (RectTransform)box.Children[0];
        tail.SceneObject.SetActive(true);
        // The hand lies over it.
        box.SiblingIndex = 0;
    }

    protected override void OnEnabled()
    {
        (waited, refusals, isAsking) = (0, 0, false);
        Follow(Find());
    }

    protected override void OnUpdate()
    {
        if (isAsking && !NetworkSystem.IsAwaitingReply) EndAsking();
        var control = Find();
        Follow(control);
        if (control != null || isCovered) waited = 0;
        // The line is busy for a moment every few seconds: that must not begin the wait anew.
        else if (!IsBusy) waited += Clock.UnscaledDelta;
        if (waited > (IsOptional ? ShortPatience : Patience)) GiveUp();
    }

    // Whoever hides the step takes over, but nobody may stay locked in.
    protected override void OnDisabled()
    {
        if (isAsking && askedStep == GuideSystem.CurrentStep) FullScreenBlockUI.Hide();
        isAsking = false;
    }

    private void Press()
    {
        if (Find() is not { } control) return;
        askedStep = GuideSystem.CurrentStep;
        if (Awaits)
        {
            isAsking = true;
            FullScreenBlockUI.Show();
        }
        if (control.SceneObject.GetComponent<ToggleButton>() is { } toggle) toggle.IsOn = true;
        else ButtonOf(control)?.Click();
        // The screen that opens may have gone on by itself.
        if (!Awaits && GuideSystem.CurrentStep == askedStep) GuideSystem.NextStep();
    }

    // The step is still the same: it was refused, or its reward is being shown.
    private void EndAsking()
    {
        isAsking = false;
        FullScreenBlockUI.Hide();
        if (NetworkSystem.IsOpen && !UISystem.IsOpen<GetItemTipsUI>() && ++refusals >= MostRefusals) Skip();
    }

    // Nobody is kept in a lesson that can't go on.
    private void GiveUp()
    {
        waited = 0;
        var screen = FindScreen();
        if (IsOptional) GuideSystem.NextStep();
        else if (Returns && screen != null && FindPart(screen, Control[1]) == null) GuideSystem.SetStep(GuideSystem.CurrentStep - 1);
        // The player is in the right place, and there is nothing left to do.
        else if (screen != null && PassOver()) return;
        else if (GuideSystem.LeadBack()) return;
        else if (screen == null && GuideSystem.IsAtRestart) GuideSystem.PutOff();
        else if (!PassOver()) GuideSystem.FinishCurrentGuide();
    }

    private static void Skip()
    {
        if (PassOver()) return;
        // What was refused may have opened a screen above, after which the lesson goes on.
        if (UISystem.Get<GuideUI>()?.GetKey(GuideSystem.CurrentStep + 1) != null) GuideSystem.NextStep();
        else GuideSystem.FinishCurrentGuide();
    }

    /// <summary>Goes on with the first later step that the player can do from here.</summary>
    private static bool PassOver()
    {
        if (GuideSystem.CurrentGuideData is not { } section || UISystem.Get<GuideUI>() is not { } lessons) return false;
        for (var step = section.index + 1; step < section.Section.End; step++)
        {
            if (lessons.GetKey(step) is not { IsPossible: true }) continue;
            Debug.LogWarning($"引导跳过: {section.index} -> {step}");
            GuideSystem.SetStep(step);
            return true;
        }
        return false;
    }

    private void Follow(RectTransform? control)
    {
        var look = GetComponent<CanvasGroup>()!;
        (look.Alpha, look.BlocksRaycasts) = control == null ? (0, false) : (1, true);
        if (control == null) return;
        var (place, bounds) = ((RectTransform)Transform, CanvasSpace.BoundsOf(control));
        (place.Position, place.Size) = (new(bounds.Center, 0), bounds.Size);
        PlaceHand(bounds);
        KeepHintOnScreen(bounds.Center.X);
    }

    // It touches the side, and hides nothing of what it points at.
    private void PlaceHand(Rect control)
    {
        var half = Display.CanvasSize.X / 2;
        var missing = Math.Max(control.Max.X + HandSize - half, 0);
        var isLeft = missing > 0 && control.Min.X - HandSize > -half;
        hand.AnchorMin = hand.AnchorMax = new(isLeft ? 0 : 1, 0.5f);
        hand.AnchoredPosition = new(isLeft ? 0 : -missing, 0);
        hand.LocalScale = new(isLeft ? -1 : 1, 1, 1);
    }

    private void KeepHintOnScreen(float x)
    {
        if (hint == null) return;
        var room = Math.Max(Display.CanvasSize.X / 2 - hint.Width / 2 - HintMargin, 0);
        var place = hintPlace with { X = Math.Clamp(x + hintPlace.X, -room, room) - x };
        hint.AnchoredPosition = place;
        // The tail points back to the control.
        var (side, reach) = (place.Y > 0 ? -1 : 1, hint.Width / 2 - TailMargin);
        tail!.AnchoredPosition = new(Math.Clamp(-place.X, -reach, reach), side * (hint.Height / 2 + TailReach));
        tail.LocalAngles = new(0, 0, side < 0 ? 180 : 0);
    }

    private RectTransform? Find()
    {
        isCovered = false;
        if (FullScreenBlockUI.IsShown || Control.Length < 2) return null;
        var found = FindScreen();
        foreach (var part in Control.AsSpan(1))
        {
            if (found == null) return null;
            found = int.TryParse(part, CultureInfo.InvariantCulture, out var row) ? FindRow(found, row) : FindPart(found, part);
        }
        if (found is not RectTransform { SceneObject.IsActiveInTree: true } control || ButtonOf(control) is { IsInteractable: false }) return null;
        isCovered = IsCovered(control);
        return isCovered ? null : control;
    }

    private Transform? FindScreen()
    {
        foreach (var panel in All<BaseUI>.Running)
            if (panel.Name == Control[0])
                return panel.Transform;
        return null;
    }

    // What is pointed at may be a part of it.
    private static Button? ButtonOf(Transform control) => control.SceneObject.GetComponentInParents<Button>();

    // Only what shows: lists keep parts for other kinds of rows.
    private static Transform? FindPart(Transform parent, string name)
    {
        foreach (var child in parent.Children)
            if (!child.SceneObject.IsActive) continue;
            else if (child.SceneObject.Name == name) return child;
            else if (FindPart(child, name) is { } found) return found;
        return null;
    }

    private static Transform? FindRow(Transform list, int index)
    {
        foreach (var child in list.Children)
        {
            if (!child.SceneObject.IsActive) continue;
            if (child.GetComponent<ListViewItem>() is { } row)
            {
                if (row.Index == index) return child;
            }
            else if (FindRow(child, index) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    // A finger would press something else there, in front of the screen or in it.
    private bool IsCovered(RectTransform control)
    {
        CanvasSystem.FindHits(CanvasSpace.ToScreen(CanvasSpace.BoundsOf(control).Center), hits);
        foreach (var hit in hits)
        {
            if (IsSeenThrough(hit.Transform)) continue;
            return hit.Transform != control && !hit.Transform.IsBelow(control) && !control.IsBelow(hit.Transform);
        }
        return false;
    }

    // The lesson itself, and the sign that the server is being asked.
    private static bool IsSeenThrough(Transform hit)
    {
        var root = hit;
        while (root.Parent is { } parent && parent != UISystem.UIRoot) root = parent;
        return root.SceneObject.Name is nameof(GuideUI) or nameof(NetworkRequestingUI);
    }
}
