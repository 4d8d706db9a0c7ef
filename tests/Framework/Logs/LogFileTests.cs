/*
 * Checks the text of log lines as the console sink receives them, and when lines reach the log
 * file in the test's temporary data folder.
 */
using GameFramework;
using Zelk.Platform;

namespace Zelk.Framework.Tests.Logs;

public sealed class LogFileTests : GameTest
{
    [Fact]
    public void A_line_whose_placeholders_find_no_value_is_logged_all_the_same()
    {
        var lines = new List<string>();
        var sink = Debug.ConsoleSink;
        // Keeps the line from the first bar on, so whatever the logger puts before it doesn't
        // matter to the comparison.
        Debug.ConsoleSink = (_, line) => lines.Add(line[line.IndexOf('│')..]);
        Debug.LogErrorFormat("{0} of {1}", 3);
        Debug.LogW("low", "Battery", new LogStyle("ff0000", 0, true, false));
        Debug.ConsoleSink = sink;
        Assert.Equal(["│Debug.LogErrorFormat│{0} of {1} (3)", "│Battery│<color=#ff0000><b>low</b></color>"], lines);
    }

    [Fact]
    public void What_failed_stands_in_the_file_at_once_and_all_else_at_the_end()
    {
        Debug.SetLogOutputEnable(true);
        var file = Assert.Single(Directory.GetFiles(Path.Combine(DataFolder.Path, "Log")));
        try
        {
            Debug.LogException(new InvalidOperationException("A timer failed."));
            // Read while logging is still on: an exception must not wait for the file to be
            // closed, whereas the plain line below is looked for only after that.
            Assert.Contains("A timer failed.", Read());
            Debug.Log("The last words");
        }
        finally
        {
            Debug.SetLogOutputEnable(false);
        }
        Assert.Contains("The last words", Read());
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        string Read()
        {
            // The logger still has the file open for writing, and on Windows opening it fails
            // unless that is shared.
            using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return reader.ReadToEnd();
        }
    }
}
