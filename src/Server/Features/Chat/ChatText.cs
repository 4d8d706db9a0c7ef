using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Zelk.Tables;

namespace Zelk.Server.Features.Chat;

/// <summary>What may be said in the chat. A client checks it as well, but another one may not.</summary>
internal static partial class ChatText
{
    /// <returns>The text without what can't be seen, cut to the longest message; empty when nothing is left.</returns>
    public static string Clean(string text)
    {
        var cleaned = new StringBuilder();
        // The last emoji may stand behind the last letter.
        var room = GameConfig.GetChatMessageLengthLimit() + 1;
        for (var at = 0; at < text.Length && room > 0; room--)
        {
            var length = Emoji().Match(text, at) is { Success: true } emoji && emoji.Index == at ? emoji.Length : Rune.GetRuneAt(text, at).Utf16SequenceLength;
            var sign = text.AsSpan(at, length);
            if (length > 2 || IsVisible(Rune.GetRuneAt(text, at)))
                cleaned.Append(sign);
            at += length;
        }
        return cleaned.ToString().Trim();
    }

    private static bool IsVisible(Rune character) => Rune.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);

    [GeneratedRegex(@"\G<sprite=\d{1,4}>")]
    private static partial Regex Emoji();
}
