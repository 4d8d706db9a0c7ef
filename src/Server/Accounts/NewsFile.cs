using System.Text.Json;
using Zelk.Platform;

namespace Zelk.Server.Accounts;

/// <summary>
/// What whoever runs the server has to say to all players, in their languages. It is read each time, so that what is written there is
/// shown from the next sign-in on.
/// </summary>
/// <param name="folder">Where the file lies; without one there is no news.</param>
/// <param name="log">Told when it can't be read.</param>
internal sealed class NewsFile(string? folder, Action<string> log)
{
    private const string Name = "news.json";
    private const string CommonLanguage = "EN";

    private readonly string? file = folder == null ? null : Path.Combine(folder, Name);

    /// <returns>English for who reads a language that is missing; null when there is nothing to say.</returns>
    public News? Read(string? language)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            var news = JsonSerializer.Deserialize<Dictionary<string, News?>>(HeldFile.Patiently(() => File.ReadAllText(file)), JsonCalls.Format);
            return news?.GetValueOrDefault(language ?? CommonLanguage) ?? news?.GetValueOrDefault(CommonLanguage);
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            log($"There is no news, for {file} can't be read: {exception.Message}");
            return null;
        }
    }
}
