using Zelk.Texts;

namespace GameFramework;

/// <summary>A group of servers in the list.</summary>
public sealed class ServerSectionItem : ListViewItem
{
    private ToggleButton itemButton = null!;
    private ServerGroupData? data;

    public event Action<ServerGroupData>? Event_OnClick;

    /// <summary>One for the chosen look, one for the other.</summary>
    [Authored] public List<Label> sectionNameTexts = [];

    public void Show(ServerGroupData group, bool isSelected)
    {
        data = group;
        foreach (var text in sectionNameTexts)
            text.Text = group.groupName;
        itemButton.SetIsOnWithoutNotify(isSelected);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        itemButton.onValueChanged.AddListener(_ =>
        {
            if (data != null) Event_OnClick.Raise(data);
        });
    }
}
