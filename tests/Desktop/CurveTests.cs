/*
 * Starts the game's services on a temporary data folder and samples two curves from the tables, to
 * show that the drawn curves are the ones in use.
 */
using GameFramework;
using Zelk.Platform;
using Zelk.Tables;

namespace Zelk.Desktop.Tests;

public sealed class CurveTests : IDisposable
{
    private const int NumberOpacity = 100015, RollSpeed = 300001;

    private readonly string folder = Directory.CreateTempSubdirectory("zelk").FullName;

    [Fact]
    public void The_game_moves_by_the_curves_that_were_drawn_for_it()
    {
        Engine.Reset();
        DataFolder.Path = folder;
        GameSceneLoader.InitializeServices();

        Assert.Equal(1, TableDataSystem.GetCurve(NumberOpacity).Evaluate(0.5f));
        Assert.True(TableDataSystem.GetCurve(RollSpeed).Evaluate(0) > TableDataSystem.GetCurve(RollSpeed).Evaluate(1));
    }

    public void Dispose()
    {
        // Tables and engine are let go before the folder is deleted.
        TableDataSystem.UnloadAllTableData();
        Engine.Reset();
        Directory.Delete(folder, recursive: true);
    }
}
