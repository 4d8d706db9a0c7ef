/*
 * Freezes the battle until the player has taken one of two gifts. A click on either only marks it
 * through Select, and the confirm button, hidden until then, carries it out and closes the window.
 * OnHide lets the fight go on.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>An angel heals the hero or teaches a skill.</summary>
public sealed class EventAngelUI : BattlePopup
{
    private const int Healing = 4000;
    private const int DoubleHealing = 8000;

    private Button hpButton = null!;
    private Button skillButton = null!;
    private Button confirmButton = null!;
    private RectTransform selected = null!;
    private SkillNameItem skillItem = null!;
    private EventAngleTableData tableData = null!;
    /// <summary>
    /// Keeps its value from the last opening, which does no harm: confirming is possible only after
    /// Select has set it anew.
    /// </summary>
    private bool chooseSkill;

    public override void OnCreate()
    {
        hpButton.OnClick.AddListener(OnHPButtonClick);
        skillButton.OnClick.AddListener(OnSkillButtonClick);
        confirmButton.OnClick.AddListener(OnConfirmButtonClick);
    }

    public override void OnShow()
    {
        Freeze();
        tableData = BattleModel.GetEventAnglenTableData();
        skillItem.SkillID = tableData.GetID;
        selected.SceneObject.SetActive(false);
        confirmButton.SceneObject.SetActive(false);
    }

    public override void OnHide() => GoOn();

    private void OnHPButtonClick() => Select(hpButton, false);

    private void OnSkillButtonClick() => Select(skillButton, true);

    private void Select(Button button, bool isSkill)
    {
        chooseSkill = isSkill;
        // The mark takes the place of the button's parent, so both need the same anchors and
        // container to line up.
        selected.AnchoredPosition = ((RectTransform)button.Transform.Parent!).AnchoredPosition;
        selected.SceneObject.SetActive(true);
        confirmButton.SceneObject.SetActive(true);
    }

    private void OnConfirmButtonClick()
    {
        // Without a hero the window closes and nothing is given.
        if (BattleManager.HeroEntity is { } hero)
        {
            if (chooseSkill)
            {
                SoundSystem.PlayOneShot("Skill_Power");
                hero.AddSkill(tableData.GetID);
                BattleModel.RecordSkillTip(tableData.GetID);
            }
            else
            {
                // At a rate of 0.25, about one draw in four falls below it and heals double.
                var isDouble = GameLogic.Random(0f, 1f) < hero.entityData.attribute.AngelR2Rate.Value;
                hero.entityData.ApplyAttributes(AttributeName.HPRecoverFixedPercent, isDouble ? DoubleHealing : Healing);
            }
        }
        Close();
    }
}
