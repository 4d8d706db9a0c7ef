/*
 * Checks that the hero can reach the door at cell (8, 0), at high speed from every free cell of a
 * room and from among rocks that shut him in. The tests drive him with an ActionMovePathFinding in
 * their own ActionManager, the way through the room coming from the path grid. He has arrived when
 * he is within half a unit of the door.
 */
using System.Numerics;
using GameFramework;
using Zelk.Objects;
using Zelk.Physics;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Paths;

public sealed class DoorWayTests : BattleTest
{
    /// <summary>
    /// At a low frame rate a fast hero covers more ground in each step, which makes overshooting a
    /// corner more likely.
    /// </summary>
    private const float LongFrame = 1 / 30f;

    // Who hurries cuts corners.
    [Fact]
    public void A_hurrying_hero_gets_to_the_door_from_everywhere()
    {
        Load(2);
        BattleManager.RoomGenerate.EnterRoom(new Room("Normal_S_2_4"));
        foreach (var foe in EntityManager.MonsterList.ToArray())
            GameLogic.SendHit_Skill(foe, -1000000000);
        // The foes are dead by now; this gives the room time to settle before the walks begin.
        Run(1);
        Hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, 10_000);
        var legs = new ActionManager();
        legs.Init(false);
        var door = MapCreator.GetWorldPosition(new(8, 0));
        for (var x = 0; x < 17; x++)
            for (var y = 1; y < 14; y++)
            {
                if (BattleManager.RoomGenerate.AStarPath.IsObstacle(x, y)) continue;
                // He is placed before the walk is made, so that his way starts from this cell and
                // not from where the last walk ended.
                Hero.SetPosition(MapCreator.GetWorldPosition(new(x, y)));
                var walk = new ActionMovePathFinding(Hero);
                walk.SetEndPos(door);
                legs.AddAction(walk);
                // 200 frames of 1/30 second allow under seven seconds for each start, so a hero
                // who is stuck fails the test instead of hanging it.
                for (var frame = 0; frame < 200 && Hero.GetHorizontalDistanceTo(door) > 0.5f; frame++)
                    Engine.Step(LongFrame);
                Assert.True(Hero.GetHorizontalDistanceTo(door) <= 0.5f, $"From {x}, {y} the hero got to {Hero.Position}");
                // Drops the finished walk, so it cannot go on steering him when he is put on the
                // next cell.
                legs.ActionClear();
            }
    }

    [Fact]
    public void A_hero_who_got_among_rocks_leaves_all_the_same()
    {
        Hero.SetPosition(Vector3.Zero);
        foreach (var offset in Point.NeighbourOffset8)
        {
            var rock = new SceneObject("rock") { Layer = Layer.MapObject };
            rock.Transform.Position = new(offset.x, 1.5f, offset.y);
            // Rocks one unit apart and 0.94 wide leave gaps of 0.06, far too narrow for a body. At
            // a height of 3 around 1.5 they stand on the floor.
            rock.AddComponent<BoxCollider>().Size = new(0.94f, 3, 0.94f);
            // Called last, once the rock has its layer, place and collider, so that the path grid
            // learns of the finished rock.
            MapCreator.AddRoomSceneObstacleInfoToPathFinding(rock);
        }
        var legs = new ActionManager();
        legs.Init(false);
        var walk = new ActionMovePathFinding(Hero);
        walk.SetEndPos(MapCreator.GetWorldPosition(new(8, 0)));
        legs.AddAction(walk);

        Assert.True(RunUntil(() => walk.IsEnd, 6));
        Assert.True(Hero.GetHorizontalDistanceTo(MapCreator.GetWorldPosition(new(8, 0))) < 0.5f);
    }
}
