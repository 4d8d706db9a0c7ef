/*
 * Follows a gift from earning to its last part. Hear and the Take for goods put gifts into the
 * player's SharedGiftState; Share moves one to the board of shared gifts and announces it in the
 * world chat; the Take for requests draws a part and posts a note on the board of taken gifts. Who
 * took what is found only in those notes: ListOpen joins the two boards on each call and fills in
 * each gift's History, on which the checks for places, repeated taking and what is left depend.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Mail;
using Zelk.Server.Features.Profile;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Chat;

/// <summary>Gifts that a player earns only to share them: in the world chat, where each of the first who come takes a part.</summary>
internal sealed class SharedGifts : Feature
{
    /// <summary>
    /// BeginDay trims the boards to these two counts and ListOpen reads as many, so they have to
    /// change together.
    /// </summary>
    private const int MostOpen = 50;
    private const int MostTaken = 1000;
    /// <summary>
    /// Makes gift numbers unique among players: the third gift of role 42 is 42 * 1,000,000 + 3 =
    /// 42000003, and the remainder by this constant gives the 3 back in Earn.
    /// </summary>
    private const long IdsOfRole = 1_000_000;

    private static readonly TimeSpan kept = TimeSpan.FromDays(1);

    // As long as a letter.
    private static readonly TimeSpan boughtKept = TimeSpan.FromDays(MailFeature.KeptDays);

    public override void Prepare(Player player)
    {
        RemoveExpired(player);
        Unpack(player);
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var state = player.State<SharedGiftState>();
        (state.TakenToday, state.DiamondsToday) = (0, 0);
        RemoveExpired(player);
        player.Others.Trim(Board.SharedGifts, MostOpen);
        player.Others.Trim(Board.TakenGifts, MostTaken);
    }

    public override IEnumerable<IMessage> Greet(Player player) =>
        [new RedPackInfoNotify { MyRedInfos = { player.State<SharedGiftState>().Gifts.Where(gift => !IsOver(player, gift)) } }];

    /// <summary>
    /// Turns each piece of the goods into a gift of its own. False means that nothing was taken
    /// over, and Unpack relies on this to leave the items in the bag.
    /// </summary>
    public override bool Take(Player player, Goods goods)
    {
        // Some gifts have no item, and what damage has left without a number is none of them.
        if (TableDataSystem.GetAllGiftBoxTableData().FirstOrDefault(row => row.Item > 0 && row.Item == goods.Item) is not { } row || !Modules.IsOpen(player, ModuleName.GiftBox))
            return false;
        for (var i = 0; i < goods.Count; i++)
            Earn(player, row.ID, boughtKept);
        return true;
    }

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // Tries again for items left in the bag, as level or chapter may now have opened the
        // module. While it is closed, nothing changes.
        if (type is ConditionType.PlayerLv1004 or ConditionType.PassNormalChapter1021)
            Unpack(player);
        foreach (var row in TableDataSystem.GetAllGiftBoxTableData())
        {
            if (row.Condition != (int)type || row.Every <= 0)
                continue;
            var steps = player.State<SharedGiftState>().Steps;
            // Counts full steps: with Every at 50, a total of 49 gives 0, 50 gives 1 and 120 gives
            // 2. A gift comes when this exceeds the stored step, one per report even if several
            // steps are passed at once.
            var step = player.Total(type) / row.Every;
            var isNew = step > steps.GetValueOrDefault(row.ID);
            // Stored also while the module is closed, so steps passed by then bring no gift later.
            steps[row.ID] = step;
            if (isNew && Modules.IsOpen(player, ModuleName.GiftBox))
                Earn(player, row.ID, kept);
        }
    }

    private static void Earn(Player player, int row, TimeSpan waits)
    {
        var state = player.State<SharedGiftState>();
        // The newest gift stands last. Damage may have taken the count and left the gifts.
        state.Earned = Math.Max(state.Earned, state.Gifts is [.., var newest] ? (int)(newest.RedInsId % IdsOfRole) : 0) + 1;
        var gift = new RedPackProtocol
        {
            RedInsId = player.RoleId * IdsOfRole + state.Earned, ConfigId = row, ExpiredTimeMs = player.LatestMs + (long)waits.TotalMilliseconds,
        };
        state.Gifts.Add(gift);
        player.Push(new RedPackAddNotify { RedInfos = { gift } });
    }

    [Answers(GameProtocolNumber.CmdRedPackSendReq, ModuleName.GiftBox)]
    public static Answer Share(Player player, RedPackSendReq request)
    {
        var gifts = player.State<SharedGiftState>().Gifts;
        // An expired gift may still be in the list until RemoveExpired runs, so the time is
        // checked here too.
        if (gifts.FirstOrDefault(gift => gift.RedInsId == request.RedInsId) is not { } shared || IsOver(player, shared))
            return ErrorCode.RedPackNotFound;
        gifts.Remove(shared);
        player.Push(new RedPackRemoveNotify { RedInsIds = { shared.RedInsId } });
        // The day starts anew with sharing, however little time the gift had left. Board and chat
        // message carry the same end.
        var end = player.Clock.NowMs + (long)kept.TotalMilliseconds;
        player.Post(Board.SharedGifts, new RedPackPublishProtocol
        {
            RedInsId = shared.RedInsId, ConfigId = shared.ConfigId, RoleId = player.RoleId, Info = player.Profile.ToCard(), ExpiredTimeMs = end,
        });
        player.Post(Board.WorldChat, ChatFeature.Write(player, new ChatMsgContentProtocal
        {
            ContentType = ChatContentType.ChatRedPack,
            RedPack = new ChatMsgRedPackProtocal { RedPackInsId = shared.RedInsId, ConfigId = shared.ConfigId, ExpiredTimeMs = end },
        }));
        if (TableDataSystem.GetSingleGiftBoxTableData(shared.ConfigId) is { ShareRewardDiamond: > 0 } row)
            player.GainAndShow(((int)Currency.Diamond, row.ShareRewardDiamond));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdRedPackCanReceiveReq)]
    public static Answer ShowShared(Player player)
    {
        var state = player.State<SharedGiftState>();
        return Answer.With(new RedPackCanReceiveResp
        {
            // What others have emptied is of interest only to those who had a part of it.
            RedInfos = { ListOpen(player).Where(gift => gift.History.Count < MostTakers(gift) || HasTaken(player, gift)) },
            DayReceiveCount = state.TakenToday,
            DayReceiveDiamondNum = state.DiamondsToday,
        });
    }

    [Answers(GameProtocolNumber.CmdRedPackReceiveReq, ModuleName.GiftBox)]
    public static Answer Take(Player player, RedPackReceiveReq request)
    {
        // Counting the takers and posting one more belong together: if another player posted in
        // between, both could get the last part. So this comes before the first read.
        player.Occupy(Board.TakenGifts);
        if (ListOpen(player).FirstOrDefault(gift => gift.RedInsId == request.RedInsId) is not { } gift
            || TableDataSystem.GetSingleGiftBoxTableData(gift.ConfigId) is not { } row)
            return ErrorCode.RedPackNotFound;
        if (HasTaken(player, gift))
            return ErrorCode.RedPackHadReceive;
        var state = player.State<SharedGiftState>();
        if (state.TakenToday >= GameConfig.GetGiftBoxMaxReceiveCount())
            return ErrorCode.RedPackReceiveLimit;
        if (gift.History.Count >= row.OpenCount)
            return ErrorCode.RedPackNotFound;

        // With 100 for 5 takers, the first draws 1 to 39, as the bound 2 * 100 / 5 = 40 is
        // excluded, so about the fair share on average. If that is 30, the next draws from 70 for
        // 4, which is 1 to 34. The upper clamp, 100 - 5 + 1 = 96 at first, leaves at least 1 for
        // each who follows, and the last takes the rest.
        var part = PartOf(row.Reward.value - (int)gift.History.Sum(taker => taker.ReceiveCount), row.OpenCount - gift.History.Count, player.Random);
        var taken = new RedPackHistory { RoleId = player.RoleId, Info = player.Profile.ToCard(), ReceiveCount = part };
        // ListOpen finds this note from now on; the entry added to History below completes the
        // gift in the reply.
        player.Post(Board.TakenGifts, new TakenGift { Gift = gift.RedInsId, Taker = taken });
        gift.History.Add(taken);
        state.TakenToday++;
        state.DiamondsToday += part;
        player.GainAndShow((row.Reward.id, part));
        return Answer.With(new RedPackReceiveResp { RedInfo = gift, ReceiveCount = state.TakenToday, ReceiveDiamondNum = part });
    }

    // Luck decides, but everybody gets something and all of it is given.
    private static int PartOf(int rest, int takersLeft, Random random) =>
        takersLeft == 1 ? rest : Math.Clamp(random.Next(1, Math.Max(2, 2 * rest / takersLeft)), 1, Math.Max(1, rest - takersLeft + 1));

    private static List<RedPackPublishProtocol> ListOpen(Player player)
    {
        // A lookup gives an empty sequence for a gift that nobody has taken from, so the loop
        // below needs no check.
        var taken = player.Others.Read<TakenGift>(Board.TakenGifts, most: MostTaken).ToLookup(note => note.Content.Gift, note => note.Content.Taker);
        var open = player.Others.Read<RedPackPublishProtocol>(Board.SharedGifts, most: MostOpen)
            .Select(note => note.Content).Where(gift => gift.ExpiredTimeMs > player.Clock.NowMs).ToList();
        foreach (var gift in open)
            gift.History.Add(taken[gift.RedInsId]);
        return open;
    }

    /// <summary>
    /// Without a row a gift has 0 places, so ShowShared lists it only to those who had a part.
    /// </summary>
    private static int MostTakers(RedPackPublishProtocol gift) => TableDataSystem.GetSingleGiftBoxTableData(gift.ConfigId)?.OpenCount ?? 0;

    private static bool HasTaken(Player player, RedPackPublishProtocol gift) => gift.History.Any(taker => taker.RoleId == player.RoleId);

    // Until gifts can be shared, what becomes one lies in the bag.
    private void Unpack(Player player)
    {
        foreach (var row in TableDataSystem.GetAllGiftBoxTableData())
        {
            var waiting = new Goods(row.Item, player.CountOf(row.Item));
            // The items are paid only after Take has accepted them: three in the bag become three
            // gifts, then three are removed. The count was just read, so it covers the price.
            if (waiting.Count > 0 && Take(player, waiting))
                player.TryPay(out _, waiting);
        }
    }

    private static void RemoveExpired(Player player)
    {
        var gifts = player.State<SharedGiftState>().Gifts;
        // Needs a list of its own, because the loop adds to and removes from Gifts.
        var over = gifts.Where(gift => IsOver(player, gift)).ToList();
        if (over.Count == 0)
            return;
        foreach (var gift in over)
        {
            // An expired gift has three ways to go: it is replaced by a fresh one with the longer
            // time, it stays in the state while its end lies after SureMs, or it is dropped.
            // Clients are told to remove it in each case, and Greet leaves out those that stayed.
            if (player.Clock.IsRightSince(gift.ExpiredTimeMs))
                Earn(player, gift.ConfigId, boughtKept);
            else if (gift.ExpiredTimeMs > player.SureMs)
                continue;
            gifts.Remove(gift);
        }
        player.Push(new RedPackRemoveNotify { RedInsIds = { over.Select(gift => gift.RedInsId) } });
    }

    private static bool IsOver(Player player, RedPackProtocol gift) => gift.ExpiredTimeMs <= player.Clock.NowMs;
}
