namespace GameFramework;

/// <summary>A skill that can be chosen at a new level.</summary>
public class SkillLevelUpItem : SkillNameDescItem
{
    private SceneObject selectedTip = null!;

    public new event Action<SkillLevelUpItem>? Event_OnClick;

    public bool Selected { get => selectedTip.IsActive; set => selectedTip.SetActive(value); }

    public override void OnItemButtonClick() => Event_OnClick.Raise(this);
}
