/*
 * Checks how the announcement call picks a text from news.json in the data folder. The file is
 * written while the server runs, and the server's log lines land in a list that starts empty for
 * each row, as xUnit makes a new instance for every case.
 */
using System.Text.Json;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class NewsTests : StorageTest
{
    private const string English = """ "EN": {"title": "News", "content": "Lanterns"} """;
    private const string Chinese = """ "CNS": {"title": "公告", "content": "灯笼"} """;

    private readonly List<string> log = [];

    private protected override LocalServerOptions Options => base.Options with { DataFolder = folder, Log = log.Add };

    /// <summary>
    /// In the interpolated strings a doubled brace stands for one, so the last row lacks its
    /// closing brace and is broken JSON. That row alone is logged; a missing file or language just
    /// gives null.
    /// </summary>
    [Theory]
    [InlineData($"{{{English}, {Chinese}}}", "CNS", "公告: 灯笼")]
    [InlineData($"{{{English}, {Chinese}}}", "EN", "News: Lanterns")]
    [InlineData($"{{{English}}}", "CNS", "News: Lanterns")]
    [InlineData($"{{{Chinese}}}", "EN", null)]
    [InlineData(null, "EN", null)]
    [InlineData($"{{{English}", "EN", null, true)]
    public async Task News_is_read_in_the_players_language_or_else_in_English(string? written, string language, string? expected, bool isLogged = false)
    {
        var client = Client();
        // The server runs already.
        if (written != null) File.WriteAllText(Path.Combine(folder, "news.json"), written);
        var news = (await client.Post("/kesmirot/login/announcement", new { announcementType = 1, language })).GetProperty("data");
        Assert.Equal(expected, news.ValueKind == JsonValueKind.Null ? null : $"{news.GetProperty("title")}: {news.GetProperty("content")}");
        Assert.Equal(isLogged, log.Exists(static line => line.Contains("news.json")));
    }
}
