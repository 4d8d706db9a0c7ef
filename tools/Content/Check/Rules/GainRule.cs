using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Each level of a piece costs gold and scrolls, so each adds something.</summary>
public sealed class GainRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content) =>
        from levels in content.Rows<Equip_Upgrade>().GroupBy(static row => row.Group)
        let ladder = levels.OrderBy(static row => row.Level).ToList()
        from step in ladder.Zip(ladder.Skip(1))
        where step.Second.AttriNum1 <= step.First.AttriNum1
        select new Finding(nameof(Equip_Upgrade), step.Second.ID, nameof(Equip_Upgrade.AttriNum1), $"level {step.Second.Level} is paid for and adds nothing");
}
