using GameFramework;
using Zelk.Frames;

namespace Zelk.Client.Tests;

/// <summary>Runs a game without a picture as fast as its server answers.</summary>
public static class Pace
{
    // An answer ends the rest at once.
    private static readonly TimeSpan longestRest = TimeSpan.FromMilliseconds(2);

    /// <summary>Whether the server is about to say something.</summary>
    /// <param name="isSilent">What the game server still has to say never comes.</param>
    /// <param name="lostCalls">How many calls of web services never get an answer.</param>
    public static bool IsAnswerComing(bool isSilent = false, int lostCalls = 0) =>
        NetworkSystem.IsChanging || WebRequestUtil.Waiting > lostCalls || (!isSilent && (NetworkSystem.IsWaiting || IsSigningIn));

    /// <summary>Runs a frame. The game's time nearly stands still while an answer is on its way, or it would lose patience on a busy machine.</summary>
    /// <param name="seconds">Of a frame while nobody waits.</param>
    /// <param name="isAnswerComing">Whether the server is about to say something.</param>
    public static void Step(float seconds, bool isAnswerComing)
    {
        if (!isAnswerComing)
        {
            Engine.Step(seconds);
            return;
        }
        MainThread.WaitForWork(longestRest);
        // A sign-in that has asked nothing just now may also be waiting for its next try.
        Engine.Step(seconds / (NetworkSystem.IsWaiting || WebRequestUtil.Waiting > 0 ? 100 : 10));
    }

    // The server says by itself who plays.
    private static bool IsSigningIn => NetworkSystem.IsOpen && FirstAnswers.Missing.Count > 0;
}
