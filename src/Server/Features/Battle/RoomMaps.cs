using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>What the rooms' maps say of fights: who waits in each, and in how many waves. A map is read once.</summary>
/// <param name="folder">With the maps of all rooms, in folders of any depth.</param>
internal sealed class RoomMaps(string folder)
{
    private static readonly Room nobody = new([], 1);

    private readonly Lazy<Dictionary<string, string>> files = new(() => !Directory.Exists(folder) ? [] : Directory
        .EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
        .ToDictionary(static file => Path.GetFileNameWithoutExtension(file)));

    private readonly ConcurrentDictionary<string, Room> known = new();

    /// <summary>A room without a map stands empty.</summary>
    public Room Find(string name) => known.GetOrAdd(name, Read);

    private Room Read(string name)
    {
        if (!files.Value.TryGetValue(name, out var file))
            return nobody;
        try
        {
            var waves = XDocument.Load(file).Descendants("layer").Select(static wave => FoesIn(wave.Value)).ToList();
            return new([.. waves.SelectMany(static foes => foes)], Math.Max(waves.Count, 1));
        }
        catch (XmlException)
        {
            return nobody;
        }
    }

    private static IEnumerable<MonsterTableData> FoesIn(string cells) => cells.Split(',').Select(static cell =>
        int.TryParse(cell, out var unit) && unit > 0 ? TableDataSystem.GetSingleMonsterTableData(unit) : null).OfType<MonsterTableData>();

    /// <param name="Foes">Of all waves. Whom they call and what they split into brings nothing.</param>
    public sealed record Room(IReadOnlyList<MonsterTableData> Foes, int Waves)
    {
        // The strongest hero runs through the fallen to the door, which takes a second to open; a wave is announced as long.
        private static readonly TimeSpan leastWay = TimeSpan.FromSeconds(1);
        private static readonly TimeSpan leastWave = TimeSpan.FromSeconds(1);

        /// <summary>Nobody can be through sooner.</summary>
        public TimeSpan LeastTime => leastWay + leastWave * (Waves - 1);
    }
}
