/*
 * Checks that preferences come back after a restart, after damage to the stored file and while
 * another reader holds the files, and that only whole web addresses are opened. The first two
 * tests point DataFolder.Path, a static setting, at a temporary folder of their own. A detour
 * through another folder stands in for a restart, because it makes Preferences drop its values and
 * read them from disk again. Dispose returns to the earlier folder before it deletes the temporary
 * one.
 */
using System.Runtime.ExceptionServices;
using Zelk.Frames;
using Zelk.Platform;

namespace Zelk.Tests;

public class PreferencesTests : EngineTest, IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test, so the path is noted here before a test body can
    /// change it.
    /// </summary>
    private readonly string before = DataFolder.Path;
    private readonly string folder = Directory.CreateTempSubdirectory("zelk").FullName;

    [Fact]
    public void Values_outlive_the_process_and_damage_to_their_file()
    {
        var file = Path.Combine(folder, "preferences.json");
        DataFolder.Path = folder;
        Preferences.Set("volume", 0.25f);
        Preferences.Set("server", 3);
        Preferences.Set("name", "勇者");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Restart();
        Assert.Equal((0.25f, 3, "勇者"), (Preferences.GetFloat("volume"), Preferences.GetInt("server"), Preferences.GetText("name")));
        Assert.False(Preferences.Has("gone"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        // Earlier versions kept one file only.
        File.Delete(Path.Combine(folder, "preferences.copy.json"));
        Restart();
        Assert.True(Preferences.Has("name") && File.Exists(Path.Combine(folder, "preferences.copy.json")));

        var complaints = 0;
        var sink = EngineLog.ErrorSink;
        EngineLog.ErrorSink = (_, _) => complaints++;
        // A single changed letter is damage, too: it would sign in somebody else.
        foreach (var damaged in (string[])["", "{ \"volume\": ", File.ReadAllText(file).Replace("\"3\"", "\"4\"")])
        {
            File.WriteAllText(file, damaged);
            Restart();
            Assert.Equal(3, Preferences.GetInt("server"));
        }
        Assert.Equal(3, complaints);

        // With both files broken nothing is left to restore: the fallback 7 has to come back, the
        // broken text is kept beside the file, and new values can be stored again.
        foreach (var one in (string[])[file, Path.Combine(folder, "preferences.copy.json")])
            File.WriteAllText(one, "{ \"volume\": ");
        Restart();
        Assert.Equal(7, Preferences.GetInt("server", 7));
        EngineLog.ErrorSink = sink;
        Assert.Equal("{ \"volume\": ", File.ReadAllText(file + ".damaged"));
        Preferences.Set("server", 4);
        Restart();
        Assert.Equal(4, Preferences.GetInt("server"));
    }

    [Fact]
    public void Whoever_reads_a_file_for_a_moment_keeps_no_value_from_the_game()
    {
        DataFolder.Path = folder;
        Preferences.Set("name", "勇者");
        // Leaving the folder drops the values from memory, so the later read has to open the files
        // that are held by then.
        GoTo(folder + "/other");
        File.WriteAllText(Path.Combine(folder, "probe.new"), "");
        var held = Directory.GetFiles(folder).ToDictionary(static file => file, static file => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None));
        // This event is raised before any catch block runs. A held file is thus released between
        // the failed attempt and the next one, and only a caller that tries again gets through.
        AppDomain.CurrentDomain.FirstChanceException += LetGo;
        try
        {
            GoTo(folder);
            Assert.Equal("勇者", Preferences.GetText("name"));
            DataFolder.Probe();
            // The preferences and their copy make two, so probe.new must be gone although it was
            // held as well.
            Assert.Equal(2, Directory.GetFiles(folder).Length);
        }
        finally
        {
            AppDomain.CurrentDomain.FirstChanceException -= LetGo;
        }

        void LetGo(object? sender, FirstChanceExceptionEventArgs fault)
        {
            // The message quotes the path it failed on, so only that file is let go; the others
            // stay held until they cause a fault themselves.
            foreach (var (file, stream) in held)
                if (fault.Exception.Message.Contains($"'{file}'")) stream.Dispose();
        }
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("javascript:alert(1)")]
    [InlineData("example.org")]
    [InlineData("--help")]
    [InlineData(null)]
    public void Only_whole_web_addresses_reach_the_browser(string? address) => Assert.False(Application.OpenAddress(address));

    void IDisposable.Dispose()
    {
        GoTo(before);
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    // Another folder lets go of the values, as the end of the process does.
    private void Restart()
    {
        GoTo(folder + "/other");
        GoTo(folder);
    }

    private static void GoTo(string folder)
    {
        DataFolder.Path = folder;
        // The answer is discarded. The read makes Preferences meet the new path now and not at the
        // test's next call.
        Preferences.Has("any");
    }
}
