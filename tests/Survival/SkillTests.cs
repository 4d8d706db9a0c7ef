/*
 * Checks that skills strike as often as they should, and that each group hurts somebody at all.
 * The constructor leaves a run with no spawner and no abilities, so the skill under test is the
 * only source of harm. Tests place foes around the hero, add a skill, let time pass and work out
 * the hits from the health that is missing.
 */
namespace Zelk.Survival.Tests;

public sealed class SkillTests : RunTest
{
    public SkillTests()
    {
        Begin();
        Hero.EnemySpawner!.Enabled = false;
        Hero.AbilityNode.DestroyChildren();
        // The weapon has fired already.
        Run(3);
    }

    public static TheoryData<int> Groups => [.. AllGroups()];

    // What stands in an area is hit when it begins and then after each interval.
    [Fact]
    public void An_area_hits_whoever_stays_inside_again_and_again()
    {
        var foe = Foe(new(0, 0.9f));
        Learn(1106, 1);
        Run(2.2f);
        // That is the hit at the beginning and three or four after intervals.
        Assert.InRange(HitsOn(foe, 1106, 1), 4, 5);
    }

    [Fact]
    public void Circling_balls_hit_once_in_each_round()
    {
        var foe = Foe(new(1.3f, 0.2f));
        Learn(13000, 1);
        // Two balls at half a turn a second.
        Run(3.9f);
        // Each ball comes by every two seconds, so the two together hit about once a second.
        Assert.InRange(HitsOn(foe, 13000, 1), 3, 5);
    }

    [Fact]
    public void An_arrow_hits_as_many_as_its_level_says()
    {
        MowEnemy[] foes = [Foe(new(0, 2)), Foe(new(0, 3.2f)), Foe(new(0, 4.4f))];
        Learn(1001, 1);
        // Before the second arrow flies.
        Run(0.8f);
        // The foes stand in one line. At level 1 the arrow goes through the first, stops at the
        // second and never reaches the third.
        Assert.Equal([1, 1, 0], foes.Select(static foe => HitsOn(foe, 1001, 1)));
    }

    [Theory]
    [MemberData(nameof(Groups))]
    public void Every_skill_hurts_somebody_plain_and_awakened(int group)
    {
        foreach (var level in (int[])[1, 6])
        {
            // The whole-number division i / 8 makes three rings of eight, at 0.9, 2.2 and 3.5
            // units, so that skills of short and long reach both find somebody.
            var foes = Enumerable.Range(0, 24).Select(static i => Foe(ToolsUtil.GetDirection(i * 45) * (0.9f + i / 8 * 1.3f))).ToArray();
            Learn(group, level);
            // Some grows where the hero walks.
            Hero.Direction = new(0.1f, 0);
            // Waits up to ten seconds, but stops at the first wound.
            for (var i = 0; i < 10 && foes.All(static foe => foe.enemyProp.HP == foe.enemyProp.MaxHP); i++)
                Run(1);
            Assert.Contains(foes, static foe => foe.enemyProp.HP < foe.enemyProp.MaxHP);
            // The plain skill and its foes have to go before level 6 is tried, or their harm could
            // pass for that of the awakened one.
            Hero.AbilityNode.DestroyChildren();
            foreach (var foe in foes)
                foe.OnBossComingDamaged();
        }
    }

    private static IEnumerable<int> AllGroups() =>
        [1001, 1002, 1003, 1004, 1005, .. Enumerable.Range(1101, 21), 13000];

    /// <summary>
    /// Goes past the skill manager, so a skill can start at level 6 at once.
    /// </summary>
    private static void Learn(int group, int level) => MowHeroSkillSystem.Instance.AddMowSkill(new() { SkillGroupId = group, SkillLevel = level });

    private static MowEnemy Foe(Vector2 place)
    {
        var made = Data.GetInstanceFromMonsterId(101)!;
        made.Transform.Position = Hero.Transform.Position + new Vector3(place, 0);
        var foe = made.GetComponent<MowEnemy>()!;
        // The large health scale lets the foe outlive many hits, which HitsOn needs to count them.
        foe.OnInit(new MowWaveTableData { MonsterId = 101, MaxHPScale = 10000 }, MowEnemyType.Soldier);
        return foe;
    }

    private static int HitsOn(MowEnemy foe, int group, int level)
    {
        var row = ToolsUtil.GetMowSkillFromGroupAndLevel(group, level)!;
        // Divides the lost health by the harm of one plain hit. This holds only while a single
        // skill strikes and no rate or critical hit changes its damage.
        return (foe.enemyProp.MaxHP - foe.enemyProp.HP) / (Hero.PlayerProp.Attack + row.BaseDamageValue - foe.enemyProp.Defense);
    }
}
