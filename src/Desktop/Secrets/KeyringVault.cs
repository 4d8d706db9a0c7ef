using System.ComponentModel;
using System.Diagnostics;
using Zelk.Platform;

namespace Zelk.Desktop.Secrets;

/// <summary>The keyring of a Linux desktop, through the tool that comes with it. Secrets never stand on a command line.</summary>
internal sealed class KeyringVault : ISecretVault
{
    private const string Tool = "secret-tool";

    // A locked keyring asks the player for its password. The game does not wait for that.
    private const int PatienceMilliseconds = 3000;

    public string? Get(string name) => Run("lookup", name, "") is { Length: > 0 } secret ? secret : null;

    public void Set(string name, string secret) => Run("store", name, secret, "--label=Zelk");

    public void Delete(string name) => Run("clear", name, "");

    // Games in other data folders have other passwords.
    private static string? Run(string verb, string name, string input, params string[] options)
    {
        var start = new ProcessStartInfo(Tool, [verb, .. options, "application", "zelk", "folder", DataFolder.Path, "name", name])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        };
        try
        {
            using var process = Process.Start(start)!;
            process.StandardInput.Write(input);
            process.StandardInput.Close();
            var output = process.StandardOutput.ReadToEndAsync();
            if (process.WaitForExit(PatienceMilliseconds)) return process.ExitCode == 0 ? output.Result : null;
            process.Kill();
        }
        catch (Exception exception) when (exception is Win32Exception or IOException)
        {
            // Without the tool, or without a keyring behind it, secrets last as long as the process.
        }
        return null;
    }
}
