/*
 * Checks three widgets that turn input into something shown: the progress bar's logic, the insets
 * that keep panels inside the visible screen, and the limits of a text field. The bar is stepped
 * frame by frame, the insets are a plain calculation, and the field gets its text through Insert.
 * Each test takes its cases from a table of worked values.
 */
using System.Numerics;
using GameFramework;
using Zelk.Controls;
using Zelk.Maths;

namespace Zelk.Framework.Tests.Widgets;

public sealed class WidgetTests : UITest
{
    /// <summary>
    /// A whole round takes 0.5 seconds, so 0.3 to 2.5 is 2.2 rounds and 1.1 seconds. Each round
    /// that is passed tells "max" and the rest is shown. A target of exactly 1 stays full and tells
    /// only "end", while 2 passes two rounds and shows 0.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 2.5f, 1.1f, "max max end", 0.5f)]
    [InlineData(0.8f, 0.2f, 0.3f, "end", 0.2f)]
    [InlineData(0.5f, 1f, 0.25f, "end", 1f)]
    [InlineData(0.5f, 2f, 0.75f, "max max end", 0f)]
    [InlineData(0.5f, 0.5f, 0f, "", 0.5f)]
    public void A_bar_runs_to_its_value_through_whole_rounds(float from, float to, float seconds, string told, float shown)
    {
        var core = new ProgressBarCoreLogic();
        core.Initialize(ProgressBarTransition.Animation, 0.5f);
        core.Event_ReachMax += () => Log.Add("max");
        core.Event_TransitionFinish += () => Log.Add("end");
        core.SetProgressInstant(from);
        core.Progress = to;
        // Setting the same target again must neither start the run anew nor tell anything twice.
        core.Progress = to;
        var frames = 0;
        // The limit of 600 frames ends the loop if the bar never arrives.
        while (core.IsTransitioning && frames < 600)
        {
            Engine.StepFrames(1);
            frames++;
        }
        Assert.Equal(told, TakeLog());
        Assert.Equal(shown, core.Progress);
        Assert.Equal(seconds, frames / 60f, 0.07f);
    }

    // The window, what is safe of it, and how far the frame keeps from its edges in design units.
    [Theory]
    [InlineData(1080, 2400, "0,40,1080,2280", 0, 26.67f, 0, 53.33f)]
    [InlineData(1536, 2048, "0,0,1536,2048", 0, 0, 0, 0)]
    [InlineData(1768, 2208, "0,0,1768,2208", 32.46f, 0, 32.46f, 0)]
    [InlineData(1600, 900, "0,0,1600,900", 657.78f, 0, 657.78f, 0)]
    [InlineData(720, 1800, "0,0,720,1800", 0, 50, 0, 50)]
    public void Panels_keep_to_the_part_of_the_screen_that_can_be_seen(int width, int height, string safe, float left, float bottom, float right, float top)
    {
        var area = safe.Split(',').Select(float.Parse).ToArray();
        // Pixels become design units by the smaller of width / 720 and height / 1280. For 1080 by
        // 2400 that is 1.5, so 40 pixels at the bottom give 26.67. A window of 1600 by 900 is
        // 2275.56 units wide; the panel gets 960 of them, and each side keeps 657.78.
        var insets = SafeAreaFit.Find(new Rect(area[0], area[1], area[2], area[3]), new(width, height), new(720, 1280), Vector4.Zero);
        Assert.Equal([left, bottom, right, top], [insets.Left, insets.Bottom, insets.Right, insets.Top], (a, b) => Math.Abs(a - b) < 0.01f);
    }

    [Theory]
    [InlineData(0, 5, "abcdefgh", "abcde")]
    [InlineData(18, 12, "abcdefghijklmn", "abcdefghijkl")]
    [InlineData(18, 12, "勇者勇者勇者勇者", "勇者勇者勇者")]
    [InlineData(18, 0, "abc勇者勇者勇者", "abc勇者勇者勇")]
    // Nobody could read what the fonts lack.
    [InlineData(18, 0, "ab🎁ก勇", "ab勇")]
    [InlineData(0, 0, "a@b\n<c>{d}", "ab cd")]
    public void Text_fields_take_what_fits(int bytes, int other, string typed, string expected)
    {
        var place = Rect("field", GameNode.TipsDynamicUIContainer);
        var field = place.AddComponent<TextField>();
        field.Label = Widget<Texts.Label>("label", place.Transform);
        var validator = place.AddComponent<InputFieldValidator>();
        Engine.StepFrames(1);
        // Both limits hold at once, and 0 for the second means none. A Chinese character takes
        // three bytes: 18 bytes hold six of them, or "abc" and five. Signs such as @ and < are
        // dropped, and a line break turns into a space.
        if (bytes > 0) validator.SetInputBytesLimit(bytes, other);
        else validator.SetInputLengthLimit(other);
        field.Insert(typed);
        Assert.Equal(expected, field.Text);
    }
}
