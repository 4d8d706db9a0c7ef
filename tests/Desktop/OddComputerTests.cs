/*
 * Starts the whole program with environment variables that imitate an unusual computer, then looks
 * at its exit code, its error text and the log in its data folder. ReadLog can be called while the
 * program is still running, which is how the proxy test notices that the game has come up.
 */
namespace Zelk.Desktop.Tests;

/// <summary>What players see whose computer lacks something, or is set up in its own way.</summary>
public sealed class OddComputerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("zelk").FullName;

    [DrawingFact]
    public void Where_OpenGL_is_too_old_the_game_says_so_and_ends()
    {
        // Only there can a driver be told to be older than it is.
        if (!OperatingSystem.IsLinux()) return;
        // Mesa is told to report 3.2, just below the 3.3 the game asks for. The second variable
        // picks Mesa's driver, since others ignore the first.
        var (code, errors) = GameProgram.End(GameProgram.Start(folder, [("MESA_GL_VERSION_OVERRIDE", "3.2"), ("__GLX_VENDOR_LIBRARY_NAME", "mesa")], "--frames", "3"));
        Assert.Equal(1, code);
        Assert.Contains("OpenGL 3.3", errors);
        Assert.Contains("OpenGL 3.3", ReadLog());
    }

    [DrawingFact]
    public void Behind_a_proxy_that_answers_nobody_the_game_is_played_all_the_same()
    {
        const string nobody = "http://127.0.0.1:9";
        // Both spellings are set because names of variables are case-sensitive on some systems,
        // and programs differ in which they read.
        using var process = GameProgram.Start(folder, ((string[])["http_proxy", "https_proxy", "all_proxy", "HTTP_PROXY", "HTTPS_PROXY", "ALL_PROXY"]).Select(static name => (name, nobody)), "--play");
        try
        {
            Assert.True(SpinWait.SpinUntil(() => ReadLog().Contains("Show: HomeUI"), TimeSpan.FromMinutes(2)), ReadLog());
        }
        finally
        {
            // Nothing tells this run to stop after some frames, so it is ended here even if the
            // check fails. Waiting for the exit lets go of the files before Dispose deletes the
            // folder.
            process.Kill();
            process.WaitForExit();
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private string ReadLog()
    {
        var logs = Path.Combine(folder, "Log");
        if (!Directory.Exists(logs)) return "";
        // Slows down the caller that polls, which would otherwise read the files without a pause.
        Thread.Sleep(100);
        return string.Concat(Directory.GetFiles(logs).Select(static file =>
        {
            // The program may still have the log open for writing, so the reader has to allow
            // that, or opening would fail on Windows.
            using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return reader.ReadToEnd();
        }));
    }
}
