/*
 * Takes the new skills from UnlockAnnouncements, sizes the background to their number and lets the
 * list ask for each row by index. A tap on the mask or the list closes it and hands on to
 * LobbyPopups.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>Shows the skills that battles offer from now on.</summary>
public sealed class UnlockSkillUI : BaseUI
{
    private const float Width = 710;
    private const float RowHeight = 140;
    private const float Frame = 30;
    private const int MostRows = 5;
    private const float MostHeight = 677;

    private LevelUpSkillTableData[] skillList = [];
    private RectTransform background = null!;
    private Button mask = null!;
    private ListView listView = null!;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(OnMaskClick);
        // The list fills most of the screen: a tap on it goes on, too.
        listView.GetComponent<Button>()!.OnClick.AddListener(OnMaskClick);
        listView.Event_OnRefreshScrollViewItem += OnRefreshScrollViewItem;
    }

    public override void OnShow()
    {
        SoundSystem.PlayOneShot("UI_Reward");
        // Must be set before the list is refreshed, since the row callback reads it by index.
        skillList = UnlockAnnouncements.TakeSkills();
        // Three skills give 3 * 140 + 30 = 450 and four give 590; from five on the height stays at
        // 677.
        background.Size = new(Width, skillList.Length < MostRows ? skillList.Length * RowHeight + Frame : MostHeight);
        background.LocalPosition = default;
        listView.Refresh(skillList.Length, false);
    }

    private void OnRefreshScrollViewItem(SceneObject row, int index)
    {
        if (TableDataSystem.GetSingleSkillTableData(skillList[index].ID) is { } skill) row.GetComponent<UnlockSkillUIItem>()?.Init(skill);
    }

    private void OnMaskClick()
    {
        Close();
        LobbyPopups.ShowNext();
    }
}
