using System.Text;

namespace Zelk.Content.Rooms;

/// <summary>The maps of all rooms that are made from layouts.</summary>
public static class RoomMaps
{
    /// <returns>The text of each file, by its path below `maps/rooms`.</returns>
    public static Dictionary<string, string> Describe(ContentFolder content)
    {
        var folder = Path.Combine(content.Recipes, "Rooms");
        var casts = new RoomCasts(Path.Combine(folder, "Casts.txt"));
        var layouts = Directory.GetFiles(Path.Combine(folder, "Layouts")).ToDictionary(static path => Path.GetFileNameWithoutExtension(path), RoomLayout.ReadFile);
        var plans = RoomPlan.ReadFile(Path.Combine(folder, "Plan.txt"));
        var maps = new Dictionary<string, string>();
        for (var land = 1; land <= casts.Lands; land++)
        {
            // Each land begins elsewhere, and meets a layout again only when it has seen all others; then it is the other way round.
            var next = layouts.Keys.ToDictionary(static name => name, name => land * 3 % layouts[name].Count);
            foreach (var plan in plans)
                for (var number = plan.First; number <= plan.Last; number++)
                {
                    var (choice, place) = (layouts[plan.Layouts], next[plan.Layouts]++);
                    maps[Path.Combine(plan.Folder, $"Stage{land}", $"{plan.Kind}_{land}_{number}.xml")] =
                        Draw(choice[place % choice.Count], plan, sign => casts.IdOf(sign, plan.Difficulty, land, plan.EndsWithBoss, plan.Late.Contains(number), number), place / choice.Count % 2 == 1);
                }
        }
        return maps;
    }

    /// <summary>Files that differ from their recipe.</summary>
    public static IEnumerable<string> Stale(ContentFolder content) =>
        from map in Describe(content)
        let file = Path.Combine(content.Root, "maps", "rooms", map.Key)
        where !File.Exists(file) || File.ReadAllText(file) != map.Value
        select map.Key;

    private static string Draw(RoomLayout layout, RoomPlan plan, Func<char, int> idOf, bool isMirrored)
    {
        var text = new StringBuilder($"<map width=\"{RoomLayout.Width}\" height=\"{plan.Height}\"");
        if (layout.Landmarks.Length > 0) text.Append($" obstacle=\"{layout.Landmarks}\"");
        if (layout.Waves.Count > 0) text.Append($" waveCount=\"{layout.Waves.Count}\" waveTime=\"{layout.WaveSeconds}\"");
        text.Append(">\r\n");
        for (var layer = 0; layer < Math.Max(layout.Waves.Count, 1); layer++)
        {
            text.Append($"<layer id=\"{layer + 1}\">\r\n");
            for (var y = 0; y < plan.Height; y++)
            {
                var row = y < layout.Rows.Count ? layout.Rows[y] : new('.', RoomLayout.Width);
                var ids = row.Select(sign => idOf(SignIn(layout, layer, sign)));
                // The landmarks stay where they are.
                text.AppendJoin(',', isMirrored && layout.Landmarks.Length == 0 ? ids.Reverse() : ids).Append(y < plan.Height - 1 ? ",\r\n" : "\r\n");
            }
            text.Append("</layer>\r\n");
        }
        return text.Append("</map>\r\n").ToString();
    }

    // Only the first wave finds the room's stones; a digit is whoever comes there now.
    private static char SignIn(RoomLayout layout, int layer, char sign)
    {
        if (!char.IsDigit(sign)) return layer == 0 ? sign : '.';
        foreach (var (place, who) in layout.Waves[layer])
            if (place == sign)
                return who;
        return '.';
    }
}
