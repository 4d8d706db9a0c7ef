/*
 * Shows the talents level by level and lets a player buy the ones that are open. Only the IDs of
 * learnt talents are stored; whether another is locked or available is worked out by StateOf from
 * the player's level and those IDs. Learn checks that state, takes the cost, stores the ID and
 * answers with the level as it then stands.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Survival;

/// <summary>The talents of the survival mode: a level opens with the player's own, its last talent with the others of the level.</summary>
internal sealed class TalentFeature : Feature
{
    private const int Special = 2;
    private const int Locked = 0, Available = 1, Active = 2;

    [Answers(GameProtocolNumber.CmdMowTalentReq)]
    public static Answer ShowTalents(Player player) => Answer.With(new MowTalentResp
    {
        TalentLevelDatas = { TableDataSystem.GetAllMowTalentTableData().Select(static row => row.Level).Distinct().Order().Select(level => LevelOf(player, level)) },
    });

    [Answers(GameProtocolNumber.CmdMowTalentActiveReq, ModuleName.MowTalent)]
    public static Answer Learn(Player player, MowTalentActiveReq request)
    {
        if (TableDataSystem.GetSingleMowTalentTableData(request.Id) is not { } row)
            return ErrorCode.MowTalentNotExsits;
        // Only an available talent gets past this switch to the payment.
        switch (StateOf(player, row))
        {
            case Locked: return ErrorCode.MowTalentNotOpen;
            case Active: return ErrorCode.MowTalentHasActived;
        }
        if (!player.TryPay(out _, row.Cost))
            return ErrorCode.MowTalentCostNotEnough;
        player.State<SurvivalState>().Talents.Add(row.ID);
        // The whole level is sent back, because learning its last ordinary talent can turn the
        // special one from locked to available.
        return Answer.With(new MowTalentActiveResp { TalentLevelDatas = { LevelOf(player, row.Level) } });
    }

    // The client takes the last talent of a level for the special one.
    private static MowTalentLevelData LevelOf(Player player, int level) => new()
    {
        Level = level,
        TalentDatas = { RowsOf(level).OrderBy(static row => row.Type).Select(row => new MowTalentData { Id = row.ID, State = StateOf(player, row) }) },
    };

    private static int StateOf(Player player, MowTalentTableData row)
    {
        var learnt = player.State<SurvivalState>().Talents;
        if (learnt.Contains(row.ID)) return Active;
        // With ordinary talents 1 and 2 in a level, the special one stays locked until both are
        // learnt. In a level without ordinary ones, the player's level alone decides.
        var isOpen = player.Profile.Level >= row.Level && (row.Type != Special || RowsOf(row.Level).All(other => other.Type == Special || learnt.Contains(other.ID)));
        return isOpen ? Available : Locked;
    }

    private static IEnumerable<MowTalentTableData> RowsOf(int level) => TableDataSystem.GetAllMowTalentTableData().Where(row => row.Level == level);
}
