/*
 * Takes the health and attack of players from docs/economy.md and compares them with the average
 * foe of each stage named there. RoomFoes gives the foes of a room, the unit table their plain
 * values, and Bonus raises these by the attributes of the room. From the averages come two numbers
 * of blows, each of which must lie within its bounds.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Foes stay a match for those who meet them: neither walls nor straw. How strong these are, players on the road have shown.</summary>
public sealed class FairnessRule : IRule
{
    /// <summary>
    /// All four bounds are themselves allowed. Foes with 600 health on average against an attack of
    /// 100 take 6 blows; a player with 500 health against an average attack of 100 bears 5.
    /// </summary>
    private const double LeastBlowsToFell = 1.5;
    private const double MostBlowsToFell = 10;
    private const double LeastBlowsToBear = 2.5;
    private const double MostBlowsToBear = 11;
    private const int Boss = 5;

    public IEnumerable<Finding> Check(GameContent content)
    {
        // Without the table there is nobody to compare the foes with, so one finding stands for
        // the whole rule.
        if (WalkedStage.Read(Path.Combine(content.Root, "..")) is not { } road)
        {
            yield return new Finding("economy", 0, "", "docs/economy.md has no table 'On the road' any more that tells everybody's Health and Attack");
            yield break;
        }
        var foes = new RoomFoes(content);
        var (health, attack) = (AttributeOf(content, "HPMax%"), AttributeOf(content, "Attack%"));
        // Keyed by the names that Road gives, which the names in the document must match exactly.
        var stages = content.Rows<MainStageChapterTableData>().ToLookup(room => Road.NameOf(room.Mode, room.StageID));
        foreach (var walked in road)
        {
            // Each entry from RoomFoes weighs the same in the averages; its Count is not used.
            // Bosses are left out, as they would lift the averages.
            var met = (
                from room in stages[walked.Name]
                from name in room.RoomAssetNames
                from foe in foes.In(name)
                let unit = TableDataSystem.GetSingleUnitTableData(foe.Kind.ID)
                where unit.TypeID != Boss
                select (Health: unit.HP * Bonus(room, health), Attack: unit.BodyAttack * Bonus(room, attack))).ToList();
            // Average throws on an empty list, so the stage is left here. This also happens to a
            // stage whose foes are all bosses.
            if (met.Count == 0)
            {
                yield return new Finding("economy", 0, "", $"docs/economy.md tells of {walked.Name}, which isn't there");
                continue;
            }
            var (toFell, toBear) = (met.Average(foe => foe.Health) / walked.Attack, walked.Health / met.Average(foe => foe.Attack));
            if (toFell is < LeastBlowsToFell or > MostBlowsToFell)
                yield return new Finding("economy", 0, "", $"a foe of {walked.Name} takes {toFell:0.0} blows, which should be {LeastBlowsToFell} to {MostBlowsToFell}");
            if (toBear is < LeastBlowsToBear or > MostBlowsToBear)
                yield return new Finding("economy", 0, "", $"who comes to {walked.Name} bears {toBear:0.0} blows, which should be {LeastBlowsToBear} to {MostBlowsToBear}");
        }
    }

    /// <summary>
    /// Throws if no attribute has this name, so renaming one in the table means changing it in
    /// Check too.
    /// </summary>
    private static int AttributeOf(GameContent content, string name) => content.Rows<AttributeTableData>().First(row => row.Name == name).ID;

    /// <summary>
    /// A factor: 1 without a matching entry, 2 when the entries add up to PERCENT_BASE.
    /// </summary>
    private static double Bonus(MainStageChapterTableData room, int attribute) =>
        1 + room.Attributes.Where(entry => entry.id == attribute).Sum(entry => entry.value) / AttributeData.PERCENT_BASE;
}
