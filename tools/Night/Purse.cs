using GameFramework;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>Talent points and cards, and what was learnt for them. It begins with nothing.</summary>
internal sealed class Purse
{
    // The shop has a card for a day, in which somebody plays about four runs; and levels come with the other battles.
    private const int CardPrice = 30;
    private const int RunsPerCard = 4;
    private const int FirstLevel = 3;
    private const int LevelsPerRun = 2;
    private const int Special = 2;

    private int runs;
    private int cards;

    public Purse()
    {
        MowTalentModel.CurrentMowTalentLevelDataDict.Clear();
        MowTalentModel.InitMowTalentTableData();
    }

    public int Points { get; set; }

    public int Learnt { get; private set; }

    /// <summary>Learns what there is enough for, before each run.</summary>
    public void Spend()
    {
        runs++;
        if (runs % RunsPerCard == 0 && Points >= CardPrice) (Points, cards) = (Points - CardPrice, cards + 1);
        foreach (var (tier, talents) in MowTalentModel.CurrentMowTalentLevelDataDict)
            if (tier <= FirstLevel + LevelsPerRun * runs)
                foreach (var talent in talents.Values)
                    if (talent.State != MowTalentModel.Active && TryPay(TableDataSystem.GetSingleMowTalentTableData(talent.Id)!, talents.Values.Count(IsLearnt) == talents.Count - 1))
                        (talent.State, Learnt) = (MowTalentModel.Active, Learnt + 1);
    }

    private static bool IsLearnt(Com.Zelk.Protocol.MowTalentData talent) => talent.State == MowTalentModel.Active;

    private bool TryPay(MowTalentTableData row, bool hasOthers)
    {
        if (row.Type == Special)
        {
            if (!hasOthers || cards < row.Cost.count) return false;
            cards -= row.Cost.count;
            return true;
        }
        if (Points < row.Cost.count) return false;
        Points -= row.Cost.count;
        return true;
    }
}
