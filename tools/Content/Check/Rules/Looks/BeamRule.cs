/*
 * Gathers the bullets that monster and hero weapons fire as rays, opens the template named after
 * each, and reports those whose rayScaleObject attribute doesn't lead to a named element inside.
 */
using System.Xml.Linq;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>A beam is drawn as far as it strikes: its template names the part that is stretched.</summary>
public sealed class BeamRule : IRule
{
    private const string Stretched = "rayScaleObject";

    public IEnumerable<Finding> Check(GameContent content)
    {
        var beams = content.Rows<MonsterWeaponTableData>().Where(static row => row.BulletBallistic == BulletBallistic.Ray).Select(static row => row.BulletID)
            .Concat(content.Rows<HeroWeaponTableData>().Where(static row => row.BulletBallistic == BulletBallistic.Ray).Select(static row => row.BulletID));
        // Weapons may share a bullet, so Distinct keeps a template from being reported twice. A
        // bullet without a template gives no finding here. The attribute's case is ignored, but
        // the part's name must match exactly, and the root itself doesn't count as a part.
        return from bullet in beams.Distinct()
               from path in content.Templates
               where Path.GetFileNameWithoutExtension(path) == $"Bullet_{bullet}"
               let root = XDocument.Load(path).Root!
               let part = root.Attributes().FirstOrDefault(static attribute => attribute.Name.LocalName.Equals(Stretched, StringComparison.OrdinalIgnoreCase))?.Value
               where part == null || root.Descendants().All(element => (string?)element.Attribute("name") != part)
               select new Finding(Path.GetFileName(path), 0, Stretched, $"{Stretched} names none of its parts, so the beam strikes farther than one sees");
    }
}
