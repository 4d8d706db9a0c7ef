namespace GameFramework;

/// <summary>Toggles of which at most one is on, or exactly one, each with a page that shows while it is.</summary>
public sealed class ToggleButtonGroup : Component
{
    // In the order they woke, which is also the order of the pages.
    private readonly List<ToggleButton> toggles = [];
    private readonly EvenCaptions captions = new();

    [Authored] public bool AllowSwitchOff { get; set; }

    /// <summary>Page i belongs to toggle i.</summary>
    [Authored] public List<SceneObject> Pages { get; set; } = [];

    /// <summary>The toggle that was last switched on, even if it is off again.</summary>
    public ToggleButton? ActiveToggle { get; set; }

    public void RegisterToggle(ToggleButton toggle)
    {
        if (toggles.Contains(toggle)) return;
        toggles.Add(toggle);
        captions.Add(toggle);
    }

    public void UnregisterToggle(ToggleButton toggle)
    {
        toggles.Remove(toggle);
        captions.Remove(toggle);
    }

    /// <summary>Switches all others off and shows the right page.</summary>
    /// <exception cref="ArgumentException">The toggle is none of the group's.</exception>
    public void NotifyToggleOn(ToggleButton toggle, bool sendCallback)
    {
        ActiveToggle = toggle;
        ValidateToggleIsInGroup(toggle);
        for (var i = 0; i < toggles.Count; i++)
            if (toggles[i] != toggle)
                toggles[i].Set(false, sendCallback);
        RefreshPages();
    }

    /// <summary>Puts things right after toggles came and went.</summary>
    public void EnsureValidState()
    {
        if (!AllowSwitchOff && !AnyTogglesOn() && toggles.Count > 0)
        {
            toggles[0].Set(true, true);
            NotifyToggleOn(toggles[0], true);
        }
        if (toggles.Count(static toggle => toggle.IsOn) < 2) return;
        var first = GetFirstActiveToggle();
        foreach (var toggle in ActiveToggles().ToArray())
            if (toggle != first)
                toggle.Set(false, true);
        RefreshPages();
    }

    public bool AnyTogglesOn() => GetFirstActiveToggle() != null;

    public IEnumerable<ToggleButton> ActiveToggles() => toggles.Where(static toggle => toggle.IsOn);

    public ToggleButton? GetFirstActiveToggle() => toggles.Find(static toggle => toggle.IsOn);

    /// <summary>Switches everything off, also where one must be on: the caller chooses the next.</summary>
    public void SetAllTogglesOff(bool sendCallback)
    {
        var allowed = AllowSwitchOff;
        AllowSwitchOff = true;
        for (var i = 0; i < toggles.Count; i++)
            toggles[i].Set(false, sendCallback);
        AllowSwitchOff = allowed;
        RefreshPages();
    }

    public void NotifyFirstToggleOn()
    {
        SetAllTogglesOff(true);
        if (toggles.Count > 0) toggles[0].Set(true, true);
    }

    public void RefreshPages()
    {
        for (var i = 0; i < toggles.Count && i < Pages.Count; i++)
            Pages[i].SetActive(toggles[i].IsOn);
    }

    public void ValidateToggleIsInGroup(ToggleButton? toggle)
    {
        if (toggle == null || !toggles.Contains(toggle))
            throw new ArgumentException($"Toggle {toggle?.SceneObject.Name} is not part of ToggleGroup {SceneObject.Name}");
    }

    protected override void OnEnabled() => EnsureValidState();

    protected override void OnStarted() => EnsureValidState();

    protected override void OnLateUpdate() => captions.Refresh();
}
