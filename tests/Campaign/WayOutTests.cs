/*
 * Lets the scripted player walk out of one fixed room from many starting points along a wall. The
 * test swaps the current room for that one, fells all foes until the door opens, speeds the hero
 * up and then waits for him to pass the wall.
 */
using GameFramework;
using Zelk.Frames;

namespace Zelk.Game.Tests.Campaign;

public sealed class WayOutTests : CampaignTest
{
    // The way leads round a wall that leaves one cell free.
    private const string Room = "Abyss_Normal_M_6_9";
    private const float BehindWall = 7;
    private const float MostSeconds = 10;
    private const int Faster = 1500;

    [Fact]
    public void The_scripted_player_finds_round_the_end_of_a_wall()
    {
        PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.HeroEntity != null);
        var (hero, rooms) = (BattleManager.HeroEntity!, BattleManager.RoomGenerate);
        rooms.ExitRoom(rooms.CurrentRoom!);
        rooms.EnterRoom(new(Room));
        PlayUntil("an open door", () =>
        {
            // Iterates over a copy, because a death may change the list.
            foreach (var foe in EntityManager.MonsterList.ToList()) foe.ChangeHP(null, -foe.entityData.CurrentHP);
            return rooms.IsDoorOpen();
        });
        // Fast heroes overstep more.
        hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, Faster);
        for (var x = 0f; x < 8; x += 0.25f)
        {
            hero.SetPosition(new(x, 0, 3));
            var start = Clock.Time;
            // The time limit only ends the wait; the assertion below then tells where the hero got
            // stuck.
            PlayUntil("the wall's other side", () => hero.Position.Z > BehindWall || Clock.Time - start > MostSeconds);
            Assert.True(hero.Position.Z > BehindWall, $"from {x}: still at {hero.Position}");
        }
    }
}
