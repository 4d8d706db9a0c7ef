/*
 * Checks that nobody ends up outside the walls of a room, whether pushed by a charger, squeezed by
 * a crowd or put there on purpose. Each test calls Enter first, which loads stage 1 and gives the
 * hero enough health to last. The long runs check IsInside again and again along the way, so a
 * unit that slips out and comes back is caught too.
 */
using GameFramework;
using Zelk.Maths;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Maps;

public sealed class WallTests : BattleTest
{
    /// <summary>
    /// Half the width of a room of 17 cells, each one unit wide, with its middle at 0.
    /// </summary>
    private const float Face = 8.5f;
    private const float LowerFace = 7;

    [Theory]
    [InlineData(4002)]
    [InlineData(4003)]
    [InlineData(3014)]
    [InlineData(3034)]
    public void A_charger_never_pushes_the_hero_out_of_the_room(int charger)
    {
        Enter();
        var foe = Monster(charger, 3, 0);
        foe.entityData.ApplyAttributes("HPMax", 1_000_000);
        foreach (var (x, z) in ((float, float)[])[(8, 0), (8, -7), (-8, 3), (0, -7), (-8, -7), (8, 7)])
        {
            // Puts the charger further in, so that it charges towards the wall: for a hero at (8,
            // -7) it starts at (3, -3). Sign gives 0 for 0, so it then stays in line with him.
            foe.SetPosition(new(x - MathF.Sign(x) * 5, 0, z - MathF.Sign(z) * 4));
            Hero.SetPosition(new(x, 0, z));
            Run(8, () => Assert.True(IsInside(Hero) && IsInside(foe), $"hero {Hero.Position}, foe {foe.Position}"));
        }
    }

    [Fact]
    public void A_crowd_at_the_lower_wall_squeezes_nobody_out()
    {
        Enter();
        Hero.SetPosition(new(0, 0, -7));
        // Every third one is a 4001, the others are 3001. They start packed into a strip six units
        // wide along the wall, with the hero at its edge to draw them in.
        for (var i = 0; i < 24; i++)
            Monster(i % 3 == 0 ? 4001 : 3001, Chance.Range(-3f, 3f), Chance.Range(-7f, -4f)).entityData.ApplyAttributes("HPMax", 1_000_000);
        Run(30, () => Assert.All(EntityManager.MonsterList, static foe => Assert.True(IsInside(foe), $"{foe.Position}")));
    }

    [Fact]
    public void Whoever_got_behind_a_wall_all_the_same_is_brought_back()
    {
        Enter();
        var foe = Monster(3001, 0, 0);
        // Beyond the side wall, beyond the lower wall, and past the corner of both.
        foreach (var (x, z) in ((float, float)[])[(11, 0), (0, -9), (-9.4f, -7.4f)])
        {
            foe.SetPosition(new(x, 0, z));
            Run(0.1f);
            Assert.True(IsInside(foe), $"{foe.Position}");
        }
    }

    private static void Enter()
    {
        Load(1);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.entityData.Reborn();
        Run(0.2f);
    }

    /// <summary>
    /// Measures the middle of the unit, not its rim. The small allowance lets a unit stand right at
    /// the lower wall.
    /// </summary>
    private static bool IsInside(EntityBase unit) => MathF.Abs(unit.Position.X) < Face && MathF.Abs(unit.Position.Z) < LowerFace + 0.01f;
}
