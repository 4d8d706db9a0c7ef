using Zelk.Canvases;
using Zelk.Frames;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Physics;
using Zelk.Physics.Plane;
using Zelk.Platform;
using Zelk.Templates;
using Zelk.Tweens;

namespace Zelk;

/// <summary>Runs the game frame by frame. It knows no window: the desktop steps it and draws, tests only step it.</summary>
public static class Engine
{
    private const int MostFixedSteps = 6;

    private static float fixedTime;

    static Engine() => MainThread.Claim();

    /// <summary>Runs one whole frame up to the point where it can be drawn, then clears away what was destroyed.</summary>
    public static void Step(float seconds)
    {
        MainThread.Claim();
        Clock.Advance(seconds);
        PointerEvents.Process();
        FrameCalls.Start();
        RunFixedSteps();
        FrameCalls.Update();
        FrameCalls.Start();
        TweenRunner.Run();
        Wait.Run();
        Routines.Run();
        MainThread.Run();
        FrameCalls.Start();
        FrameCalls.LateUpdate();
        TweenRunner.RunLate();
        Wait.RunEndOfFrame();
        FrameCalls.Start();
        CanvasSystem.Update();
        Graveyard.Bury();
        Scenes.Change();
        // A new scene has started before it is first drawn.
        FrameCalls.Start();
        Preferences.Update();
    }

    /// <summary>Runs whole frames of 1/60 s, as tests do.</summary>
    public static void StepFrames(int count)
    {
        for (var i = 0; i < count; i++)
            Step(Clock.FixedDelta);
    }

    /// <summary>Destroys all objects and brings every static system back to the state of a fresh process.</summary>
    public static void Reset()
    {
        MainThread.Claim();
        Scene.Clear();
        Graveyard.Bury();
        Wait.Clear();
        Routines.Clear();
        MainThread.Clear();
        TweenRunner.Clear();
        CollisionWorld.Clear();
        PlaneWorld.Clear();
        InputState.Reset();
        Clock.Reset();
        fixedTime = 0;
        Statics.Reset();
        Preferences.Save();
    }

    private static void RunFixedSteps()
    {
        if (Clock.TimeScale <= 0) return;
        // A hair of tolerance, or 60 frames a second would now and then run none or two steps.
        fixedTime += Clock.Delta + 1e-5f;
        var steps = Math.Min((int)(fixedTime / Clock.FixedDelta), MostFixedSteps);
        fixedTime = steps == MostFixedSteps ? 0 : Math.Max(0, fixedTime - steps * Clock.FixedDelta - 1e-5f);
        if (steps == 0) CollisionWorld.Report();
        for (var i = 0; i < steps && Clock.TimeScale > 0; i++)
        {
            // What a step makes has started before it is stepped itself or touches anything.
            FrameCalls.Start();
            FrameCalls.FixedUpdate();
            FrameCalls.Start();
            CollisionWorld.Step();
            PlaneWorld.Step();
        }
    }
}
