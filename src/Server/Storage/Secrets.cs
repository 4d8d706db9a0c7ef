using System.Security.Cryptography;
using System.Text;

namespace Zelk.Server.Storage;

/// <summary>Derives passwords, tokens and receipts from one key that is made at the first run, so that none is stored.</summary>
internal sealed class Secrets
{
    private const int Letters = 16;

    // Read aloud or typed, none of these is taken for another.
    private const string Alphabet = "abcdefghjkmnpqrstuvwxyz23456789";

    private readonly byte[] key;

    public Secrets(Database database)
    {
        database.Execute(
            "INSERT OR IGNORE INTO secrets VALUES ('key', $key)", ("$key", RandomNumberGenerator.GetBytes(HMACSHA256.HashSizeInBytes)));
        key = database.Read<byte[]>("SELECT value FROM secrets WHERE name = 'key'")!;
    }

    /// <param name="purpose">Keeps secrets for the same owner apart.</param>
    public string Of(string purpose, object owner)
    {
        var hash = HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"{purpose}:{owner}"));
        return string.Create(Letters, hash, static (text, hash) =>
        {
            for (var i = 0; i < text.Length; i++)
                text[i] = Alphabet[hash[i] % Alphabet.Length];
        });
    }

    /// <summary>Takes as long for a wrong secret as for the right one.</summary>
    public bool Matches(string purpose, object owner, string? given) => AreEqual(Of(purpose, owner), given);

    public static bool AreEqual(string expected, string? given) => given != null
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(given));
}
