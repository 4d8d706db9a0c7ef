/*
 * Checks that the wave display is visible as soon as a wave room is entered.
 */
using GameFramework;

namespace Zelk.Game.Tests.Battle;

public sealed class WaveRoomTests : BattleScreenTest
{
    [Fact]
    public void One_sees_from_the_first_wave_on_how_many_come()
    {
        BattleManager.RoomGenerate.EnterRoom(new Room("Wave_M_1_1"));
        Assert.True(IsShown("battleWave"));
    }
}
