/*
 * Manages the rings a player owns, all kept in RingInfoNotify. Activate adds a ring, Strengthen
 * fills its Exp by paid points, Break turns full Exp into the next level, and StarUp raises the
 * star once the level is high enough. Each of them pays before it changes the ring, and a success
 * ends in Changed, which pushes it. The prices come from LevelOf and StarsOf, whose lists are
 * indexed by the ring's own Lv and StarLv. Hear works beside this and counts deeds for the present
 * star.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Rings;

/// <summary>Magic rings: activation, levels and stars. Each change reaches the client as the whole ring.</summary>
internal sealed class RingFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [player.State<RingInfoNotify>()];

    /// <summary>What a player does stirs the rings they own, each by deeds of its own and only so often.</summary>
    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        foreach (var ring in player.State<RingInfoNotify>().Ring)
        {
            // The first and third numbers of SpecialNum give the cap below. A ring without a star
            // row, or with fewer than three numbers, is passed over.
            if (StarsOf(ring).ElementAtOrDefault(ring.StarLv) is not { SpecialNum: [var deeds, _, var most, ..] } star || star.SpecialType != (int)type)
                continue;
            // A fourth number above 0 accepts only deeds with that parameter; 0 or no fourth
            // number accepts any.
            if (star.SpecialNum is [_, _, _, > 0 and var wanted, ..] && wanted != parameter)
                continue;
            // With deeds 50, most 3 and Count 140, an amount of 30 stops at 150. Capping the
            // amount first and multiplying as long keep both sides from overflowing.
            var count = (int)Math.Min(ring.Count + Math.Min(amount, int.MaxValue), (long)deeds * most);
            // At the cap nothing changes, so nothing is sent.
            if (count == ring.Count)
                continue;
            ring.Count = count;
            player.Push(new RingInfoUpdateNotify { Ring = ring });
        }
    }

    [Answers(GameProtocolNumber.CmdRingActiveReq, ModuleName.RingUI)]
    public static Answer Activate(Player player, RingActiveReq request)
    {
        if (TableDataSystem.GetSingleRingTableData(request.RingId) is not { } row)
            return ErrorCode.NoConfig;
        // A second activation would put the same RingId in the list twice, and Find returns only
        // the first.
        if (Find(player, row.ID) != null)
            return ErrorCode.RingHadActive;
        if (!Conditions.IsMet(player, (ConditionType)row.ActivationType, row.ActivationNum))
            return ErrorCode.RingActiveLvNotEnough;
        if (!player.TryPay(out var shortage, row.Cost))
            return shortage;
        // Lv, Exp and StarLv start at 0, the first index of the level and star lists.
        var ring = new RingProtocol { RingId = row.ID, IsActive = true };
        player.State<RingInfoNotify>().Ring.Add(ring);
        player.Report(ConditionType.GainRingCount1046, ring.RingId);
        return Changed(player, ring);
    }

    /// <summary>Fills one point of the ring's level.</summary>
    [Answers(GameProtocolNumber.CmdRingLvUpReq, ModuleName.RingUpgrade)]
    public static Answer Strengthen(Player player, RingLvUpReq request) => Strengthen(player, request.RingId, isRepeated: false);

    [Answers(GameProtocolNumber.CmdRingAddExpMaxReq, ModuleName.RingUpgrade)]
    public static Answer StrengthenMany(Player player, RingAddExpMaxReq request) => Strengthen(player, request.RingId, isRepeated: true);

    /// <summary>Takes a ring whose level is full to the next one.</summary>
    [Answers(GameProtocolNumber.CmdRingBreakLvUpReq, ModuleName.RingUpgrade)]
    public static Answer Break(Player player, RingBreakLvUpReq request)
    {
        if (Find(player, request.RingId) is not { } ring)
            return ErrorCode.RingNotActive;
        if (LevelOf(ring) is not { } level)
            return ErrorCode.RingHadMaxLv;
        if (ring.Exp < level.NeedExp)
            return ErrorCode.RingExpNotArrive;
        if (!player.TryPay(out var shortage, level.BreakCost))
            return shortage;
        ring.Lv++;
        // Exp counts within one level, so the next one starts from nothing.
        ring.Exp = 0;
        player.Report(ConditionType.RingLevelUpNum1047, ring.RingId);
        // This is summed after the raise, so the new level is included. The amount is the total
        // over the player's rings, not the one level gained.
        player.Report(ConditionType.RingTotalLevel1072, amount: player.State<RingInfoNotify>().Ring.Sum(any => any.Lv));
        return Changed(player, ring);
    }

    [Answers(GameProtocolNumber.CmdRingStarLvUpReq, ModuleName.RingUpStar)]
    public static Answer StarUp(Player player, RingStarLvUpReq request)
    {
        if (Find(player, request.RingId) is not { } ring)
            return ErrorCode.RingNotActive;
        var stars = StarsOf(ring);
        // The last star has no next one: with 6 rows, StarLv 5 is the end.
        if (ring.StarLv + 1 >= stars.Count)
            return ErrorCode.RingHadMaxLv;
        // The row of the present star holds the level and the price needed to leave it.
        var star = stars[ring.StarLv];
        if (ring.Lv < star.RingBreak)
            return ErrorCode.RingLevelNotArrive;
        if (!player.TryPay(out var shortage, star.RingCost1, star.RingCost2))
            return shortage;
        ring.StarLv++;
        return Changed(player, ring);
    }

    private static Answer Strengthen(Player player, int id, bool isRepeated)
    {
        if (Find(player, id) is not { } ring)
            return ErrorCode.RingNotActive;
        if (LevelOf(ring) is not { } level)
            return ErrorCode.RingHadMaxLv;
        if (ring.Exp >= level.NeedExp)
            return ErrorCode.RingExpHadEnough;

        // This tells at the end whether even one point was paid for.
        var before = ring.Exp;
        ErrorCode shortage;
        // Each pass pays for one point. A single request stops after the first, a repeated one
        // when the level is full or a payment fails.
        while (player.TryPay(out shortage, level.CostProp, ((int)Currency.Gold, level.CostCoin)))
            if (++ring.Exp >= level.NeedExp || !isRepeated)
                break;
        // Running out on the way is no failure: from Exp 7 with means for two points, Exp is 9 and
        // the answer NoError. The shortage goes out only if nothing was bought.
        return ring.Exp > before ? Changed(player, ring) : shortage;
    }

    private static Answer Changed(Player player, RingProtocol ring)
    {
        player.Push(new RingInfoUpdateNotify { Ring = ring });
        return ErrorCode.NoError;
    }

    private static RingProtocol? Find(Player player, int id) => player.State<RingInfoNotify>().Ring.FirstOrDefault(ring => ring.RingId == id);

    /// <summary>
    /// For a ring without a table row the group is null, which matches no star, so the list is
    /// empty.
    /// </summary>
    private static List<RingStarTableData> StarsOf(RingProtocol ring) =>
        [.. TableDataSystem.GetAllRingStarTableData().Where(row => row.BuffGroup == Row(ring)?.RingStarGroupId)];

    /// <returns>None for what damage has made of a ring.</returns>
    private static RingTableData? Row(RingProtocol ring) => TableDataSystem.GetSingleRingTableData(ring.RingId);

    /// <returns>What it takes to leave the ring's level; none at the last one.</returns>
    private static RingUpgradeTableData? LevelOf(RingProtocol ring)
    {
        var levels = TableDataSystem.GetAllRingUpgradeTableData().Where(row => row.GrowTeam == Row(ring)?.RingGrowTeamId).ToList();
        // The place in the list is the level, so the order of the table's rows matters: with 10
        // rows, Lv 8 gets the row at index 8 and Lv 9 gets none.
        return ring.Lv + 1 < levels.Count ? levels[ring.Lv] : null;
    }
}
