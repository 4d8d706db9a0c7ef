using System.Xml.Linq;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Who looks like another unit has its body, too: the row's scale makes it larger, and nobody is touched by what isn't there.</summary>
public sealed class BodyRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        var widths = content.Templates.Where(static path => Path.GetFileName(path).StartsWith("UnitEntity_"))
            .ToDictionary(static path => Path.GetFileNameWithoutExtension(path), static path => (string?)XDocument.Load(path).Root!.Attribute("CapsuleCollider.radius"));
        return from row in content.Rows<UnitTableData>()
               where row.CharacterID != 0 && widths.ContainsKey($"UnitEntity_{row.ID}") && widths.ContainsKey($"UnitEntity_{row.CharacterID}")
               let own = widths[$"UnitEntity_{row.ID}"]
               let model = widths[$"UnitEntity_{row.CharacterID}"]
               where own != model
               select new Finding($"UnitEntity_{row.ID}.xml", 0, "CapsuleCollider.radius", $"is {own}, but it looks like {row.CharacterID}, whose is {model}");
    }
}
