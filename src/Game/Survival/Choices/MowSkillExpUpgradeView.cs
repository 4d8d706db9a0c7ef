using Zelk.Controls;

namespace GameFramework;

/// <summary>A new level: one of three skills may be learnt or raised. The run waits.</summary>
public sealed class MowSkillExpUpgradeView : BaseUI
{
    private const int SecondChapter = 1001;
    private const int LessonSkill = 13000;
    private const int LessonPassive = 290000;

    private readonly MowSkillSlots slots = new();
    private SceneObject MainSkillPanelContent = null!;
    private SceneObject PassiveSkillPanelContent = null!;
    private Button refreshBtn = null!;
    private SceneObject guide = null!;

    /// <summary>The lesson's card was offered in this run.</summary>
    public static bool GuideShow { get; set; }

    [Authored] public List<MowSkillExpUpgradeItem> ItemList { get; set; } = [];

    public override void OnCreate()
    {
        refreshBtn.OnClick.AddListener(OnRefreshBtnClick);
        slots.Collect(MainSkillPanelContent, PassiveSkillPanelContent);
    }

    public override void OnShow()
    {
        MowManager.GamePause();
        if (MowPlayer.Default?.SkillManager is not { } skills) return;
        var offer = skills.GetSkillList();
        // Until the first chapter is done, the first offer of a run has the skill that the lesson speaks of.
        var isLesson = !GuideShow && !MowChapterModel.IsChapterUnlocked(SecondChapter) && ToolsUtil.GetMowSkillFromGroupAndLevel(LessonSkill, 1) != null;
        if (isLesson)
        {
            // Chance may have drawn it already.
            var drawn = offer.FindIndex(static card => card.SkillGroupId == LessonSkill);
            offer.RemoveAt(drawn >= 0 ? drawn : offer.Count - 1);
            offer.Add(new() { SkillGroupId = LessonSkill, isMainSkill = true, LinkPassiveSkillGroup = LessonPassive });
            GuideShow = true;
        }
        guide.SetActive(isLesson);
        slots.Reset();
        OnRefreshSkill(offer);
        slots.Show(withLevels: true);
    }

    private void OnRefreshBtnClick()
    {
        // The hint speaks of a card that may be gone.
        guide.SetActive(false);
        if (MowPlayer.Default?.SkillManager is { } skills) OnRefreshSkill(skills.GetSkillList());
    }

    private void OnRefreshSkill(List<MowSkillItemData> offer)
    {
        for (var i = 0; i < ItemList.Count; i++)
        {
            ItemList[i].SceneObject.SetActive(false);
            if (i >= offer.Count) continue;
            ItemList[i].SceneObject.SetActive(true);
            ItemList[i].OnInit(offer[i], Leave);
        }
    }

    private void Leave()
    {
        Close();
        RunScreens.GoOn();
    }
}
