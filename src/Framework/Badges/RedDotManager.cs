using Zelk.Platform;

namespace GameFramework;

/// <summary>The badges on the buttons. Models light the leaves; every button above them shows that something waits behind it.</summary>
public static class RedDotManager
{
    // New equipment lights the tab that also counts what can be strengthened below it.
    private const string NewEquip = RedDotDefine.Equip + ".New";

    private static readonly Dictionary<string, RedDotNode> nodes = [];
    private static readonly Dictionary<string, bool> mCountDownKeys = [];
    private static readonly RedDotNode root = new("Root", null);

    static RedDotManager() => Statics.Register(typeof(RedDotManager), Clear, isOfAccount: true);

    /// <summary>Asks every model to say its badges again.</summary>
    public static event Action? Event_Refresh;

    /// <summary>Whether anything in this game shows what lies behind a key. What nothing shows is never lit.</summary>
    public static Func<string, bool> IsServed { get; set; } = static _ => true;

    /// <summary>A leaf has changed; gives its whole key.</summary>
    public static event Action<string>? RedDotRefreshEvent;

    /// <summary>Shows the state of a key on a button from now on. A key has one badge: the newest button has it.</summary>
    public static void Register(string key, SceneObject? parentGo, bool isCountDown)
    {
        if (FindOrAdd(key) is not { } node) return;
        if (parentGo.IsAlive()) node.RegisterHandle(parentGo);
        if (isCountDown) mCountDownKeys.TryAdd(key, false);
    }

    /// <summary>The button that shows a key goes its own way from now on.</summary>
    public static void UnRegister(string key) => nodes.GetValueOrDefault(key)?.UnRegisterHandle();

    /// <returns>The key of something below a prefix.</returns>
    public static string PackKey(string prefixKey, params ReadOnlySpan<string> parts) => $"{prefixKey}.{string.Join('.', parts)}";

    /// <summary>Lights a leaf or puts it out.</summary>
    public static void SetValid(string key, bool isValid, bool isCountDown)
    {
        if (FindOrAdd(key == RedDotDefine.Equip ? NewEquip : key) is not { } node) return;
        if (!node.IsLeaf)
        {
            Debug.LogError("SetValid Error: 只能设置叶子节点的状态！key = " + key);
            return;
        }
        if (node.SetValid(isValid && IsServed(key))) RedDotRefreshEvent.Raise(key);
        if (isCountDown) mCountDownKeys[key] = isValid;
    }

    /// <returns>Whether the key, or anything below it, is lit.</returns>
    public static bool IsValid(string key) => nodes.GetValueOrDefault(key)?.IsValid() ?? false;

    /// <returns>What was last said of a key that follows the clock.</returns>
    public static bool IsValidOfTime(string key) => mCountDownKeys.GetValueOrDefault(key);

    public static bool IsNodeExist(string key) => nodes.ContainsKey(key);

    /// <summary>Remembers a badge of this account over restarts, until the player has looked.</summary>
    public static void SaveRedDotValid(string key, bool valid) => Preferences.Set(LocalSaveSystem.GetAccountKey(key), valid ? 1 : 0);

    public static bool GetRedDotValid(string key) => Preferences.GetInt(LocalSaveSystem.GetAccountKey(key)) == 1;

    public static void RemoveRedDotValid(string key) => Preferences.Delete(LocalSaveSystem.GetAccountKey(key));

    /// <summary>Remembers over restarts how far the player has come with something that is new to them only once.</summary>
    public static void SetRedDotState(string key, int state) => Preferences.Set(key, state);

    /// <returns>Whether the player has never met it: nothing is remembered of the key.</returns>
    public static bool GetRedDotState(string key) => !Preferences.Has(key);

    /// <summary>Has every model say its badges again, after a login or a new level.</summary>
    public static void InitRedDotData() => Event_Refresh.Raise();

    /// <summary>Lights what came in and was not looked at yet, perhaps before the game was last closed.</summary>
    public static void Restore(string key)
    {
        if (GetRedDotValid(key)) SetValid(key, true, false);
    }

    private static RedDotNode? FindOrAdd(string key)
    {
        if (key.Length > 0) return NodeOf(key);
        Debug.LogError("ParseKey Error: Key不能为空!");
        return null;
    }

    // Every place above the key is known from then on as well.
    private static RedDotNode NodeOf(string key)
    {
        if (nodes.TryGetValue(key, out var known)) return known;
        var end = key.LastIndexOf('.');
        return nodes[key] = (end < 0 ? root : NodeOf(key[..end])).AddChild(key[(end + 1)..]);
    }

    private static void Clear()
    {
        root.PutOutAll();
        mCountDownKeys.Clear();
    }
}
