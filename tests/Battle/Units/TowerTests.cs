/*
 * Checks that a tower's damage follows both its table row and the stage's bonus, and that it stops
 * shooting when the room is won. The stage is set before the tower is created, and event handlers
 * note damage and shots.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Units;

public sealed class TowerTests : BattleTest
{
    private const int AttackPercent = 10;

    [Theory]
    [InlineData(8001)]
    [InlineData(8002)]
    [InlineData(8003)]
    [InlineData(8004)]
    [InlineData(8005)]
    public void A_tower_hurts_as_its_row_and_the_stage_want_it_and_is_silent_once_the_room_is_won(int unit)
    {
        BattleManager.BattleModeData = new SampleStage(1, new IDIntValue(AttackPercent, 10000));
        Hero.entityData.ApplyAttributes("HPMax", 1000);
        var (tower, shots) = (MapCreator.CreateUnitEntity(unit, new(0, 0, 2), isDivide: false, isSummoned: false)!, 0);
        var lost = 0L;
        Hero.Event_OnHitted += (_, change) => lost = -change;
        BulletManager.Event_OnBulletSpawn += (shooter, _) => shots += shooter == tower ? 1 : 0;

        Assert.True(RunUntil(() => lost > 0, 10));
        // The stage adds 10,000 in 10,000, which is the whole again: a row with 50 must cost 100.
        Assert.Equal(2 * TableDataSystem.GetSingleUnitTableData(unit)!.BodyAttack, lost);

        BattleManager.TriggerKillAllMonster(BattleManager.RoomGenerate.CurrentRoom!);
        // Earlier shots are forgotten, so only those after the victory count.
        shots = 0;
        Run(10);
        Assert.Equal(0, shots);
    }
}
