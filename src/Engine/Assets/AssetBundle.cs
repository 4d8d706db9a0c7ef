using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Objects;

namespace Zelk.Assets;

/// <summary>An archive of content files that was opened to load assets by name. Its file may be replaced or deleted meanwhile.</summary>
public sealed class AssetBundle : ILiving
{
    private static readonly HashSet<string> OpenFiles = [];

    private readonly string file;
    private readonly ArchiveFiles files;
    private readonly Dictionary<(string, Type), object?> loaded = [];
    private readonly Dictionary<(string Name, string TypeName), string> folders = [];

    private AssetBundle(string file, ArchiveFiles files)
    {
        this.file = file;
        this.files = files;
        foreach (var (name, typeName, folder) in AssetLookup.List(files))
            folders.TryAdd((name, typeName), folder);
    }

    public string Name => Path.GetFileName(file);

    /// <summary>True once the bundle was closed.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>What has been loaded from it so far.</summary>
    public IEnumerable<object> Assets => loaded.Values.OfType<object>();

    /// <returns>Null when the file is missing, damaged, or open already.</returns>
    public static AssetBundle? Open(string file)
    {
        file = Path.GetFullPath(file);
        if (!File.Exists(file)) return null;
        // Workers open bundles too.
        lock (OpenFiles)
            if (!OpenFiles.Add(file))
                return null;
        try
        {
            return new AssetBundle(file, new ArchiveFiles(file));
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Forget(file);
            return null;
        }
    }

    public object? Load(string name, Type type)
    {
        if (IsDestroyed) return null;
        if (loaded.TryGetValue((name, type), out var known)) return known;
        try
        {
            return loaded[(name, type)] = Read(name, type);
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException)
        {
            EngineLog.Error($"The bundle {Name} is damaged at {name}", exception);
            return null;
        }
    }

    /// <summary>Has an asset read anew when it is next asked for.</summary>
    public void Unload(object asset)
    {
        foreach (var (key, known) in loaded)
            if (ReferenceEquals(known, asset))
                loaded.Remove(key);
    }

    /// <summary>Closes the bundle. What is on the screen stays: assets live as long as something refers to them.</summary>
    public void Close()
    {
        IsDestroyed = true;
        Forget(file);
        loaded.Clear();
    }

    private static void Forget(string file)
    {
        lock (OpenFiles)
            OpenFiles.Remove(file);
    }

    private object? Read(string name, Type type)
    {
        if (!folders.TryGetValue((name, AssetKind.NameOf(type)), out var folder)) return null;
        if (type == typeof(Sprite))
            return ((SpriteAtlas?)Load(folder[(folder.LastIndexOf('/') + 1)..], typeof(SpriteAtlas)))?.Find(name);
        return AssetReading.Read(files, folder.Length == 0 ? name : folder + "/" + name, type);
    }
}
