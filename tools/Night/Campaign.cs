using GameFramework;
using Zelk.Maths;
using Zelk.Survival.Tests;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>What a chapter took.</summary>
/// <param name="Chapter">Its row.</param>
/// <param name="Runs">Until it was won or given up.</param>
/// <param name="Talents">Learnt before the last run.</param>
/// <param name="Points">Brought by all runs together.</param>
internal sealed record Note(int Chapter, int Runs, int Talents, int Points);

/// <summary>Somebody's way through all chapters, with one revival a run and all talents that they can afford.</summary>
internal static class Campaign
{
    private const int Patience = 10;
    private const int FramesPerSecond = 60;

    // The clock stands while a boss is fought.
    private const int SecondsForBosses = 240;

    private static readonly Weapons[] weapons = [Weapons.Arch, Weapons.Boomerang, Weapons.MagicWand];

    public static IEnumerable<Note> Play(int number)
    {
        Chance.Seed(number);
        MowManager.Data.MowWeaponType.Value = (int)weapons[number % weapons.Length];
        var purse = new Purse();
        using var player = new ScriptedPlayer();
        foreach (var chapter in TableDataSystem.GetAllMowChapterTableData())
        {
            var (runs, points, isWon) = (0, 0, false);
            while (!isWon && runs < Patience)
            {
                purse.Spend();
                (isWon, var gained) = Run(player, chapter);
                gained = Math.Min(gained, chapter.ItemLimit - points);
                points += gained;
                purse.Points += gained;
                runs++;
            }
            yield return new(chapter.ID, runs, purse.Learnt, points);
        }
    }

    private static (bool IsWon, int Points) Run(ScriptedPlayer player, MowChapterTableData chapter)
    {
        var data = MowManager.Data;
        data.MowChapterIdSelect.Value = chapter.ID;
        MowManager.Instance.StartMowGame();
        Engine.StepFrames(1);
        var hasRevival = true;
        for (var frame = 0; frame < FramesPerSecond * (chapter.EndTime + SecondsForBosses) && !MowInGameModel.IsGameOver; frame++)
        {
            player.Steer();
            Engine.StepFrames(1);
            if (MowPlayer.Default is not { PlayerProp.HP: < 1 } hero) continue;
            if (!hasRevival) break;
            hasRevival = false;
            hero.OnReborn();
        }
        var result = (data.GameTime.Value >= chapter.EndTime && MowPlayer.Default is { PlayerProp.HP: > 0 }, data.MowCoinCount.Value);
        MowManager.Instance.EndMowGame();
        Engine.StepFrames(2);
        return result;
    }
}
