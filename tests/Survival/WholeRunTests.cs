/*
 * Plays long stretches of real runs with a ScriptedPlayer, to find what only shows when everything
 * works together. The player is made before the first run and serves all of them. Each frame is
 * steered first and then stepped, and a fallen hero is revived at once.
 */
namespace Zelk.Survival.Tests;

public sealed class WholeRunTests : RunTest
{
    [Fact]
    public void RunsOnEveryGroundWithEveryWeaponFollowEachOtherInOneProcess()
    {
        using var player = new ScriptedPlayer();
        foreach (var (chapter, weapon) in new[] { (1000, Weapons.Arch), (1001, Weapons.Boomerang), (1002, Weapons.MagicWand), (1000, Weapons.MagicWand) })
        {
            Begin(chapter, weapon);
            // Nothing may be left from the run before, though all share one process and the same
            // Data.
            Assert.Equal((0, 0, 0), (Data.KillAllMonsterCount.Value, Data.MowCoinCount.Value, (int)Data.GameTime.Value));
            // The player's count goes on through all runs, so only the difference belongs to this
            // one.
            var choices = player.Choices;
            // One minute of play at 60 frames a second.
            for (var frame = 0; frame < 60 * 60; frame++)
            {
                player.Steer();
                Engine.StepFrames(1);
                if (Hero.PlayerProp!.HP < 1) Hero.OnReborn();
            }
            Assert.True(Data.KillAllMonsterCount.Value > 20, $"{chapter} {weapon}: {Data.KillAllMonsterCount.Value} kills");
            Assert.True(player.Choices > choices + 2, $"{chapter} {weapon}: {player.Choices - choices} choices");
            MowManager.Instance.EndMowGame();
            Assert.Equal((0, 0), (All<MowEnemy>.Running.Count, All<Bullet>.Running.Count));
        }
    }

    [Fact]
    public void TheFirstChapterCanBeWon()
    {
        using var player = new ScriptedPlayer();
        Begin();
        // The limit of 700 seconds ends the test if the run never does; the win is then missing
        // and the assertion fails.
        for (var frame = 0; frame < 60 * 700 && !MowInGameModel.IsGameOver; frame++)
        {
            player.Steer();
            Engine.StepFrames(1);
            if (Hero.PlayerProp!.HP < 1) Hero.OnReborn();
        }
        Assert.True(MowInGameModel.IsMowWin);
        MowManager.Instance.EndMowGame();
    }
}
