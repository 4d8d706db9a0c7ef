using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// A feature of the game names here what belongs to it: pushes, screens, ways in, badges. A class that derives from this is found by
/// itself; no list of features has to be kept.
/// </summary>
public abstract class GameFeature
{
    /// <summary>Once, when the game starts.</summary>
    public abstract void Register();

    /// <summary>Takes a push of the server. One that says that something failed brings no state.</summary>
    /// <param name="take">Takes it.</param>
    /// <param name="isAwaited">Without it there is no lobby: each sign-in waits for it.</param>
    protected static void OnPush<T>(Action<T> take, bool isAwaited = false) where T : class, IMessage, new()
    {
        var number = ProtocolRegistry.NumberOf(new T());
        var hasArrived = isAwaited ? Awaits(number.ToString()) : null;
        GameFeatures.TakersOf(number).Add(data =>
        {
            if (!data.isSucceed) return;
            if (hasArrived == null) take(data.Message<T>());
            else LoginModel.Take(() =>
            {
                take(data.Message<T>());
                hasArrived();
            });
        });
    }

    /// <summary>Has each sign-in wait for something else than one push.</summary>
    /// <param name="name">For the log.</param>
    /// <returns>To be called when it is there.</returns>
    protected static Action Awaits(string name) => FirstAnswers.Add(name);

    /// <summary>Takes over one of the texts that the server keeps for the client.</summary>
    protected static void OnClientData(ClientDataType type, Action<string> load) => GameFeatures.ClientData.Add(type, load);

    /// <summary>Shows the lobby's button for it.</summary>
    /// <param name="way">The button.</param>
    /// <param name="open">What a tap does.</param>
    /// <param name="isOffered">For what comes and goes, as an offer that can be bought once.</param>
    protected static void Way(LobbyWay way, Action open, Func<bool>? isOffered = null) => LobbyWays.Add(way, open, isOffered);

    /// <summary>Brings a button of the feature's own into the lobby, and its badge with it.</summary>
    /// <inheritdoc cref="LobbyDoor"/>
    protected static void Door(string row, string template, string badge, Action open, ModuleName module = ModuleName.None)
    {
        LobbyWays.Doors.Add(new(row, template, badge, open, module));
        Badges(badge);
    }

    /// <summary>The features of the unlock table that have a screen now: only these are announced when they open.</summary>
    protected static void Serves(params ModuleName[] modules) => GameFeatures.Modules.UnionWith(modules);

    /// <summary>The badges that lead to something now, each with all below it. Others stay dark.</summary>
    protected static void Badges(params ReadOnlySpan<string> keys) => GameFeatures.BadgeKeys.AddRange(keys);

    /// <summary>What "go there" opens for a feature.</summary>
    protected static void Jump(ModuleName module, Action open) => GotoTargetFunction.Add(module, open);

    /// <summary>Where a task's condition can be met.</summary>
    /// <param name="condition">The condition.</param>
    /// <param name="open">Gets the condition's number.</param>
    /// <param name="gate">The feature that must be open for it.</param>
    protected static void Jump(ConditionType condition, Action<int> open, ModuleName gate = ModuleName.None) => GotoTargetFunction.Add(condition, gate, open);

    /// <summary>Places a panel that <see cref="PanelOrders"/> doesn't know.</summary>
    protected static void Panel<T>(int order) where T : BaseUI => UISystem.SpecifyUISortingOrder<T>(order);

    /// <summary>A request that no player waits for: it raises no veil.</summary>
    /// <param name="request">Its number.</param>
    /// <param name="isPoll">It comes so often that it and its reply would fill the log.</param>
    protected static void Quiet(GameProtocolNumber request, bool isPoll = false)
    {
        GameFeatures.QuietRequests.Add(request);
        if (!isPoll) return;
        NetworkSystem.AddLogIgnoreCMD(request);
        NetworkSystem.AddLogIgnoreCMD(request + 1);
    }

    /// <summary>Questions that every login, or the next round, asks anew: after a broken line nobody waits for their old answers.</summary>
    protected static void Renewed(params GameProtocolNumber[] requests) => GameFeatures.RenewedRequests.UnionWith(requests);
}
