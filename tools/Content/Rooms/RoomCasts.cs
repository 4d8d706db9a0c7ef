/*
 * Turns a sign of a room layout into the numeric id that goes into the map. The constructor reads
 * two tables from one file: natives, by land and sign, and visits, by difficulty and land, with
 * the guest lands and two lists for 'X'. IdOf tries the signs that are the same everywhere, then
 * picks from the tables by the room's number, so a room gets the same ids on each run.
 */
namespace Zelk.Content.Rooms;

/// <summary>Who and what a layout's signs stand for, by difficulty and land.</summary>
public sealed class RoomCasts
{
    private static readonly Dictionary<char, int> everywhere = new() { ['.'] = 0, ['~'] = 1006, ['^'] = 1004, ['='] = 2002, ['@'] = 2003 };

    private readonly Dictionary<(int Land, char Sign), int[]> natives = [];
    private readonly Dictionary<(string Difficulty, int Land), (int[] Lands, int[] Middle, int[] Last)> visits = [];

    public RoomCasts(string path)
    {
        // The latest head row decides how the rows below it are read, so the file has to start
        // with one.
        string[] signs = [];
        foreach (var cells in RoomPlan.Rows(path))
            if (cells[0] is "land" or "visits") signs = cells;
            else if (signs[0] == "land")
                for (var i = 1; i < cells.Length; i++) natives[(int.Parse(cells[0]), signs[i][0])] = Ids(cells[i]);
            else
                visits[(cells[0].Split(' ')[0], int.Parse(cells[0].Split(' ')[1]))] = (Ids(cells[1]), Ids(cells[2]), Ids(cells[3]));
    }

    public int Lands => natives.Keys.Max(static key => key.Land);

    /// <param name="number">The room's; who can choose among several chooses by it.</param>
    public int IdOf(char sign, string difficulty, int land, bool isLast, bool isLate, int number)
    {
        if (everywhere.TryGetValue(sign, out var id)) return id;
        var (guests, middle, last) = visits[(difficulty, land)];
        var guest = guests[number % guests.Length];
        // Elites halve the number so that neither list skips entries: rooms 4 and 5 take index 2,
        // wrapped to the list's length, from the land and from the guest.
        return sign switch
        {
            'X' => Choose(isLast ? last : middle, number),
            'e' when isLate => Choose(natives[(land, 'E')], number),
            'e' => Choose(natives[(land, 'c')], number),
            'E' when difficulty != "Normal" && !isLate => Choose(natives[(land, 'c')], number),
            // Elites of the land and its guests take turns.
            'E' => Choose(natives[(number % 2 == 0 ? land : guest, sign)], number / 2),
            'A' or 'B' or 'C' or 'D' => Choose(natives[(guest, char.ToLowerInvariant(sign))], number + 1),
            _ => Choose(natives[(land, sign)], number),
        };
    }

    private static int Choose(int[] ids, int number) => ids[number % ids.Length];

    private static int[] Ids(string cell) => [.. cell.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}
