/*
 * Checks which room scenes a stage loads, plain or "_Low", depending on the saved setting for poor
 * devices. Each call of AssertLoaded compares the whole list of loaded "Map" scenes, so one left
 * behind by the load before it makes the test fail.
 */
using GameFramework;
using Zelk.Objects;

namespace Zelk.Battle.Tests.Maps;

public sealed class RoomSceneTests : BattleTest
{
    [Fact]
    public void Rooms_look_as_the_computer_can_draw_them_today_and_none_stays_behind()
    {
        AssertLoaded(["Map01_L_Low", "Map01_M_Low", "Map01_S_Low"], stage: 1, isPoorDevice: true);
        AssertLoaded(["Map01_L", "Map01_M", "Map01_S"], stage: 1, isPoorDevice: false);
        AssertLoaded(["Map02_L_Low", "Map02_M_Low", "Map02_S_Low"], stage: 2, isPoorDevice: true);
        AssertLoaded(["Map03_L", "Map03_M", "Map03_S"], stage: 3, isPoorDevice: false);
    }

    private static void AssertLoaded(string[] names, int stage, bool isPoorDevice)
    {
        // The setting has to be saved before the stage is loaded, since loading chooses the scenes
        // by it.
        LocalSaveSystem.SaveIsPoorDevice(isPoorDevice);
        Load(stage);
        Run(0.1f);
        Assert.Equal(names, Scene.All.Select(static scene => scene.Name).Where(static name => name.StartsWith("Map", StringComparison.Ordinal)));
    }
}
