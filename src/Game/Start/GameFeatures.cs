using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>All features of the game, found by themselves.</summary>
public static class GameFeatures
{
    private static readonly Dictionary<GameProtocolNumber, List<NetworkCallback>> takers = [];

    static GameFeatures() => Statics.Register(typeof(GameFeatures), static () =>
    {
        ClientData.Clear();
        takers.Clear();
        BadgeKeys.Clear();
        QuietRequests.Clear();
        RenewedRequests.Clear();
        Modules.Clear();
        RedDotManager.IsServed = static _ => true;
        UnlockAnnouncements.HasScreen = static _ => true;
    });

    internal static Dictionary<ClientDataType, Action<string>> ClientData { get; } = [];

    internal static List<string> BadgeKeys { get; } = [];

    internal static HashSet<ModuleName> Modules { get; } = [];

    /// <summary>Polls and reports that no player waits for.</summary>
    internal static HashSet<GameProtocolNumber> QuietRequests { get; } = [];

    /// <summary>What every login asks for anew, so that a broken line leaves nothing to be made good.</summary>
    internal static HashSet<GameProtocolNumber> RenewedRequests { get; } = [];

    /// <summary>Who takes a push: each of them gets it.</summary>
    internal static List<NetworkCallback> TakersOf(GameProtocolNumber push)
    {
        if (takers.TryGetValue(push, out var known)) return known;
        var all = takers[push] = [];
        NetworkSystem.RegisterServerPushMessageCallback(push, data =>
        {
            foreach (var taker in all)
                taker.RaiseWith(data, static (taker, data) => taker(data));
        });
        return all;
    }

    /// <summary>Has every feature register. One that fails is missing; the others are there.</summary>
    public static void Start()
    {
        RedDotManager.IsServed = static key => BadgeKeys.Exists(served => key.StartsWith(served, StringComparison.Ordinal)
            && (key.Length == served.Length || key[served.Length] == '.'));
        UnlockAnnouncements.HasScreen = Modules.Contains;
        WakeModels();
        foreach (var type in typeof(GameFeature).Assembly.GetTypes())
        {
            if (!type.IsSubclassOf(typeof(GameFeature))) continue;
            try
            {
                ((GameFeature)Activator.CreateInstance(type)!).Register();
            }
            catch (Exception exception)
            {
                Debug.LogError($"{type.Name} is missing: {exception}");
            }
        }
    }

    // A model follows the others from its first use on. Those that no push fills would miss the login.
    private static void WakeModels()
    {
        foreach (var type in typeof(UserInfoModel).Assembly.GetTypes())
            if (type is { IsAbstract: true, IsSealed: true, TypeInitializer: not null })
                System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(type.TypeHandle);
    }
}
