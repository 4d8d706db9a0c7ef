/*
 * Weighs what the game pays against what it asks for, in three separate parts. Stages compares the
 * income and cost of each stop of the Road and has Budget look for changes on the same Road.
 * Sweeps compares the gold of sweeping with that of fighting, and Talents the points that chapters
 * give with those that talents cost.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Battles pay for the strength that their experience asks for, as the budget says, and the night for its talents.</summary>
public sealed class EconomyRule : IRule
{
    /// <summary>
    /// Shares of income in cost, both bounds allowed: 90 paid for a cost of 100 is 0.9 and passes,
    /// 190 is 1.9 and is reported.
    /// </summary>
    private const double LeastShare = 0.8;
    private const double MostShare = 1.8;

    public IEnumerable<Finding> Check(GameContent content) => [.. Stages(content), .. Sweeps(content), .. Talents(content)];

    private static IEnumerable<Finding> Stages(GameContent content)
    {
        // The names below are matched to Income.All and Cost.All by position, so all three must
        // keep the same order. A cost of 0 is skipped, as there is no share of nothing.
        var road = new Road(content);
        // At the highest level there is nothing left to keep up with.
        foreach (var stop in road.Stops.Where(stop => !TableDataSystem.IsFullLevel(stop.LastLevel)))
            foreach (var ((income, cost), name) in stop.Income.All.Zip(stop.Cost.All).Zip(["gold", "honeydrops", "scrolls"]))
                if (cost > 0 && income / cost is < LeastShare or > MostShare)
                    yield return new Finding("economy", 0, "", $"{stop.Name} pays {income / cost:P0} of the {name} that its levels cost, which should be {LeastShare:P0} to {MostShare:P0}");
        foreach (var name in new Budget(content.Root).FindChanges(road))
            yield return new Finding("economy", 0, "", $"{name} no longer keeps to docs/economy.md: mend the tables, or agree on a new budget with the verb `economy`");
    }

    private static IEnumerable<Finding> Sweeps(GameContent content)
    {
        // Both tables are joined by mode, stage and substage. A stage without sweep rewards counts
        // as 0 gold, and equal pay is allowed.
        var pay = new BattlePay(content);
        var rooms = content.Rows<MainStageChapterTableData>().ToLookup(room => (room.Mode, room.StageID, room.SubStageID));
        return from stage in content.Rows<MainStageTableData>()
               let gold = stage.SweepReward?.Where(reward => reward.id == (int)Currency.Gold).Sum(reward => reward.value) ?? 0
               where gold > pay.Of([.. rooms[(stage.Mode, stage.StageID, stage.SubStageID)]]).Gold
               select new Finding(nameof(MainStageTableData), stage.ID, nameof(stage.SweepReward), "sweeping pays more gold than fighting");
    }

    private static IEnumerable<Finding> Talents(GameContent content)
    {
        var given = content.Rows<MowChapterTableData>().Sum(chapter => chapter.ItemLimit);
        // Other items are turned into points by their cheapest offer: 10 pieces for 30 points make
        // 3 each. An item that no offer sells for points has an infinite price, so a talent that
        // needs it breaks the limit.
        var asked = content.Rows<MowTalentTableData>().Sum(talent => talent.Cost.count * PointsFor(content, talent.Cost.id));
        if (asked > given)
            yield return new Finding(nameof(MowTalentTableData), 0, "", $"all talents cost {asked:0} points, but the chapters give {given}");
    }

    // Cards are bought for points.
    private static double PointsFor(GameContent content, int item) => item == (int)Currency.MowTalentPoint ? 1
        : content.Rows<ShopWarTableData>()
            .Where(offer => offer.ProductId == item && offer.PriceType == (int)Currency.MowTalentPoint && offer.Price > 0)
            .Select(offer => (double)offer.Price / offer.ProductNum)
            .DefaultIfEmpty(double.PositiveInfinity).Min();
}
