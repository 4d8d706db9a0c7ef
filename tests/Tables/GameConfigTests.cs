/*
 * Checks that GameConfig finds its constants by row and column and turns them into the units its
 * callers use. A TestTables supplies the rows and the player's state, and gathers the errors
 * reported on the way.
 */
namespace Zelk.Tables.Tests;

public class GameConfigTests
{
    [Fact]
    public void Constants_are_read_from_their_columns_and_converted()
    {
        using var tables = new TestTables
        {
            CurrentSubStageID = 25,
            MonthCardActionPoints = 20,
            ["ConstValueTableData"] = """
                [{"ID": 3, "IntValue": 60}, {"ID": 9, "IntArray": [0, 60, 43200]}, {"ID": 30, "FloatValue": 0.8}, {"ID": 38, "IntArray": [10, 20, 40]},
                 {"ID": 68, "IntValue": 500}, {"ID": 83, "FloatValue": 0.15}, {"ID": 85, "IntValue": 10}, {"ID": 116, "FloatValue": 1.5},
                 {"ID": 124, "FloatValue": 0.9}, {"ID": 131, "IntValue": 2500}, {"ID": 134, "FloatValue": 8}]
                """,
        };

        // The 60 of row 3 and the 20 of the month card.
        Assert.Equal(80, GameConfig.MaxActionPoint);
        // The price rises as the number falls: 3 takes the first entry and 1 the last. Numbers
        // outside are held at the ends.
        Assert.Equal([10, 10, 40, 40, 40], new[] { 5, 3, 1, 0, -1 }.Select(GameConfig.GetRebornCostDiamond));
        // Minutes become milliseconds: 43200 * 60000 = 2,592,000,000, which is too large for an
        // int. Indices are held within the array here too.
        Assert.Equal([0, 3_600_000, 2_592_000_000], new[] { -1, 1, 9 }.Select(GameConfig.GetRenameCooldownTime));
        Assert.Equal(3, GameConfig.GetStageDropGoldAddonCoeff());
        Assert.Equal(1500, GameConfig.GetHPRecoverPercentValue());
        Assert.Equal(50, GameConfig.GetTrapDamange(1000));
        Assert.Equal(0f, GameConfig.GetBulletReboundSpeedDecay());
        Assert.Equal((1.5f, 0.9f), (GameConfig.GetWeaponDamageCorrectCoeff(WeaponType.Sword), GameConfig.GetWeaponSpeedCorrectCoeff(WeaponType.Sword)));
        Assert.Equal((2.5f, 0.08f), (GameConfig.GetTotemRotateTime(), GameConfig.GetQuickSwipeDistanceThreshold()));
        Assert.Empty(tables.Errors);

        // A missing row gives 0 and one error. It comes last because the list had to be empty
        // until now.
        Assert.Equal(0, GameConfig.GetMaxFriendCount());
        Assert.Contains("106", Assert.Single(tables.Errors));
    }
}
