using GameFramework;
using Zelk.Maths;
using Zelk.Survival.Tests;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>What a chapter took.</summary>
/// <param name="Chapter">Its row.</param>
/// <param name="Weapon">What the hero held.</param>
/// <param name="Runs">Until it was won or given up.</param>
/// <param name="Talents">Learnt before the last run.</param>
/// <param name="Points">Brought by all runs together.</param>
internal sealed record Note(int Chapter, Weapons Weapon, int Runs, int Talents, int Points);

/// <summary>Somebody's way through all chapters, with one revival a run and all talents that they can afford.</summary>
internal static class Campaign
{
    private const int Patience = 10;
    private const int Revivals = 1;

    public static IReadOnlyList<Weapons> Arms { get; } = [.. Enum.GetValues<Weapons>().Where(ToolsUtil.IsWeaponReady)];

    public static IEnumerable<Note> Play(int number)
    {
        Chance.Seed(number);
        var weapon = Arms[number % Arms.Count];
        MowManager.Data.MowWeaponType.Value = (int)weapon;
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
            yield return new(chapter.ID, weapon, runs, purse.Learnt, points);
        }
    }
}
