using Zelk.Controls;

namespace Kit.UI.Comp;

/// <summary>Gives the plain toggle on its object the look of a tab: "Select" shows while it is on, "UnSelect" while another one is.</summary>
public class ToggleExtend : Component
{
    [Authored] private bool allowClickOnSelect;
    private readonly List<ToggleExtend> toggleList = [];
    private Toggle? _toggle;

    public Toggle? toggle => _toggle ??= GetComponent<Toggle>();

    public virtual void Init() { }

    public virtual void OnSelect() => SwitchTo(this);

    public virtual void OnUnSelect() => Toggle(false);

    public virtual void Toggle(bool show)
    {
        SceneObject.FindChild("Select")?.SetActive(show);
        SceneObject.FindChild("UnSelect")?.SetActive(!show);
    }

    public void SwitchTo(ToggleExtend? target)
    {
        if (target == null) return;
        if (target.toggle?.Group == null)
        {
            EngineLog.Error("toggle group == null, " + target.SceneObject.Name);
            return;
        }
        toggleList.Clear();
        target.toggle.Group.SceneObject.GetComponentsInTree(toggleList);
        foreach (var member in toggleList)
            member.Toggle(member == target);
    }

    public void RegEvent() => toggle?.OnValueChanged.AddListener(OnValueChange);

    public void OnValueChange(bool isOn)
    {
        // A tab that is chosen can't be chosen again.
        if (!allowClickOnSelect && toggle != null) (toggle.KeepsColor, toggle.Interactable) = (true, !isOn);
        if (isOn) OnSelect();
        else OnUnSelect();
    }

    protected override void OnCreated()
    {
        Init();
        RegEvent();
    }

    protected override void OnStarted()
    {
        if (toggle is { IsOn: true }) OnSelect();
        else OnUnSelect();
    }
}
