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
    private const int Revivals = 1;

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
                var run = Run.Play(player, chapter, Revivals);
                isWon = run.IsWon;
                var gained = Math.Min(run.Points, chapter.ItemLimit - points);
                points += gained;
                purse.Points += gained;
                runs++;
            }
            yield return new(chapter.ID, runs, purse.Learnt, points);
        }
    }
}
