/*
 * Steps through a list of hero skills and a list of foes with four buttons, on top of a running
 * SampleBattle. The lists are filled in the first update in which the battle has a hero, and that
 * update also picks entry 0 of each. From then on only the buttons change the choice: Learn swaps
 * the one skill it has installed, and Fight tells the battle which unit to bring and strikes down
 * the monsters already there.
 */
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Desktop.Looking;

/// <summary>Lets one choose what the hero of the sample battle can do, and whom it fights.</summary>
public sealed class SkillRoom : BindableBehaviour
{
    private const int FirstOfMonsters = 8000;
    private const int Boss = 5;

    private Button previousSkill = null!;
    private Button nextSkill = null!;
    private Button previousFoe = null!;
    private Button nextFoe = null!;
    private Image skillIcon = null!;
    private Label skillName = null!;
    private Label skillText = null!;
    private Label foeName = null!;
    private SampleBattle? battle;
    private List<SkillTableData> skills = [];
    private List<UnitTableData> foes = [];
    private SkillBase? learnt;
    private int skill;
    private int foe;

    protected override void OnStarted()
    {
        battle = All<SampleBattle>.Running[0];
        previousSkill.OnClick.AddListener(() => Learn(skill - 1));
        nextSkill.OnClick.AddListener(() => Learn(skill + 1));
        previousFoe.OnClick.AddListener(() => Fight(foe - 1));
        nextFoe.OnClick.AddListener(() => Fight(foe + 1));
    }

    // The battle knows its tables only once it has started.
    protected override void OnUpdate()
    {
        // A filled skill list marks the setup as done.
        if (skills.Count > 0 || BattleManager.HeroEntity == null) return;
        skills = [.. TableDataSystem.GetAllSkillTableData().Where(static row => row.ID < FirstOfMonsters)];
        foes = [.. TableDataSystem.GetAllUnitTableData().Where(static row => row.TypeID is >= 3 and <= Boss)];
        Learn(0);
        Fight(0);
    }

    private void Learn(int wanted)
    {
        if (BattleManager.HeroEntity is not { } hero) return;
        // Adding the count keeps the remainder from going negative: with 10 skills, -1 becomes 9
        // and 10 becomes 0.
        skill = (wanted + skills.Count) % skills.Count;
        var row = skills[skill];
        learnt?.Uninstall();
        learnt = new SkillBase();
        learnt.Install(hero, row);
        skillIcon.Sprite = AssetSystem.Load<Graphics.Sprite>($"Skill_Icon_{row.ID}");
        (skillName.Text, skillText.Text) = (TextSystem.GetText(row.Name), TextSystem.GetText(row.Des));
    }

    private void Fight(int wanted)
    {
        foe = (wanted + foes.Count) % foes.Count;
        var row = foes[foe];
        foeName.Text = TextSystem.GetText(row.Name);
        (battle!.Units, battle.AtOnce) = ([row.ID], row.TypeID == Boss ? 1 : 6);
        // Walks a copy, as a monster that loses all its HP may leave the list meanwhile.
        foreach (var other in EntityManager.MonsterList.ToArray())
            other.ChangeHP(null, -other.entityData.MaxHP);
    }
}
