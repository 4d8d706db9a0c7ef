/*
 * One slot of the wheel, which shows a skill, marks it at the ready level and lights up when the
 * view says so.
 */
namespace GameFramework;

/// <summary>A slot of the wheel.</summary>
public sealed class MowWheelItem : BindableBehaviour
{
    private SceneObject super = null!;
    private SceneObject select = null!;
    private MowItemIconSkill ItemIconSkill = null!;

    /// <summary>Counted clockwise from the top; the object's name ends with it.</summary>
    public int CurIndex { get; private set; }

    public void OnInit(MowSkillItemData? skillItemData)
    {
        ItemIconSkill.OnInit(skillItemData);
        // Null data gives null here, which equals no level, so the mark stays off.
        super.SetActive(skillItemData?.SkillLevel == ConstManager.SuperWeaponReadyLevel);
    }

    public void SetItemSelected(bool selected)
    {
        if (select.IsActive != selected) select.SetActive(selected);
    }

    public void OnHideSelect() => select.SetActive(false);

    protected override void OnCreated()
    {
        // Joins the digits of the whole name: "Slot_07" gives 7, and a name without digits gives
        // 0.
        _ = int.TryParse(string.Concat(SceneObject.Name.Where(char.IsAsciiDigit)), out var index);
        CurIndex = index;
        super.SetActive(false);
        select.SetActive(false);
    }
}
