namespace Zelk.Content;

/// <summary>The folder that holds all that the game loads, and the recipes beside this tool that it is made from.</summary>
public sealed class ContentFolder(string root)
{
    public string Root { get; } = root;

    /// <summary>The content of the game that players have, when it was named.</summary>
    public string? Shipped { get; set; }

    /// <summary>The folder of this tool, where the recipes lie.</summary>
    public string Recipes => Path.Combine(Root, "..", "tools", "Content");

    /// <summary>The full path of a file or folder inside the content, its folder created when missing.</summary>
    public string PathOf(params string[] parts)
    {
        var path = Path.Combine([Root, .. parts]);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    /// <summary>Finds the repository's content folder from anywhere inside the repository.</summary>
    public static ContentFolder Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Zelk.slnx")))
                return new ContentFolder(Path.Combine(folder.FullName, "content"));
        throw new DirectoryNotFoundException("This tool works inside the repository: no Zelk.slnx above " + AppContext.BaseDirectory);
    }
}
