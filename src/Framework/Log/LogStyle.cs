/*
 * Wraps a console message in tags for size, colour, bold and italic. PrintLog calls Open before
 * the message and Close after it.
 */
namespace GameFramework;

/// <summary>Mark-up for the console lines of a logger.</summary>
public sealed class LogStyle(string color, int size, bool bold, bool italic)
{
    /// <summary>
    /// Expects the digits without the hash: "ff0000" becomes "#ff0000".
    /// </summary>
    public readonly string color = "#" + color;
    public readonly int size = size;
    public readonly bool bold = bold;
    public readonly bool italic = italic;

    internal void Open(System.Text.StringBuilder line)
    {
        // Zero or less writes no size tag; Close must test the same, or the tags won't pair up.
        if (size > 0) line.Append("<size=").Append(size).Append('>');
        line.Append("<color=").Append(color).Append('>');
        if (bold) line.Append("<b>");
        if (italic) line.Append("<i>");
    }

    internal void Close(System.Text.StringBuilder line)
    {
        // Ends the tags in the reverse order of Open, so that they nest.
        if (italic) line.Append("</i>");
        if (bold) line.Append("</b>");
        line.Append("</color>");
        if (size > 0) line.Append("</size>");
    }
}
