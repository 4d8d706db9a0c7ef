using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Something that a box can give, and how many of it are wanted.</summary>
public sealed class SelectBoxDropItem : ListViewItem
{
    private PropsBasicItem propsItem = null!;
    private Label nameText = null!;
    private Button addButton = null!;
    private Button subButton = null!;
    private Label numberText = null!;

    /// <summary>Asks for more or fewer and hears how many there are then.</summary>
    public event Func<PropsBasicData, int, int>? ChangeNumberEvent;

    public PropsBasicData? PropsData { get; private set; }

    public PropsBasicItem PropsItem => propsItem;

    public void Init(PropsBasicData data, int number)
    {
        PropsData = propsItem.Data = data;
        nameText.Text = data.Name;
        SetNumberText(number);
    }

    public void SetNumber(int delta)
    {
        if (PropsData is { } data) SetNumberText(ChangeNumberEvent?.Invoke(data, delta) ?? 0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        addButton.OnClick.AddListener(() => SetNumber(1));
        subButton.OnClick.AddListener(() => SetNumber(-1));
    }

    private void SetNumberText(int number) => numberText.SetText($"{number}");
}
