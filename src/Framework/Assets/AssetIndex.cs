using Zelk.Assets;

namespace GameFramework;

/// <summary>Which asset lies where: lines of name, type name and home, parted by "|".</summary>
internal sealed class AssetIndex
{
    private readonly Dictionary<(string Name, string TypeName), string> homes = [];
    private readonly HashSet<string> names = [];

    public void Clear()
    {
        homes.Clear();
        names.Clear();
    }

    public bool Have(string name) => names.Contains(name);

    public string? Find(string name, Type type) => homes.GetValueOrDefault((name, AssetKind.NameOf(type)));

    /// <summary>Takes the lines up to the first empty one. Lines that say too little, or the same thing again, are reported and passed over.</summary>
    public void Read(string text, string source)
    {
        foreach (var line in text.EnumerateLines())
        {
            if (line.IsEmpty) return;
            var parts = line.ToString().Split('|');
            if (parts.Length < 3 || !homes.TryAdd((parts[0], parts[1]), parts[2]))
                Debug.LogError($"{source}: \"{line}\" is no new asset");
            else
                names.Add(parts[0]);
        }
    }
}
