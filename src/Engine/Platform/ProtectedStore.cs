namespace Zelk.Platform;

/// <summary>Keeps credentials. Systems without a store of their own for them keep them in memory only, until the process ends.</summary>
public static class ProtectedStore
{
    private static readonly Dictionary<string, string> Secrets = [];

    public static string? Get(string name) => Secrets.GetValueOrDefault(name);

    public static void Set(string name, string secret) => Secrets[name] = secret;

    public static void Delete(string name) => Secrets.Remove(name);
}
