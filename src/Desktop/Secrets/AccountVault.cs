using System.Runtime.Versioning;
using System.Security.Cryptography;
using System.Text;
using Zelk.Platform;

namespace Zelk.Desktop.Secrets;

/// <summary>Secrets among the preferences, encrypted by Windows so that only the player's own account can read them.</summary>
[SupportedOSPlatform("windows")]
internal sealed class AccountVault : ISecretVault
{
    public string? Get(string name)
    {
        if (Preferences.GetText(KeyOf(name)) is not { } kept) return null;
        try
        {
            return Encoding.UTF8.GetString(ProtectedData.Unprotect(Convert.FromBase64String(kept), null, DataProtectionScope.CurrentUser));
        }
        catch (Exception exception) when (exception is CryptographicException or FormatException)
        {
            // The file came here from another account.
            return null;
        }
    }

    public void Set(string name, string secret) =>
        Preferences.Set(KeyOf(name), Convert.ToBase64String(ProtectedData.Protect(Encoding.UTF8.GetBytes(secret), null, DataProtectionScope.CurrentUser)));

    public void Delete(string name) => Preferences.Delete(KeyOf(name));

    private static string KeyOf(string name) => "Protected." + name;
}
