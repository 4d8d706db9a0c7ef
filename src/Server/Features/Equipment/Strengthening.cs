/*
 * Raises and forges single pieces and can set a piece back to its beginning. Payments for a piece
 * go through TryPayFor, which records them under the piece's id in EquipmentState.Spendings; Spent
 * reads that record for a reset and for Smelting. A second record, Works, counts what was done to
 * a piece, so that Report can mark work repeated after a reset. Washing uses TryPayFor and Report
 * as well, so a new way to spend on a piece must do the same to be refunded and counted.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Equipment;

/// <summary>Levels and forging of single pieces, and the reset that gives back what was spent on one.</summary>
internal sealed class Strengthening : Feature
{
    // Where the table names no gains: from 0.5 to 1.5 % of the basic attribute.
    private const int LeastGain = 50;
    private const int MostGain = 150;

    [Answers(GameProtocolNumber.CmdEquipLevelUpReq, ModuleName.EquipUpgrade)]
    public static Answer LevelUp(Player player, EquipLevelUpReq request)
    {
        if (player.FindPiece(request.Id) is not { } piece)
            return ErrorCode.EquipNotGet;
        var levels = TableDataSystem.GetAllEquip_Upgrade().Where(row => row.Group == Wearing.Row(piece).GrowUp).ToList();
        // The row of the present level holds the price of the next step, and the row after it must
        // exist for there to be a step. With rows 1 to 50, a piece at 49 pays by row 49, and one
        // at 50 is refused.
        if (levels.Find(row => row.Level == piece.Level) is not { } level || !levels.Exists(row => row.Level == piece.Level + 1))
            return ErrorCode.HadMaxLv;
        // A piece may reach the player's level but not pass it: at player level 20, a piece at 19
        // can rise and one at 20 cannot.
        if (piece.Level >= player.Profile.Level)
            return ErrorCode.EquipLvThanPlayerLv;
        if (!TryPayFor(player, piece, out var shortage, (level.CardCost, level.CardNum), ((int)Currency.Gold, level.CoinCost)))
            return shortage;
        piece.Level++;
        Report(player, piece, ConditionType.EquipLvUp1006);
        Wearing.ReportHeights(player);
        return Answer.With(new EquipLevelUpResp { Equip = piece });
    }

    [Answers(GameProtocolNumber.CmdEquipForgeReq, ModuleName.EquipForging)]
    public static Answer Forge(Player player, EquipForgeReq request)
    {
        if (player.FindPiece(request.Id) is not { } piece)
            return ErrorCode.EquipNotGet;
        if (TableDataSystem.GetAllEquip_Forging().FirstOrDefault(row => row.Quality == Wearing.Row(piece).Quality) is not { } forging)
            return ErrorCode.EquipNoConfig;
        if (piece.ForgeRandomAddAttr >= forging.RandomMax)
            return ErrorCode.EquipForgeMax;
        if (!TryPayFor(player, piece, out var shortage, (forging.PropID, forging.Num), ((int)Currency.Gold, forging.CostCoin)))
            return shortage;

        // In RandomNum the value of an entry is its weight and the id is the gain. The fallback
        // adds 1 because Next leaves out its upper bound, so 150 can be rolled.
        var gain = forging.RandomNum is { Length: > 0 } gains
            ? gains[player.Draw(gains.Select(entry => entry.value))].id
            : player.Random.Next(LeastGain, MostGain + 1);
        // A roll is cut off at the limit: with RandomMax at 1000, 950 and a gain of 120 end at
        // 1000. The check above then refuses the next forging before it is paid for.
        piece.ForgeRandomAddAttr = Math.Min(piece.ForgeRandomAddAttr + gain, forging.RandomMax);
        Halos.Refresh(player);
        Report(player, piece, ConditionType.EquipForgeCount1068);
        return Answer.With(new EquipForgeResp
        {
            Id = piece.Id,
            ForgeRandomAddAttr = piece.ForgeRandomAddAttr,
            ForgeHoleLevel = player.State<PropsPack>().ForgeHaloLevel,
        });
    }

    [Answers(GameProtocolNumber.CmdEquipResetReq, ModuleName.EquipReset1008)]
    public static Answer Reset(Player player, EquipResetReq request)
    {
        if (RefusalOfReset(player, request.Id, out var piece) is var refusal and not ErrorCode.NoError)
            return refusal;
        // The refund is read from Spendings, so this must come before the record is removed.
        // Removing it keeps the next reset from paying the same spendings again.
        player.GainAndShow([.. ReturnOfReset(player, piece)]);
        player.State<EquipmentState>().Spendings.Remove(piece.Id);
        BeginAnew(WorkOn(player, piece));
        piece.Level = 1;
        piece.ForgeRandomAddAttr = 0;
        piece.WashRefineAddAttr.Clear();
        piece.NewWashRefineAddAttr.Clear();
        return Answer.With(new EquipResetResp { Equip = piece });
    }

    [Answers(GameProtocolNumber.CmdEquipResetPreviewReq, ModuleName.EquipReset1008)]
    public static Answer PreviewReset(Player player, EquipResetPreviewReq request)
    {
        if (RefusalOfReset(player, request.Id, out var piece) is var refusal and not ErrorCode.NoError)
            return refusal;
        return Answer.With(new EquipResetPreviewResp
        {
            Item = { ReturnOfReset(player, piece).Select(static goods => goods.ToItem()) },
        });
    }

    private static ErrorCode RefusalOfReset(Player player, long id, out ItemEquip piece)
    {
        // The piece is null only together with EquipNotGet, so callers must look at the result
        // before they use it.
        piece = player.FindPiece(id)!;
        return piece == null ? ErrorCode.EquipNotGet
            : Wearing.IsWorn(piece) ? ErrorCode.WearEquipStateErrpr
            : IsUntouched(piece) ? ErrorCode.InitEquipNoReset
            : ErrorCode.NoError;
    }

    // The piece stays: if all dew came back, it could be washed for nothing until the attributes please.
    private static IEnumerable<Goods> ReturnOfReset(Player player, ItemEquip piece) =>
        from goods in Spent(player, piece)
        let returned = goods.Item == Washing.DawnDew ? goods with { Count = goods.Count / 2 } : goods
        where returned.Count > 0
        select returned;

    /// <summary>Nothing was spent on the piece.</summary>
    public static bool IsUntouched(ItemEquip piece) => piece is { Level: <= 1, ForgeRandomAddAttr: 0, WashRefineAddAttr.Count: 0 };

    /// <summary>Pays for what is done to a piece, and remembers it for the day it is reset or melted down.</summary>
    public static bool TryPayFor(Player player, ItemEquip piece, out ErrorCode shortage, params ReadOnlySpan<Goods> prices)
    {
        // Nothing is recorded unless the whole payment succeeds, so a failed one adds nothing to a
        // later refund.
        if (!player.TryPay(out shortage, prices))
            return false;
        if (!player.State<EquipmentState>().Spendings.TryGetValue(piece.Id, out var spending))
            player.State<EquipmentState>().Spendings[piece.Id] = spending = new Spending();
        // Adds to what is there, so two payments of 100 gold are remembered as 200.
        foreach (var (item, count) in prices)
            spending.Items[item] = spending.Items.GetValueOrDefault(item) + count;
        return true;
    }

    /// <summary>Reports what was done to a piece. What a reset has given back counts for all time only beyond where it was.</summary>
    public static void Report(Player player, ItemEquip piece, ConditionType type)
    {
        // Done counts since the last reset, and Counted holds the most reached in any round before
        // it. After five level-ups and a reset, the next five are reported as repetitions and the
        // sixth as new.
        var work = WorkOn(player, piece);
        var done = work.Done[(int)type] = work.Done.GetValueOrDefault((int)type) + 1;
        player.Report(type, piece.ItemId, isAgain: done <= work.Counted.GetValueOrDefault((int)type));
    }

    private static void BeginAnew(Work work)
    {
        // The higher number stays: if a round of five is followed by one of three, Counted remains
        // 5. Taking the last round instead would let the fourth level-up count as new a second
        // time.
        foreach (var (type, done) in work.Done)
            work.Counted[type] = Math.Max(work.Counted.GetValueOrDefault(type), done);
        work.Done.Clear();
    }

    /// <summary>
    /// Creates the record on first use and stores it, so changes made to the returned object stay
    /// in the player's state.
    /// </summary>
    private static Work WorkOn(Player player, ItemEquip piece)
    {
        var works = player.State<EquipmentState>().Works;
        if (!works.TryGetValue(piece.Id, out var work))
            works[piece.Id] = work = new Work();
        return work;
    }

    public static IEnumerable<Goods> Spent(Player player, ItemEquip piece) =>
        player.State<EquipmentState>().Spendings.TryGetValue(piece.Id, out var spending)
            ? spending.Items.Select(entry => new Goods(entry.Key, entry.Value))
            : [];
}
