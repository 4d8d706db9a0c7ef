using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>What a monster throws from above is marked on the ground before it lands.</summary>
public sealed class FallingRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content) =>
        from row in content.Rows<MonsterWeaponTableData>()
        where row.BulletBallistic is BulletBallistic.Dropdown or BulletBallistic.ParabolaVertical && row.WarningType is not { id: >= 3 }
        select new Finding(nameof(MonsterWeaponTableData), row.ID, nameof(row.WarningType), "falls from above, but marks no place");
}
