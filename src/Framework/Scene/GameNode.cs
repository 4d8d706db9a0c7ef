using Zelk.Sounds;

namespace GameFramework;

/// <summary>The named roots of the scene; each is found or made at its first use, and again after it was destroyed.</summary>
public static partial class GameNode
{
    internal const string MusicManager = "MusicManager";

    private static readonly Dictionary<string, SceneObject> nodes = [];
    private static AudioSource? mBackgroundMusic;

    static GameNode() => Statics.Register(typeof(GameNode), () =>
    {
        nodes.Clear();
        mBackgroundMusic = null;
        BattleDynamicUIContainer = TipsDynamicUIContainer = null!;
    });

    /// <summary>Where pooled objects wait.</summary>
    public static Transform PoolRoot => Get("PoolRoot");

    /// <summary>The parent of a battle's objects.</summary>
    public static Transform BattleField => Get("BattleField");

    /// <summary>The parent of bullets that fly.</summary>
    public static Transform Bullet => Get("Bullet");

    /// <summary>The parent of what monsters leave behind.</summary>
    public static Transform DropItem => Get("DropItem");

    /// <summary>The parent of sounds that have a place.</summary>
    public static Transform SoundNode => Get("SoundNode");

    /// <summary>What plays the music; there is none before sounds are ready.</summary>
    public static AudioSource? BackgroundMusic =>
        mBackgroundMusic.IsAlive() ? mBackgroundMusic : mBackgroundMusic = SceneObject.Find(MusicManager)?.GetComponent<AudioSource>();

    /// <summary>The parent of the lines that show developers where units walk. It stays when scenes change.</summary>
    public static Transform AStartPathDebug
    {
        get
        {
            var node = Get("AStartPathDebug");
            if (node.SceneObject.Scene != Scene.Persistent) node.SceneObject.Persist();
            return node;
        }
    }

    /// <summary>The canvas of health bars, damage numbers, drop names and the joystick.</summary>
    public static RectTransform BattleDynamicUIContainer { get; set; } = null!;

    /// <summary>The canvas of toasts and flying icons, above nearly everything.</summary>
    public static RectTransform TipsDynamicUIContainer { get; set; } = null!;

    private static Transform Get(string name)
    {
        if (nodes.TryGetValue(name, out var node) && node.IsAlive()) return node.Transform;
        return (nodes[name] = SceneObject.Find(name) ?? new SceneObject(name)).Transform;
    }
}
