/*
 * Lists the assets under the content root, keeps the sprite names that occur more than once, and
 * searches each template line by line for them.
 */
using Zelk.Assets;

namespace Zelk.Content.Checks;

/// <summary>No asset takes another one's name, and templates say which sprite they mean where several atlases have one of that name.</summary>
public sealed class NameRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        List<(string Name, string TypeName, string Folder)> assets;
        try
        {
            // Spreading into a list runs the whole listing inside the try, so a fault raised
            // midway is caught too.
            assets = [.. AssetLookup.List(new FolderFiles(content.Root))];
        }
        catch (InvalidDataException fault)
        {
            return [new Finding("content", 0, "", fault.Message)];
        }
        var twins = assets.Where(asset => asset.TypeName == "Sprite").GroupBy(sprite => sprite.Name, sprite => sprite.Folder)
            .Where(sprite => sprite.Count() > 1).ToList();
        // The name is sought with both its quotes: "icon" is found, "ATLAS/icon" is not, so naming
        // the atlas settles the finding.
        return
            from path in content.Templates
            from line in File.ReadLines(path).Index()
            from sprite in twins
            where line.Item.Contains($"\"{sprite.Key}\"")
            select new Finding(Path.GetFileName(path), line.Index + 1, "", $"{sprite.Key} stands in {string.Join(" and ", sprite)}: say which, as ATLAS/{sprite.Key}");
    }
}
