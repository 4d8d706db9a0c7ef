using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>
/// The way through all stages and difficulties of somebody who comes once a day. Battles are lost, and those that were won are fought or
/// swept again for their loot, as those who walked the road did.
/// </summary>
public sealed class Road
{
    // Of each sub-stage by difficulty, before the next is won.
    private static readonly (double Battles, double Sweeps)[] playedOfSubStage = [default, (1.5, 1.5), (3.5, 6.5), (4, 7)];

    private static readonly string[] modes = ["", "Normal", "Hard", "Abyss"];

    public Road(GameContent content)
    {
        var pay = new BattlePay(content);
        var costs = new Strengthening(content);
        var (level, experience) = (1, 0.0);
        foreach (var stage in content.Rows<MainStageChapterTableData>().GroupBy(room => (room.Mode, room.StageID)).OrderBy(stage => stage.Key))
        {
            var stop = new Stop(NameOf(stage.Key.Mode, stage.Key.StageID), level);
            var (battles, sweeps) = playedOfSubStage[stage.Key.Mode];
            foreach (var rooms in stage.GroupBy(room => room.SubStageID).Select(rooms => rooms.ToList()))
            {
                stop.Battles += battles + sweeps;
                stop.Income += pay.Of(rooms) * battles + pay.OfSweep(rooms[0]) * sweeps;
                for (var left = (battles + sweeps) * rooms.Sum(room => room.Exp); left > 0 && !TableDataSystem.IsFullLevel(level);)
                {
                    double needed = TableDataSystem.GetCharacterLevelExp(level);
                    var step = Math.Min(left, needed - experience);
                    stop.Cost += costs.CostOf(level) * (step / needed);
                    left -= step;
                    experience += step;
                    if (experience >= needed)
                        (level, experience) = (level + 1, 0);
                }
            }
            stop.LastLevel = level;
            stop.NextCost = costs.CostOf(level);
            Stops.Add(stop);
        }
    }

    public List<Stop> Stops { get; } = [];

    /// <summary>As many as a full store of energy allows.</summary>
    public static int BattlesOfHour => TableDataSystem.GetConstant(Constant.MostEnergy) / Math.Max(TableDataSystem.GetConstant(Constant.EnergyOfBattle), 1);

    /// <returns>Such as "Hard 3".</returns>
    public static string NameOf(int mode, int stage) => $"{modes[mode]} {stage}";

    /// <summary>One stage in one difficulty.</summary>
    public sealed record Stop(string Name, int FirstLevel)
    {
        public double Battles { get; set; }

        public int LastLevel { get; set; }

        public Materials Income { get; set; }

        /// <summary>What the levels that the player rises here ask for.</summary>
        public Materials Cost { get; set; }

        /// <summary>What the level after them asks for.</summary>
        public Materials NextCost { get; set; }
    }
}
