/*
 * Checks chat messages and names against line breaks, recent repeats and advertising rules, and
 * covers blocked words. Init sets the word list, reloads the sent-message history from disk and
 * starts the download of the rules, which arrive later through a callback. The checks only read
 * this shared state; a caller has to report a sent message through RecordChatMessage, or its
 * repeat goes unnoticed. History is kept both in a dictionary, which the checks use, and in a file
 * that carries it over a restart.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Keeps bad words, repeats and advertisements out of what players write.</summary>
public static partial class TextValidateUtil
{
    private const long RepeatMessageTimeRange = 1_800_000;
    private const string HistoryFile = "chatHistory.dat";

    private static readonly Debug logger = new("聊天过滤");
    private static readonly Dictionary<string, long> chatLimitInfoDict = [];
    private static BlockedWords blockedWords = new([]);
    private static ValidateRule? filterRule;

    static TextValidateUtil() => Statics.Register(typeof(TextValidateUtil), () =>
    {
        chatLimitInfoDict.Clear();
        (blockedWords, filterRule) = (new([]), null);
    });

    // The server's clock is not set before the first login.
    private static long Now => TimerSystem.TimestampMillisecond is > 0 and var now ? now : DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <param name="filterRuleURL">Where the rules for advertisements lie; none does without them.</param>
    /// <param name="blockWordList">Words that are covered.</param>
    public static void Init(string? filterRuleURL, IEnumerable<string> blockWordList)
    {
        blockedWords = new(blockWordList);
        GuardHistory(ReadHistory);
        if (!string.IsNullOrEmpty(filterRuleURL)) DownloadMessageFilterRule(filterRuleURL);
    }

    /// <returns>The text with its bad words covered, and whether there were any.</returns>
    public static (string Text, bool HasChanged) FilterBlockWords(string str)
    {
        var cut = blockedWords.Cut(str);
        // The flag rests on Cut handing back the same string instance when it covers nothing; an
        // equal copy would count as a change.
        return (cut, !ReferenceEquals(cut, str));
    }

    /// <summary>
    /// Stops at the first check that fails, so a repeat is logged without the advertising rules
    /// being run.
    /// </summary>
    public static bool IsValidChatMessage(string msg) => !IsNewLineMessage(msg) && !IsRepeatMessage(msg) && !IsAdMessage(msg);

    public static bool IsValidName(string name) => !IsNewLineMessage(name) && !IsAdMessage(name);

    public static bool IsNewLineMessage(string msg) => NewLines().IsMatch(msg);

    /// <summary>The same Chinese words were sent within the last half hour.</summary>
    public static bool IsRepeatMessage(string msg)
    {
        // Other languages leave no words to compare.
        if (KeyOf(msg) is not { Length: > 0 } key || !chatLimitInfoDict.TryGetValue(key, out var time) || !IsRecent(time)) return false;
        logger.I("发送失败（重复）：" + msg);
        return true;
    }

    public static bool IsAdMessage(string msg)
    {
        // Until rules have been downloaded and parsed, no message counts as an advertisement.
        if (filterRule == null) return false;
        var spoken = ChineseReadings.Of(msg);
        // Single rules go first, and combinations are tried only if none of them hits. Both
        // queries are lazy and end at the first hit, which is also what the log shows.
        var found = filterRule.singleRule.Select(Match).FirstOrDefault(static word => word != null)
            ?? filterRule.combineRule.Select(MatchAll).FirstOrDefault(static words => words != null);
        if (found != null) logger.I($"\"{msg}\", 发送失败：包含广告词：{found}");
        return found != null;

        string? Match(SingleRule rule) => rule.Match(rule.matchPinYin ? spoken : msg);

        string? MatchAll(CombineRule combination)
        {
            // Each rule adds at most one word, so a minMatchCount of 2 needs hits from two
            // different rules, not two words of one.
            var words = combination.rules.Select(Match).OfType<string>().ToArray();
            return words.Length >= combination.minMatchCount ? string.Join('，', words) : null;
        }
    }

    /// <summary>Remembers a message that was sent.</summary>
    public static void RecordChatMessage(string msg)
    {
        var (key, now) = (KeyOf(msg), Now);
        // Memory is updated before the file, so repeats are still caught in this session if the
        // write fails.
        chatLimitInfoDict[key] = now;
        GuardHistory(() => File.AppendAllText(DataFolder.File(HistoryFile), $"{key},{now}\n"));
    }

    public static string ClampLength(string text, int maxLength) => text.Length > maxLength ? text[..maxLength] : text;

    public static void DownloadMessageFilterRule(string filterRuleURL) => WebRequestUtil.Get(filterRuleURL, null, static response =>
    {
        if (!response.succeed)
        {
            logger.E("下载文本过滤规则失败：错误：" + response.text);
            return;
        }
        logger.I("下载文本过滤规则成功；消息内容：" + response.text);
        try
        {
            // Text that isn't valid JSON throws before the assignment, which leaves the earlier
            // rules in force.
            filterRule = JsonSerializer.Deserialize<ValidateRule>(response.text, LoginService.Json);
        }
        catch (JsonException exception)
        {
            logger.E("下载文本过滤规则失败：错误：" + exception.Message);
        }
    });

    // Chatting goes on without it; it only stops repeats after a restart.
    private static void GuardHistory(Action use)
    {
        try
        {
            use();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            logger.W("The chat history can't be kept: " + exception.Message);
        }
    }

    /// <summary>
    /// Loads the recent entries and then rewrites the file with just those, which drops expired,
    /// malformed and doubled lines that appending has piled up. For a key that occurs twice the
    /// later line wins. The rewrite has to follow the loop, because ReadLines holds the file open
    /// while it is being read.
    /// </summary>
    private static void ReadHistory()
    {
        chatLimitInfoDict.Clear();
        var file = DataFolder.File(HistoryFile);
        if (!File.Exists(file)) return;
        foreach (var line in File.ReadLines(file))
            if (line.Split(',') is [var key, var text, ..] && long.TryParse(text, CultureInfo.InvariantCulture, out var time) && IsRecent(time))
                chatLimitInfoDict[key] = time;
        File.WriteAllLines(file, chatLimitInfoDict.Select(static entry => $"{entry.Key},{entry.Value}"));
    }

    /// <summary>
    /// The absolute difference also bounds times ahead of Now, which can occur as Now changes
    /// between the server's and the device's clock. A message exactly 30 minutes old is no longer
    /// recent.
    /// </summary>
    private static bool IsRecent(long time) => Math.Abs(Now - time) < RepeatMessageTimeRange;

    /// <summary>
    /// Drops everything but the Chinese characters, so "你好!" and "你 好 1" share the key "你好". A key
    /// therefore never holds a comma or line break, which the history file's format relies on.
    /// </summary>
    private static string KeyOf(string msg) => NotChinese().Replace(msg, "");

    [GeneratedRegex("[^一-龥]")]
    private static partial Regex NotChinese();

    [GeneratedRegex(@"[\f\n\r\t\v\x85]")]
    private static partial Regex NewLines();
}
