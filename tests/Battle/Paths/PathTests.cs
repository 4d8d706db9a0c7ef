/*
 * Checks the ways found on the path grid and how units walk them. Some tests block cells with
 * SetObstacle and read the points of GetMovingPath directly; others let a monster or an
 * ActionMovePathFinding walk and watch where it crosses or whether it ends. Most walls lie in row
 * 7, between a start on one side and a goal on the other. If no free way exists, the path leads
 * through blocked cells instead of being empty.
 */
using System.Numerics;
using GameFramework;

namespace Zelk.Battle.Tests.Paths;

public sealed class PathTests : BattleTest
{
    private static AStarPath Paths => BattleManager.RoomGenerate.AStarPath;

    [Fact]
    public void A_monster_walks_round_a_wall_to_its_target()
    {
        // A wall across the room with a gap at its left end.
        for (var x = 1; x < 17; x++)
            Paths.SetObstacle(x, 7);
        Hero.SetPosition(new(5, 0, -5));
        var monster = Monster(3006, 5, 4);
        Run(0.1f);
        monster.monsterAI.BeHitted();
        // NaN means not crossed yet. It lies outside any range, so a monster that never gets
        // through fails the check below.
        var crossed = float.NaN;

        Run(12, () =>
        {
            // Keeps only the first place in the wall's row; the gap at column 0 reaches from -8.5
            // to -7.5.
            if (float.IsNaN(crossed) && MapCreator.GetRoomXY(monster.Position).y == 7) crossed = monster.Position.X;
        });

        Assert.InRange(crossed, -8.5f, -7);
        Assert.True(Distance(monster, Hero) < 1.5f);
    }

    [Theory]
    [InlineData(3001, 8)]
    [InlineData(4001, 3)]
    public void Each_takes_the_nearest_gap_that_is_wide_enough_for_it(int unit, int column)
    {
        for (var x = 0; x < 17; x++)
            if (x != 8 && x is < 2 or > 4) Paths.SetObstacle(x, 7);
        Hero.SetPosition(new(0, 0, -5));
        var monster = Monster(unit, 0, 4);
        Run(0.1f);
        monster.monsterAI.BeHitted();

        Assert.True(RunUntil(() => MapCreator.GetRoomXY(monster.Position).y == 7, 12));

        Assert.InRange(MapCreator.GetRoomXY(monster.Position).x, column - 1, column + 1);
    }

    [Fact]
    public void Who_finds_its_goal_taken_does_not_run_on_the_spot()
    {
        const int Mossling = 3001;
        const int Thornbud = 3002;
        Hero.SetPosition(new(0, 0, -6));
        var (sitting, walker, actions) = (Monster(Thornbud, 0, 0), Monster(Mossling, 0.1f, 2), new ActionManager());
        // With its AI off, only the walk added below moves it.
        walker.monsterAI.DeInit();
        Run(0.1f);
        var walk = new ActionMovePathFinding(walker);
        // The other monster stands on this very spot, so the walker can never reach it exactly and
        // has to end its walk all the same.
        walk.SetEndPos(sitting.Position);
        actions.Init(false);
        actions.AddAction(walk);

        Assert.True(RunUntil(() => walk.IsEnd, 5));
    }

    [Fact]
    public void A_free_way_is_straight_and_a_closed_one_leads_through_the_least()
    {
        // Two points, the start and the end: a free way gets no corners in between.
        Assert.Equal(2, Paths.GetMovingPath(new(-6, 0, -5), new(6, 0, 5)).Count);

        for (var x = 0; x < 17; x++)
            Paths.SetObstacle(x, 7);
        var way = Paths.GetMovingPath(new(0, 0, 5), new(0, 0, -5));

        Assert.Equal(MapCreator.GetRoomXY(new(0, 0, -5)), MapCreator.GetRoomXY(way[^1]));
        // The wall is closed and one cell thick, so the cheapest way crosses exactly one blocked
        // cell.
        Assert.Single(way, place => Paths.IsObstacle(MapCreator.GetRoomXY(place).x, MapCreator.GetRoomXY(place).y));
        // Both places lie in the same cell, so there is nothing to walk.
        Assert.Empty(Paths.GetMovingPath(Vector3.Zero, new(0.1f, 0, 0)));
    }

    [Fact]
    public void Who_leans_on_a_rock_is_led_round_it()
    {
        for (var x = 6; x <= 10; x++)
            Paths.SetObstacle(x, 7);
        var rock = MapCreator.GetWorldPosition(new(8, 7));

        foreach (var side in (int[])[-1, 1])
        {
            // The start is 0.4 from the middle of a blocked cell and so still inside it, as for
            // someone leaning on the rock.
            var way = Paths.GetMovingPath(rock + new Vector3(0, 0, side * 0.4f), rock - new Vector3(0, 0, side * 4));
            // The first step goes back to the open row on the same side, one unit from the middle
            // of the rock, and not through it.
            Assert.Equal(rock.Z + side, way[1].Z);
            // The wall covers columns 6 to 10, two cells to each side of the rock, so a way round
            // it has to go further out than 2.
            Assert.Contains(way, place => MathF.Abs(place.X - rock.X) > 2);
        }
    }

    [Fact]
    public void Developers_see_where_a_monster_walks_until_it_dies()
    {
        // This setting is static and would reach other tests, so it is put back even when the test
        // fails.
        BuildConfig.DebugUIEnable = true;
        try
        {
            var monster = Monster(3006, 5, 4);
            Run(0.1f);
            monster.monsterAI.BeHitted();
            Run(3);
            var line = GameNode.AStartPathDebug.Children[0].SceneObject;
            Assert.True(line.IsActive);

            monster.ChangeHP(Hero, -1_000_000);

            // No time is run after the death, so the line has to vanish with it and not at some
            // later frame.
            Assert.False(line.IsActive);
        }
        finally
        {
            BuildConfig.DebugUIEnable = false;
        }
    }

    [Fact]
    public void No_way_squeezes_between_two_corners()
    {
        // A wall across the room whose cells touch only at their corners.
        for (var x = 0; x < 17; x++)
            Paths.SetObstacle(x, 6 + x % 2);

        var way = Paths.GetMovingPath(new(0, 0, 5), new(0, 0, -5));

        // A diagonal step between two such cells is not allowed, so the wall counts as closed and
        // the way has to pass through a blocked cell.
        Assert.Contains(way, place => Paths.IsObstacle(MapCreator.GetRoomXY(place).x, MapCreator.GetRoomXY(place).y));
    }
}
