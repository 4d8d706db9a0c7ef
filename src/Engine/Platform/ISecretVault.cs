namespace Zelk.Platform;

/// <summary>The place where the player's system itself keeps secrets, out of reach of other users and of whoever copies the disk.</summary>
public interface ISecretVault
{
    /// <returns>Null when there is none of that name, or the player keeps the place locked.</returns>
    string? Get(string name);

    void Set(string name, string secret);

    void Delete(string name);
}
