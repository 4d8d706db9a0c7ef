/*
 * Checks the ground marks that go before dangerous attacks. The first test collects dropping
 * bullets as they spawn and, after each frame, looks for a running mark under those about to land.
 * The second waits for a boss to reach the hero with a given skill and expects a mark at that
 * moment. The third follows the arrow of a charge from its first showing until the charger has
 * stopped. Arrow and IsMarked read the running warnings for them.
 */
using System.Numerics;
using GameFramework;
using Zelk.Graphics.Flats;
using Zelk.Objects;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Skills;

/// <summary>The ground tells where it will hurt.</summary>
public sealed class WarningTests : BattleTest
{
    private const float NearGround = 0.5f;
    private const int Poison = 2004;

    [Theory]
    [InlineData(5001)]
    [InlineData(5003)]
    [InlineData(5007)]
    [InlineData(5009)]
    [InlineData(5011)]
    [InlineData(5102)]
    [InlineData(3003)]
    [InlineData(3013)]
    [InlineData(3027)]
    [InlineData(3033)]
    public void What_comes_from_above_falls_on_a_mark_and_attacks_are_made_with_the_units_own_weapon(int unit)
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var monster = Monster(unit, 0, 3);
        monster.entityData.ApplyAttributes("HPMax", 1_000_000);
        var own = monster.weapons.Cast<MonsterWeapon>().Select(static weapon => weapon.weaponTableData.BulletID).ToArray();
        var (falling, faults, landed, attacks) = (new List<BulletBase>(), new HashSet<string>(), 0, false);
        monster.Event_OnAttack += () => attacks = true;
        BulletManager.Event_OnBulletSpawn += (shooter, bullet) =>
        {
            // The attack event raises the flag and the next bullet to spawn lowers it, so of a
            // volley just the first bullet is held against the monster's own weapons.
            if (attacks && !own.Contains(bullet.bulletID)) faults.Add($"attacks with {bullet.bulletID}");
            attacks = false;
            if (bullet.Data.ballistic is BulletBallistic.Dropdown or BulletBallistic.ParabolaVertical) falling.Add(bullet);
        };

        // The hero runs about, or all would fall on one spot.
        Run(30, () =>
        {
            Hero.SetPosition(new(MathF.Sin(Frames.Clock.Time) * 5, 0, -3));
            // A mark is demanded only in the last half unit of the fall, while the bullet still
            // flies and points downwards. Higher up, the mark may yet be missing.
            foreach (var bullet in falling)
                if (bullet.BulletState == BulletState.Fly && bullet.Transform.Forward.Y < 0 && bullet.Transform.Position.Y is > 0 and < NearGround && !IsMarked(bullet.Transform.Position)) faults.Add($"{bullet.bulletID} falls unannounced");
            // Destroyed bullets leave the list and are counted as landed. The count proves later
            // that there was something to check: an empty list of faults alone would also pass if
            // nothing had ever dropped.
            landed += falling.RemoveAll(static bullet => bullet.BulletState == BulletState.Destroy);
        });

        Assert.True(landed > 3, $"{landed} landed");
        Assert.Empty(faults);
        monster.ChangeHP(null, -1_000_000_000);
        Run(5);
        Assert.Empty(All<EarlyWarning>.Running);
    }

    [Theory]
    [InlineData(5102, 0)]
    [InlineData(5004, 1)]
    public void Who_rushes_or_digs_to_the_hero_marks_the_way(int unit, int skill)
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.ChangeHP(null, -Hero.entityData.MaxHP * 7 / 10);
        var boss = Monster(unit, 0, 3);
        Hero.AddBuff(Poison, boss, 1);
        var performed = -1;
        boss.attackCtrl.Event_OnPerformSkill += position => performed = position;

        Assert.True(RunUntil(() => performed == skill && Distance(boss, Hero) < 2, 20));

        Assert.NotEmpty(All<EarlyWarning>.Running);
    }

    [Fact]
    public void The_way_of_a_charge_is_drawn_as_wide_as_who_comes_until_it_is_there()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        var ram = Monster(5305, 0, 4);

        Assert.True(RunUntil(static () => Arrow() != null, 20));

        Assert.True(Arrow()!.DrawSize.Y >= 2 * ram.BodyRadius, $"{Arrow()!.DrawSize.Y} for a body of {2 * ram.BodyRadius}");
        var (place, hasLeft, isLate) = (ram.Position, false, false);
        Run(1.2f, () =>
        {
            // Late means that the charger moved in an earlier frame, stands still now, and the
            // arrow still shows. Standing still before the start doesn't count, as hasLeft is
            // false until then.
            isLate |= hasLeft && ram.Position == place && Arrow() != null;
            hasLeft |= ram.Position != place;
            place = ram.Position;
        });
        Assert.Equal((true, false), (hasLeft, isLate));
    }

    private static WorldSprite? Arrow()
    {
        foreach (var line in All<EarlyWarningLine>.Running)
            return line.SceneObject.FindInTree("body")!.GetComponent<WorldSprite>();
        return null;
    }

    private static bool IsMarked(Vector3 place)
    {
        // Heights are flattened to zero, so a bullet at 0.4 above a mark on the ground is measured
        // by its sideways distance alone, which must be below 1.
        foreach (var mark in All<EarlyWarning>.Running)
            if (Vector3.Distance(mark.Transform.Position with { Y = 0 }, place with { Y = 0 }) < 1) return true;
        return false;
    }
}
