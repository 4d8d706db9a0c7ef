namespace Zelk.Content.Sounds;

/// <summary>The texts beside this tool that sounds are made from.</summary>
public static class Recipes
{
    /// <param name="folder">`Effects` or `Scores`.</param>
    public static IEnumerable<string> Files(ContentFolder content, string folder) =>
        Directory.GetFiles(Path.Combine(content.Root, "..", "tools", "Content", "Sounds", folder)).Order(StringComparer.Ordinal);

    public static List<Effect> Effects(ContentFolder content) =>
        [.. Files(content, "Effects").SelectMany(file => EffectReader.Read(File.ReadLines(file)))];
}
