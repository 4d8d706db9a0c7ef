/*
 * Checks the command line options meant for developers, in two ways. Tests of the whole program
 * start it as a process of its own through Run, then judge the exit code, the error text and the
 * picture it leaves in a temporary folder. The test of simulated fingers stays in this process: it
 * reads the options with LookOptions and plays them frame by frame against a small canvas. The
 * folder is made anew for each test and deleted by Dispose.
 */
using System.Buffers.Binary;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Desktop.Looking;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Desktop.Tests;

/// <summary>Runs the program as a developer does.</summary>
public sealed class LookingTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("zelk").FullName;

    [DrawingFact]
    public void A_template_is_shown_in_a_picture_of_the_wanted_size()
    {
        // The subfolder is not made here, so the program has to create it before it can write the
        // picture.
        var file = Path.Combine(folder, "pictures", "gallery.png");
        Assert.Equal((0, ""), Run("--open", "Gallery", "--size", "333x500", "--frames", "3", "--shot", file));
        var picture = File.ReadAllBytes(file);
        // A PNG starts with 8 bytes of signature and 8 of chunk header, so the width is at byte 16
        // and the height at byte 20, both big-endian.
        Assert.Equal((333, 500), (BinaryPrimitives.ReadInt32BigEndian(picture.AsSpan(16)), BinaryPrimitives.ReadInt32BigEndian(picture.AsSpan(20))));
    }

    [DrawingFact]
    public void A_wish_that_cannot_be_met_is_answered_with_a_message()
    {
        foreach (var (wish, answer) in new[]
        {
            ("--open Nothing", "scene Nothing"), ("--open Gallery --press nothing@2 --frames 5", "nothing"), ("--size wide", "wide"), ("--jump 3", "--jump"), ("--open", "--open"),
        })
        {
            var (code, errors) = Run(wish.Split(' '));
            Assert.Equal(2, code);
            Assert.Contains(answer, errors);
            // Lines of a .NET stack trace begin this way, so a crash that happens to contain the
            // wanted word does not pass.
            Assert.DoesNotContain("   at ", errors);
        }
    }

    /// <summary>
    /// The point 540,1200 is the middle of the 1080 by 2400 screen, where the button stands, while
    /// 500,100 misses it. The drag runs from 600 to 900, so its steps must add up to 300.
    /// </summary>
    [Theory]
    [InlineData("--press", "start@3", 1, 0)]
    [InlineData("--press", "540,1200@3+1", 1, 0)]
    [InlineData("--press", "500,100@3", 0, 0)]
    [InlineData("--drag", "start:540,600:540,900@3", 0, 300)]
    public void A_finger_goes_where_the_command_line_says(string option, string value, int clicks, float way)
    {
        Engine.Reset();
        Display.PixelSize = new(1080, 2400);
        var canvas = SceneObject.CreateRect("canvas").AddComponent<Canvas>();
        var start = SceneObject.CreateRect("start");
        start.Transform.SetParent(canvas.Transform);
        start.AddComponent<Image>();
        var (clicked, dragged) = (0, 0f);
        start.AddComponent<Button>().OnClick.AddListener(() => clicked++);
        // Only the drag row gets a DragArea, so the rows that press meet a plain button.
        if (way != 0) start.AddComponent<DragArea>().OnDragged.AddListener(pointer => dragged += pointer.Delta.Y);
        var options = LookOptions.Read([option, value]);
        for (var frame = 1; frame < 30; frame++)
        {
            // The order matters: BeginFrame opens the frame's input, Play adds what the option
            // asks for in this frame, and only then does the engine step and see it.
            InputState.BeginFrame();
            options.Play(frame);
            Engine.StepFrames(1);
        }
        Assert.Equal(clicks, clicked);
        Assert.Equal(way, dragged, 1f);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private (int Code, string Errors) Run(params string[] arguments) => GameProgram.End(GameProgram.Start(folder, [], arguments));
}
