/*
 * Plays through the built-in rooms of a stage with one invincible hero: each is entered, cleared
 * by force, left, and checked for leftovers. RunUntil keeps asking IsCleared, which kills what is
 * there and then asks whether the room counts as empty. Faults gathered on the way are checked
 * once at the end.
 */
using Common.Util;
using GameFramework;
using Zelk.Assets;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Maps;

public sealed class ShippedRoomTests : BattleTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(6)]
    [InlineData(7)]
    public void Every_room_of_a_stage_can_be_entered_cleared_and_left(int stage)
    {
        Updater.AddUpdate("Delays", static _ => GameFramework.Timer.Update());
        Load(stage);
        Hero.entityData.SetInvincible(true);
        // The underscores keep stages apart: "_1_" is found in "Normal_S_1_3" but not in
        // "Hard_Wave_M_12_3".
        var rooms = BuiltInAssets.Files.Paths.Where(static path => path.StartsWith("maps/rooms/")).Select(Path.GetFileNameWithoutExtension).Where(name => name!.Contains($"_{stage}_")).ToArray();

        Assert.NotEmpty(rooms);
        foreach (var name in rooms)
        {
            var room = new Room(name!);
            BattleManager.RoomGenerate.EnterRoom(room);
            Assert.True(RunUntil(IsCleared, 30), $"{name} stays closed");
            BattleManager.RoomGenerate.ExitRoom(room);
            Assert.Equal(0, GameNode.MapEntity.ChildCount);
        }
        // Guards against rooms that count as cleared only because no monster ever appeared in
        // them.
        Assert.True(Rules.Dead.Count > rooms.Length);
        Assert.Empty(Faults.Distinct());
    }

    private static bool IsCleared()
    {
        // Monsters that are dying or dividing are left alone. Their pieces, and later waves, are
        // met by one of the next calls.
        foreach (var unit in EntityManager.MonsterList.ToArray())
            if (!unit.ShouldDie() && !unit.isDividing)
                GameLogic.SendHit_Skill(unit, -1000000000);
        return BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(true);
    }
}
