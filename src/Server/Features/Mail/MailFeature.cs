using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Mail;

/// <summary>The mail box: letters come with things in them, and wait a month.</summary>
internal sealed class MailFeature : Feature
{
    private const int Welcome = 1;
    private const int FirstNight = 4;

    /// <summary>The letters with what was left behind in a season, in a sign-in calendar, and on a day.</summary>
    public const int AfterSeason = 5, AfterCalendar = 6, AfterDay = 7;

    public const int KeptDays = 30;
    private const int MostLetters = 200;

    public override void Prepare(Player player)
    {
        var state = player.State<MailState>();
        if (!state.IsWelcomed)
            Send(player, Welcome);
        state.IsWelcomed = true;
        RemoveExpired(player);
    }

    public override void BeginDay(Player player, bool isNewWeek) => RemoveExpired(player);

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // After the first survival run the general runes are taught, with what lies in this letter.
        if (type == ConditionType.MowKillNum1049 && player.Total(type) == amount)
            Send(player, FirstNight);
    }

    public override IEnumerable<IMessage> Greet(Player player) =>
        [new MailInitNotify { MailHeader = { player.State<MailState>().Letters.Select(letter => letter.Header) } }];

    /// <summary>
    /// Sends what a player had reached and not taken when something ended. Whoever calls it marks all of it as taken. Nothing
    /// that would have cost a video belongs to it.
    /// </summary>
    public static void SendLeftovers(Player player, int row, IEnumerable<Goods> rewards)
    {
        var left = new List<Goods>();
        // What a feature takes at once needs no letter: feathers could be kept in it for the next season.
        foreach (var goods in Goods.Together(rewards.Where(static goods => goods.Count > 0)))
            if (!player.TryGainAtOnce(goods))
                left.Add(goods);
        if (left.Count > 0)
            Send(player, row, left, []);
    }

    /// <summary>Puts one of the server's own letters into a player's box.</summary>
    /// <param name="row">Of the table of letters.</param>
    /// <param name="parameters">What stands for {0}, {1}, ... in its text.</param>
    public static bool Send(Player player, int row, params string[] parameters) => Send(player, row, [], parameters);

    private static bool Send(Player player, int row, IEnumerable<Goods> gifts, string[] parameters)
    {
        if (TableDataSystem.GetSingleEmailTableData(row) is not { } letter)
            return false;
        Receive(player, new Letter
        {
            Header = new MailHeader
            {
                Title = $"${{{letter.Title}}}",
                Item = { Goods.Of(letter.Reward ?? []).Concat(gifts).Select(static goods => goods.ToItem()) },
            },
            Body = new MailBody { MailTemplateId = row, Content = $"${{{letter.Details}}}", ContentParam = { parameters } },
        });
        return true;
    }

    /// <summary>Takes a letter, perhaps another player's or another feature's.</summary>
    [Receives]
    public static void Receive(Player player, Letter letter)
    {
        var state = player.State<MailState>();
        // Full boxes lose what was read and emptied, then what is oldest.
        if (state.Letters.Count >= MostLetters)
            Remove(player, IsDone);
        if (state.Letters.Count >= MostLetters)
            Remove(player, oldest => oldest == state.Letters[0]);
        // The newest letter stands last. Damage may have taken the count and left the letters.
        state.LastMailId = Math.Max(state.LastMailId, state.Letters is [.., var newest] ? newest.Header.MailId : 0) + 1;
        letter.Header.MailId = letter.Body.MailId = state.LastMailId;
        state.Letters.Add(letter);
        Date(player, letter.Header);
    }

    [Answers(GameProtocolNumber.CmdMailReadReq)]
    public static Answer Read(Player player, MailReadReq request)
    {
        if (Find(player, request.MailId) is not { } letter)
            return ErrorCode.MailNotFound;
        if (!letter.Header.HasRead)
        {
            letter.Header.HasRead = true;
            player.Push(new MailUpdateNotify { MailHeader = letter.Header });
        }
        return Answer.With(new MailReadResp { MailHeader = letter.Header, MailBody = letter.Body });
    }

    [Answers(GameProtocolNumber.CmdMailReceiveReq)]
    public static Answer TakeGift(Player player, MailReceiveReq request)
    {
        if (Find(player, request.MailId) is not { } letter)
            return ErrorCode.MailNotFound;
        if (!HasGift(letter))
            return ErrorCode.MailNotHasReward;
        Take(player, [letter]);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdMailReceiveAllReq)]
    public static Answer TakeAllGifts(Player player)
    {
        Take(player, [.. player.State<MailState>().Letters.Where(HasGift)]);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdMailDelAllReq)]
    public static Answer ThrowAway(Player player)
    {
        Remove(player, IsDone);
        return ErrorCode.NoError;
    }

    private static bool HasGift(Letter letter) => letter.Header.Item.Count > 0 && !letter.Header.HasReceive;

    private static bool IsDone(Letter letter) => letter.Header.HasRead && !HasGift(letter);

    private static Letter? Find(Player player, long id) => player.State<MailState>().Letters.FirstOrDefault(letter => letter.Header.MailId == id);

    private static void Take(Player player, IReadOnlyCollection<Letter> letters)
    {
        if (letters.Count == 0)
            return;
        foreach (var letter in letters)
        {
            letter.Header.HasRead = letter.Header.HasReceive = true;
            player.Push(new MailUpdateNotify { MailHeader = letter.Header });
        }
        player.GainAndShow([.. letters.SelectMany(letter => letter.Header.Item).Select(item => new Goods(item.ItemId, item.ItemCount))]);
    }

    private static void Date(Player player, MailHeader letter)
    {
        letter.SendTimeMs = player.Clock.NowMs;
        letter.ExpiredTimeMs = player.LatestMs + (long)TimeSpan.FromDays(KeptDays).TotalMilliseconds;
        player.Push(new MailUpdateNotify { MailHeader = letter });
    }

    private static void RemoveExpired(Player player)
    {
        foreach (var letter in player.State<MailState>().Letters)
            if (player.Clock.IsRightSince(letter.Header.SendTimeMs))
                Date(player, letter.Header);
        // Of one without a number, damage has left nothing to read.
        Remove(player, letter => letter.Header.MailId == 0 || letter.Header.ExpiredTimeMs <= (HasGift(letter) ? player.SureMs : player.Clock.NowMs));
    }

    private static void Remove(Player player, Predicate<Letter> isGone)
    {
        var letters = player.State<MailState>().Letters;
        var gone = letters.Where(letter => isGone(letter)).ToList();
        if (gone.Count == 0)
            return;
        gone.ForEach(letter => letters.Remove(letter));
        player.Push(new MailDelNotify { MailId = { gone.Select(letter => letter.Header.MailId) } });
    }
}
