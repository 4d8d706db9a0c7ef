/*
 * Measures on the hero in battle what an attribute brings and compares it with the number in the
 * tables. A dictionary maps attribute ids to deeds: a way to see the effect and, for a share, the
 * whole it is a share of. One test compares the dictionary's ids with those the tables hand out.
 * The other takes a value from the tables, measures before and after applying it, and allows a
 * tenth of leeway. Several measuring methods set health, place or foes themselves, because a test
 * calls them repeatedly and the readings must be comparable.
 */
using System.Numerics;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Attributes;

/// <summary>Every attribute that equipment, gems, runes, rings, heroes, portraits or ranks bring does something, and as much as its number says.</summary>
public sealed class PromiseTests : BattleTest
{
    private const float Blow = 100_000;
    private const int Foe = 3001;
    private const int Boss = 5001;
    private const int Draws = 100_000;

    /// <summary>
    /// Keyed by attribute id. The functions run during the test, not when the dictionary is built,
    /// so they see the hero of that moment. Where both functions are the same, the attribute raises
    /// the very thing that is measured.
    /// </summary>
    private static readonly Dictionary<int, Deed> deeds = new()
    {
        [5] = new(static () => Hero.entityData.MaxHP),
        [6] = new(static () => Hero.entityData.MaxHP, static () => Hero.entityData.MaxHP),
        [7] = new(Heal),
        [8] = new(Heal, Heal),
        [9] = new(Strike),
        [10] = new(Strike, static () => Hero.entityData.GetBaseAttackValueCount()),
        [11] = new(static () => Spared(HitSourceType.eSkill)),
        [12] = new(static () => Spared(HitSourceType.eSkill), static () => Hero.entityData.attribute.Defence.ValueCount),
        [14] = new(Run, Run),
        [15] = new(Strike, Strike),
        [16] = new(static () => Spared(HitSourceType.eBody), static () => Blow - Spared(HitSourceType.eBody)),
        [18] = new(static () => Count(Hero, HitType.Miss), static () => Draws, IsOdds: true),
        [19] = new(static () => Count(Monster(Foe, 0, 5), HitType.Crit), static () => Draws, IsOdds: true),
        [22] = new(static () => Hit(Foe, "CritRate% + 100"), static () => Blow),
        [23] = new(Shoot, Shoot, IsOdds: true),
        [27] = new(Kill),
        [32] = new(static () => Spared(HitSourceType.eBullet), static () => Blow - Spared(HitSourceType.eBullet)),
        [43] = new(static () => Hit(Boss), static () => Hit(Boss)),
        [44] = new(static () => Hit(Boss)),
        [45] = new(static () => Spared(HitSourceType.eBody)),
        [52] = new(Choose),
        [53] = new(Learn, Learn),
        [102] = new(Strike, static () => EquipModel.Worn.Basics.ValueOf(AttributeIDs.Attack)),
        [103] = new(Strike, static () => HeroModel.CurUseHeroGameData!.BaseAttack),
    };

    public static TheoryData<int> Known => [.. deeds.Keys];

    /// <summary>
    /// Works both ways: an id in the tables without a deed fails, and so does a deed whose id the
    /// tables no longer give.
    /// </summary>
    [Fact]
    public void Whatever_the_tables_give_players_is_known_here() => Assert.Equal(Promised().Select(static entry => entry.id).Distinct().Order(), deeds.Keys.Order());

    [Theory]
    [MemberData(nameof(Known))]
    public void It_does_as_much_as_it_says(int id)
    {
        var deed = deeds[id];
        var values = Promised().Where(entry => entry.id == id).Select(static entry => entry.value);
        // Small numbers may get lost in rounding, and rare luck in the draws.
        var value = deed.IsOdds ? values.Max() : values.Min();
        // A share of a small whole would vanish in rounding, so the hero gets large basics first.
        // This stands before both readings and therefore cancels out of their difference.
        if (deed.Whole != null)
            foreach (var basic in (ReadOnlySpan<string>)["5:100000", "9:100000", "11:10000"])
                Hero.entityData.ApplyAttributes(basic, false);
        // Whoever has stood still turns first.
        deed.Seen();
        var bare = deed.Seen();
        // The whole is measured before the attribute is applied; later it would contain the gain
        // itself. Without a whole, the value is the gain.
        var promised = deed.Whole == null ? value : deed.Whole() * value / AttributeData.PERCENT_BASE;

        // ApplySpecificRune answers false for what it doesn't handle, and then the attribute goes
        // in as ordinary text of id and value.
        if (!((HeroAttributeData)Hero.entityData.attribute).ApplySpecificRune(id, value)) Hero.entityData.ApplyAttributes($"{id}:{value}", false);

        // A promise of 100 passes from 90 to 111; the extra 1 leaves room for rounding where the
        // promise is tiny.
        Assert.InRange(deed.Seen() - bare, promised * 0.9f, promised * 1.1f + 1);
    }

    /// <summary>
    /// Flattens the tables into pairs of id and value. A table that gives players attributes has to
    /// be listed here, or neither test notices what it brings.
    /// </summary>
    private static IEnumerable<IDIntValue> Promised()
    {
        IEnumerable<IDIntValue> all =
        [
            .. TableDataSystem.GetAllProps_Props().SelectMany(static row => (IEnumerable<IDIntValue>)[row.BasicAttribute, .. row.QualityAttributes ?? []]),
            .. TableDataSystem.GetAllEquip_Upgrade().Select(static row => new IDIntValue(row.AttriType1, row.AttriNum1)),
            .. TableDataSystem.GetAllEquip_Wash().Select(static row => new IDIntValue(row.Type, row.Num)),
            .. TableDataSystem.GetAllRunesWeaponGrowupTableData().Select(static row => row.Attr),
            .. TableDataSystem.GetAllRune_General().Select(static row => new IDIntValue(row.Type, row.Num)),
            .. TableDataSystem.GetAllRingUpgradeTableData().SelectMany(static row => row.CharacterBasicAttr ?? []),
            .. TableDataSystem.GetAllRingStarTableData().SelectMany(static row => (IEnumerable<IDIntValue>)[new(row.PassiveType, row.PassiveNum), .. row.RingAttrPer ?? []]),
            .. TableDataSystem.GetAllHero_Grow().SelectMany(static row => (IDIntValue[])[new(row.GlobalType, row.GlobalNum), new(row.HeroType, row.HeroNum)]),
            .. TableDataSystem.GetAllHero_Upgrade().SelectMany(static row => (IDIntValue[])[new(row.GlobalType, row.GlobalNum), new(row.HeroType, row.HeroNum)]),
            .. TableDataSystem.GetAllVipTableData().SelectMany(static row => (IDIntValue[])[row.Nature1, row.Nature2, row.Nature3]),
            .. TableDataSystem.GetAllAvatarTableData().SelectMany(static row => row.Attribute ?? []),
        ];
        // The pattern also drops null entries, besides rows that leave the id or value at 0.
        return all.Where(static entry => entry is { id: > 0, value: > 0 });
    }

    private static float Strike() => Hero.entityData.GetAttackValue();

    /// <summary>
    /// Starts from a health of 1, so that there is room to heal, and returns what one recovery
    /// adds.
    /// </summary>
    private static float Heal()
    {
        Hero.entityData.InitHP(1);
        Hero.entityData.ApplyAttributes(AttributeName.HPRecoverPercent, GameConfig.GetHPRecoverPercentValue());
        return Hero.entityData.CurrentHP - 1;
    }

    /// <summary>
    /// Hits are negative numbers: if -90000 of the -100000 arrive, 10000 were spared. Blow minus
    /// this result is therefore the damage that got through.
    /// </summary>
    private static float Spared(HitSourceType kind) => Blow + Hero.entityData.GetHurt(new() { before_hit = -(long)Blow, sourcetype = kind }).real_hit;

    /// <summary>
    /// Returns the damage to a fresh foe as a positive number. The help is an attribute that the
    /// hero has for this one blow.
    /// </summary>
    private static float Hit(int unit, string help = "")
    {
        var foe = Monster(unit, 0, 5);
        if (help.Length > 0) Hero.entityData.ApplyAttributes(help, false);
        var hurt = -foe.entityData.GetHurt(new() { source = Hero, before_hit = -(long)Blow, sourcetype = HitSourceType.eBullet }).real_hit;
        // Turns "CritRate% + 100" into "CritRate% + -100" and so takes the help back; otherwise it
        // would pile up from one reading to the next.
        if (help.Length > 0) Hero.entityData.ApplyAttributes(help.Replace("+ ", "+ -"), true);
        return hurt;
    }

    /// <summary>
    /// Counts how many of the drawn blows end as the given kind. The hero is struck by a new
    /// monster, while a monster is struck by the hero.
    /// </summary>
    private static float Count(EntityBase target, HitType kind)
    {
        var source = target == Hero ? Monster(Foe, 0, 5) : (EntityBase)Hero;
        var count = 0;
        for (var i = 0; i < Draws; i++)
            if (target.entityData.GetHurt(new() { source = source, before_hit = -(long)Blow, sourcetype = HitSourceType.eBody }).type == kind)
                count++;
        return count;
    }

    private static float Run()
    {
        Hero.SetPosition(new(-6, 0, 0));
        Run(2, static () => Hero.moveCtrl.Moving(Vector3.UnitX));
        // The way covered from the start at -6: whoever ends at 2 has run 8.
        return Hero.Position.X + 6;
    }

    /// <summary>
    /// Times 40 attacks in steps of a sixtieth of a second and returns the rate, scaled up by Blow:
    /// 40 shots in 20 seconds give 200000.
    /// </summary>
    private static float Shoot()
    {
        const int Shots = 40;
        var (foe, shots) = (Monster(Foe, 0, 5), 0);
        // The foe has to outlive all the shots, and the loop puts it back in place before each
        // step, so that distance doesn't affect the rate.
        foe.entityData.ApplyAttributes("HPMax", 1_000_000_000);
        Hero.SetPosition(Vector3.Zero);
        Hero.attackCtrl.Disabled = false;
        Hero.Event_OnAttack += Note;
        var seconds = 0f;
        while (shots < Shots)
        {
            foe.SetPosition(new(0, 0, 5));
            Run(1 / 60f);
            seconds += 1 / 60f;
        }
        // The hero stays for the next reading, so the handler must go, and the foe too, or the
        // next reading would have two targets.
        Hero.Event_OnAttack -= Note;
        foe.DeInit();
        return Shots / seconds * Blow;

        void Note() => shots++;
    }

    /// <summary>
    /// Returns the health gained by killing. The blow has to be deadly for the foe, and the hero
    /// begins at 1 to have room for the gain.
    /// </summary>
    private static float Kill()
    {
        Hero.entityData.InitHP(1);
        Monster(Foe, 0, 5).ChangeHP(Hero, -(long)Blow);
        return Hero.entityData.CurrentHP - 1;
    }

    /// <summary>
    /// Counts the skills that can still be added. The first call uses up the places, so the next
    /// returns 0, and the one after the attribute counts just the new places.
    /// </summary>
    private static float Choose()
    {
        var count = 0;
        while (!Hero.AllExtraSkillLearned)
        {
            Hero.AddSkill(5001);
            count++;
        }
        return count;
    }

    // From common foes, who bring 13 each.
    private static float Learn()
    {
        var data = Hero.entityData;
        data.InitLevelExp(1, 0);
        for (var i = 0; i < 80; i++) data.ApplyAttributes("Exp", 13);
        // Levels use experience up, so what the completed ones cost is added again. At level 3
        // these are the rows of levels 1 and 2; at level 1 there are none. Unraised, the 80 gifts
        // make 1040.
        return data.Exp + Enumerable.Range(1, data.Level - 1).Sum(static level => TableDataSystem.GetSingleBattleLevelUpTableData(level)!.Exp);
    }

    /// <param name="Seen">What can be seen of it.</param>
    /// <param name="Whole">What it brings a share of; none for one that simply adds.</param>
    /// <param name="IsOdds">It shows in how often something happens.</param>
    private sealed record Deed(Func<float> Seen, Func<float>? Whole = null, bool IsOdds = false);
}
