/*
 * Adds requests that exist for tests. Hear notes each report as a hint in its player's list, and
 * Tell later pushes that list to the client. The other handlers share one gain and differ in how
 * the answer treats its pushes.
 */
using System.Runtime.CompilerServices;
using Com.Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Players;
using Zelk.Tables;

[assembly: BringsFeatures]

namespace Zelk.Server.Tests;

/// <summary>Requests that show what all features may do.</summary>
internal sealed class TrialFeature : Feature
{
    /// <summary>
    /// The numbers go up in twos because TestClient expects a reply under the number that follows
    /// the request's.
    /// </summary>
    public const GameProtocolNumber Gain = (GameProtocolNumber)990001;
    public const GameProtocolNumber GainBeforePushes = (GameProtocolNumber)990003;
    public const GameProtocolNumber GainWithoutPushOfEnergy = (GameProtocolNumber)990005;

    /// <summary>Pushes a hint for each report that was heard: condition, parameter, amount, and the total afterwards.</summary>
    public const GameProtocolNumber TellReports = (GameProtocolNumber)990007;

    /// <summary>
    /// Keyed by the player object without keeping it alive, so servers in one test process don't
    /// mix their reports.
    /// </summary>
    private static readonly ConditionalWeakTable<Player, List<SysHintNotify>> heard = [];

    public override void Hear(Player player, ConditionType type, int parameter, long amount) =>
        heard.GetValue(player, _ => []).Add(new SysHintNotify
        {
            Type = (int)type, Priority = parameter, ShowCount = (int)amount, Msg = $"{player.Total(type, parameter)}",
        });

    [Answers(TellReports)]
    public static Answer Tell(Player player)
    {
        // The list isn't emptied, so a second request pushes the earlier reports again.
        heard.GetValue(player, _ => []).ForEach(player.Push);
        return ErrorCode.NoError;
    }

    [Answers(Gain)]
    public static Answer GainSome(Player player)
    {
        player.GainAndShow(((int)Currency.Gold, 1), ((int)Currency.ActionPoint, 1));
        return ErrorCode.NoError;
    }

    [Answers(GainBeforePushes)]
    public static Answer ReplyFirst(Player player) => GainSome(player).BeforePushes();

    [Answers(GainWithoutPushOfEnergy)]
    public static Answer TellEnergy(Player player) => GainSome(player).WithoutPushOf((int)Currency.ActionPoint);
}
