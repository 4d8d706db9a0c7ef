namespace GameFramework;

/// <summary>What letters say. The server writes "${id}" for a text that each player reads in their own language.</summary>
public static class MailText
{
    private const string Begin = "${";
    private const string End = "}";

    public static string Resolve(string text)
    {
        if (!text.StartsWith(Begin, StringComparison.Ordinal) || !text.EndsWith(End, StringComparison.Ordinal)) return text;
        _ = int.TryParse(text.AsSpan(Begin.Length..^End.Length), out var id);
        return TextSystem.GetText(id);
    }

    /// <summary>Puts parameters into {0}, {1} and so on. A text that doesn't fit them is shown as it stands.</summary>
    public static string Fill(string text, IReadOnlyList<string> parameters)
    {
        if (parameters.Count == 0) return text;
        try
        {
            return string.Format(text, [.. parameters]);
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
