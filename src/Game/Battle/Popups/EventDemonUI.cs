/*
 * Freezes the battle and offers one skill, drawn from the table in OnShow, for part of the hero's
 * health. Agreeing carries out the trade and closes; refusing only closes, and OnHide resumes the
 * fight either way.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>A demon teaches a skill for a fifth of the hero's health.</summary>
public sealed class EventDemonUI : BattlePopup
{
    private const int Price = 2000;

    private Button agreeButton = null!;
    private Button refuseButton = null!;
    private SkillNameItem skillItem = null!;
    private EventDemonTableData tableData = null!;

    public override void OnCreate()
    {
        agreeButton.OnClick.AddListener(OnAgreeButtonClick);
        refuseButton.OnClick.AddListener(Close);
    }

    public override void OnShow()
    {
        Freeze();
        tableData = BattleModel.GetEventDemonTableData();
        skillItem.SkillID = tableData.GetID;
    }

    public override void OnHide() => GoOn();

    private void OnAgreeButtonClick()
    {
        if (BattleManager.HeroEntity is { } hero)
        {
            SoundSystem.PlayOneShot("Skill_Power");
            // The skill comes before the price, so whatever AddSkill changes in the hero already
            // holds when PayHealth runs.
            hero.AddSkill(tableData.GetID);
            hero.entityData.PayHealth(Price);
            BattleModel.RecordSkillTip(tableData.GetID);
        }
        Close();
    }
}
