using Zelk.Desktop.Playing;
using Zelk.Frames;
using Zelk.Platform;

namespace Zelk.Client.Tests;

/// <summary>A player with one finger plays the whole game, from the first login on, against a server of its own.</summary>
public abstract class CampaignTest : PlayTest
{
    private const float Frame = 1 / 30f;
    private const float MostSeconds = 900;

    private readonly ScriptedPlayer player = new();

    protected override bool IsGuided => true;

    /// <summary>Plays on until something holds, or fails after a quarter of an hour of the game's time.</summary>
    protected void PlayUntil(string what, Func<bool> holds)
    {
        for (var start = Clock.UnscaledTime; !holds(); )
        {
            if (Clock.UnscaledTime - start > MostSeconds)
                Assert.Fail($"Played in vain for {what}. {ScriptedPlayer.Describe()}\n{string.Join('\n', Log.TakeLast(30))}");
            InputState.BeginFrame();
            player.Play();
            Pace.Step(Frame, IsAnswerComing);
        }
    }

    /// <summary>Starts game and server again, as after a crash.</summary>
    protected void Crash()
    {
        StopServer();
        StartServerAgain();
        Start();
    }
}
