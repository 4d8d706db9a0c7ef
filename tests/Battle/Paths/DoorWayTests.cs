using GameFramework;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Paths;

public sealed class DoorWayTests : BattleTest
{
    private const float LongFrame = 1 / 30f;

    // Who hurries cuts corners.
    [Fact]
    public void A_hurrying_hero_gets_to_the_door_from_everywhere()
    {
        Load(2);
        BattleManager.RoomGenerate.EnterRoom(new Room("Normal_S_2_4"));
        foreach (var foe in EntityManager.MonsterList.ToArray())
            GameLogic.SendHit_Skill(foe, -1000000000);
        Run(1);
        Hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, 10_000);
        var legs = new ActionManager();
        legs.Init(false);
        var door = MapCreator.GetWorldPosition(new(8, 0));
        for (var x = 0; x < 17; x++)
            for (var y = 1; y < 14; y++)
            {
                if (BattleManager.RoomGenerate.AStarPath.IsObstacle(x, y)) continue;
                Hero.SetPosition(MapCreator.GetWorldPosition(new(x, y)));
                var walk = new ActionMovePathFinding(Hero);
                walk.SetEndPos(door);
                legs.AddAction(walk);
                for (var frame = 0; frame < 200 && Hero.GetHorizontalDistanceTo(door) > 0.5f; frame++)
                    Engine.Step(LongFrame);
                Assert.True(Hero.GetHorizontalDistanceTo(door) <= 0.5f, $"From {x}, {y} the hero got to {Hero.Position}");
                legs.ActionClear();
            }
    }
}
