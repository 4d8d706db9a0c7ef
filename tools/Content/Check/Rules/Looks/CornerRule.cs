using System.Xml;
using System.Xml.Linq;
using Zelk.Graphics.Shapes;

namespace Zelk.Content.Checks;

/// <summary>No model has more corners than a full battle can bear of its kind.</summary>
public sealed class CornerRule : IRule
{
    // Told by the beginning of the file's path below the content; the first that fits counts.
    private static readonly (string Path, int Most)[] budgets =
    [
        // A hundred of them may come at once, and three hundred bullets.
        ("models/character_3", 1800),
        ("models/bullets/", 350),
        ("models/weapon_", 400),
        ("models/drops/", 600),
        ("models/character_", 3200),
        // Rooms among them, which stand there once.
        ("models/", 4000),
        ("maps/obstacles/", 1000),
    ];

    public IEnumerable<Finding> Check(GameContent content)
    {
        foreach (var file in content.Templates)
        {
            var path = Path.GetRelativePath(content.Root, file).Replace('\\', '/');
            var most = budgets.FirstOrDefault(budget => path.StartsWith(budget.Path, StringComparison.Ordinal)).Most;
            if (most == 0) continue;
            var (corners, problem) = Count(file);
            if (problem != null) yield return new Finding(path, 0, "", problem);
            else if (corners > most) yield return new Finding(path, 0, "", $"has {corners} corners, and {most} are the most: leave out what nobody sees from the battle's camera");
        }
    }

    private static (int Corners, string? Problem) Count(string file)
    {
        try
        {
            return (XDocument.Load(file).Descendants().Attributes("shape").Sum(static shape => ShapeCost.Corners(shape.Value)), null);
        }
        catch (Exception exception) when (exception is FormatException or XmlException)
        {
            return (0, exception.Message);
        }
    }
}
