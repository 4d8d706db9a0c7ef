using Zelk.Frames;

namespace Zelk.Platform;

/// <summary>Keeps credentials: in the system's own vault, or in memory until the process ends where there is none.</summary>
public static class ProtectedStore
{
    private static readonly Dictionary<string, string?> Known = [];

    static ProtectedStore() => Statics.Register(typeof(ProtectedStore), Known.Clear);

    /// <summary>Set by the window, if the system has one.</summary>
    public static ISecretVault? Vault { get; set; }

    public static string? Get(string name)
    {
        if (!Known.TryGetValue(name, out var secret)) Known[name] = secret = Vault?.Get(name);
        return secret;
    }

    public static void Set(string name, string secret)
    {
        Known[name] = secret;
        Vault?.Set(name, secret);
    }

    public static void Delete(string name)
    {
        Known[name] = null;
        Vault?.Delete(name);
    }
}
