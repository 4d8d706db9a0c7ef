using System.Reflection;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Players;

namespace Zelk.Server.Features;

/// <summary>All features of the program, and who answers which request.</summary>
internal static class FeatureCatalogue
{
    // The client draws its badges when the user data comes, and looks at the pushes before it for that.
    private static readonly GameProtocolNumber[] firstPushes =
    [
        GameProtocolNumber.CmdClientDataUpdateNotify,
        GameProtocolNumber.CmdHeroInfoNotify,
        GameProtocolNumber.CmdRingInfoNotify,
        GameProtocolNumber.CmdOpenEquipBoxNotify,
        GameProtocolNumber.CmdHeadAndFrameNotify,
        GameProtocolNumber.CmdUpdateVipNotify,
        GameProtocolNumber.CmdCardNotify,
        GameProtocolNumber.CmdUserDataNotify,
    ];

    private static readonly Feature[] features =
    [
        .. typeof(Feature).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Feature)))
            .Select(type => (Feature)Activator.CreateInstance(type)!),
    ];

    private static readonly Dictionary<GameProtocolNumber, MethodInfo> methods = features
        .SelectMany(feature => feature.GetType().GetMethods(BindingFlags.Public | BindingFlags.Static))
        .SelectMany(method => method.GetCustomAttributes<AnswersAttribute>(), (method, mark) => (mark.Request, method))
        .ToDictionary(entry => entry.Request, entry => entry.method);

    /// <returns>What answers the request; none when no feature does.</returns>
    /// <exception cref="InvalidProtocolBufferException">The body is not the request's message.</exception>
    public static Func<Player, Answer>? Find(NetworkMessageData request)
    {
        if (!methods.TryGetValue(request.cmd, out var method))
            return null;
        var hasMessage = method.GetParameters().Length > 1;
        var message = hasMessage ? ProtocolRegistry.Find(request.cmd)!.Parse(request.data) : null;
        return player => (Answer)method.Invoke(
            null, BindingFlags.DoNotWrapExceptions, null, hasMessage ? [player, message] : [player], null)!;
    }

    public static void Prepare(Player player)
    {
        foreach (var feature in features)
            feature.Prepare(player);
    }

    public static void BeginDay(Player player, bool isNewWeek)
    {
        foreach (var feature in features)
            feature.BeginDay(player, isNewWeek);
    }

    /// <returns>The pushes after a login, in an order that the client can take.</returns>
    public static IEnumerable<IMessage> Greet(Player player) => features
        .SelectMany(feature => feature.Greet(player))
        .OrderBy(push => Array.IndexOf(firstPushes, ProtocolRegistry.NumberOf(push)) is >= 0 and var place ? place : firstPushes.Length);
}
