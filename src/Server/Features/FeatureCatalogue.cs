using System.Reflection;
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;

namespace Zelk.Server.Features;

/// <summary>All features of the program, who answers which request, and who unpacks which parcel.</summary>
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
        .. AppDomain.CurrentDomain.GetAssemblies()
            .Where(IsOfServer)
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(Feature)))
            .Select(type => (Feature)Activator.CreateInstance(type)!),
    ];

    private static readonly Dictionary<GameProtocolNumber, (AnswersAttribute Mark, MethodInfo Method)> answers =
        Methods<AnswersAttribute>().ToDictionary(entry => entry.Mark.Request);

    private static readonly Dictionary<string, (MethodInfo Method, MessageParser Parser)> receivers = Methods<ReceivesAttribute>()
        .Select(entry => (entry.Method, Parser: MessageParsers.Of(entry.Method.GetParameters()[1].ParameterType)))
        .ToDictionary(entry => entry.Parser.ParseFrom([]).Descriptor.FullName);

    /// <returns>What answers the request; none when no feature does.</returns>
    /// <exception cref="InvalidProtocolBufferException">The body is not the request's message.</exception>
    public static Func<Player, Answer>? Find(NetworkMessageData request)
    {
        if (!answers.TryGetValue(request.cmd, out var answer))
            return null;
        var (mark, method) = answer;
        var hasMessage = method.GetParameters().Length > 1;
        var message = hasMessage ? ProtocolRegistry.Find(request.cmd)!.Parse(request.data) : null;
        return player => mark.Module != ModuleName.None && !Modules.IsOpen(player, mark.Module)
            ? ErrorCode.FunctionNotOpen
            : (Answer)Call(method, hasMessage ? [player, message] : [player])!;
    }

    /// <summary>Whether a client that comes back may still wait for the answer.</summary>
    public static bool IsAwaited(GameProtocolNumber request) => answers.TryGetValue(request, out var answer) && !answer.Mark.IsAskedAnew;

    /// <exception cref="InvalidDataException">No feature knows what the parcel holds.</exception>
    public static void Receive(Player player, Parcel parcel)
    {
        if (!receivers.TryGetValue(parcel.Kind, out var receiver))
            throw new InvalidDataException($"Nothing unpacks {parcel.Kind}.");
        Call(receiver.Method, [player, receiver.Parser.ParseFrom(parcel.Content)]);
    }

    public static void Prepare(Player player)
    {
        foreach (var feature in features)
            feature.Prepare(player);
    }

    public static IReadOnlyCollection<Goods> EndDay(Player player, bool isWeekOver) =>
        [.. features.SelectMany(feature => feature.EndDay(player, isWeekOver))];

    public static void BeginDay(Player player, bool isNewWeek)
    {
        foreach (var feature in features)
            feature.BeginDay(player, isNewWeek);
    }

    /// <returns>Whether a feature has taken it.</returns>
    public static bool Take(Player player, Goods goods)
    {
        foreach (var feature in features)
            if (feature.Take(player, goods))
                return true;
        return false;
    }

    public static void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        foreach (var feature in features)
            feature.Hear(player, type, parameter, amount);
    }

    /// <returns>The pushes after a login, in an order that the client can take.</returns>
    public static IEnumerable<IMessage> Greet(Player player) => features
        .SelectMany(feature => feature.Greet(player))
        .OrderBy(push => Array.IndexOf(firstPushes, ProtocolRegistry.NumberOf(push)) is >= 0 and var place ? place : firstPushes.Length);

    // Tests bring features of their own.
    private static bool IsOfServer(Assembly assembly) =>
        assembly == typeof(Feature).Assembly || assembly.GetCustomAttribute<BringsFeaturesAttribute>() != null;

    private static IEnumerable<(T Mark, MethodInfo Method)> Methods<T>() where T : Attribute => features
        .SelectMany(feature => feature.GetType().GetMethods(BindingFlags.Public | BindingFlags.Static))
        .SelectMany(method => method.GetCustomAttributes<T>(), (method, mark) => (mark, method));

    private static object? Call(MethodInfo method, object?[] arguments) =>
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
