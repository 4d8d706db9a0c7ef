using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>A skill's picture. Each kind of skill row tells its taps by an event of its own.</summary>
public class SkillBasicItem : ListViewItem
{
    private Image image = null!;
    private Button? itemButton;
    private int skillID;

    public event Action<SkillBasicItem>? Event_OnClick;

    public SkillTableData? TableData { get; private set; }

    public int SkillID
    {
        get => skillID;
        set
        {
            if (skillID == value) return;
            skillID = value;
            Refresh();
        }
    }

    /// <summary>An id that no skill has leaves everything as it was.</summary>
    public virtual void Refresh()
    {
        if (TableDataSystem.GetSingleSkillTableData(skillID) is not { } row) return;
        TableData = row;
        image.Sprite = SpriteAtlasSystem.GetSkill(row.ID);
    }

    public virtual void OnItemButtonClick() => Event_OnClick.Raise(this);

    protected override void OnStarted() => itemButton?.OnClick.AddListener(OnItemButtonClick);
}
