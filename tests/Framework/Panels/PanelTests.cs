/*
 * Checks the life of panels: the order of their callbacks and events, their sorting order, their
 * hold on the clock and what happens when one throws. The constructor registers a template for
 * each ordinary panel class and writes the system's events into the log. The panels write their
 * own callbacks into the same list, so one string shows how both interleave. The tests drive
 * everything through UISystem.
 */
using System.Runtime.CompilerServices;
using GameFramework;
using Zelk.Frames;

namespace Zelk.Framework.Tests.Panels;

public sealed class PanelTests : UITest
{
    /// <summary>
    /// Static because the panel system creates the panels and can't hand them the test. The
    /// constructor points it at the log of the current test, which works only as long as tests
    /// don't run in parallel.
    /// </summary>
    private static List<string> events = [];

    public PanelTests()
    {
        events = Log;
        Panel<FirstUI>();
        Panel<SecondUI>();
        Panel<OpenerUI>();
        Panel<PausingUI>();
        UISystem.Event_UICreated += panel => Log.Add("created:" + panel.Name);
        UISystem.Event_UIWillShow += panel => Log.Add("will:" + panel.Name);
        UISystem.Event_UIShow += panel => Log.Add("shown:" + panel.Name);
        UISystem.Event_UIHide += panel => Log.Add("hidden:" + panel.Name);
    }

    [Theory]
    [InlineData("a", "OnCreate:FirstUI created:FirstUI OnShow:FirstUI shown:FirstUI")]
    [InlineData("a a", "OnCreate:FirstUI created:FirstUI OnShow:FirstUI shown:FirstUI")]
    [InlineData("a!", "OnCreate:FirstUI created:FirstUI will:FirstUI OnShow(7):FirstUI shown:FirstUI")]
    [InlineData("a -a a", "OnCreate:FirstUI created:FirstUI OnShow:FirstUI shown:FirstUI OnHide:FirstUI hidden:FirstUI OnShow:FirstUI shown:FirstUI")]
    // One that opens another is announced after the one it opened.
    [InlineData("o", "OnCreate:OpenerUI created:OpenerUI OnShow:OpenerUI OnCreate:SecondUI created:SecondUI OnShow:SecondUI shown:SecondUI shown:OpenerUI")]
    // What lies on top closes first.
    [InlineData("a b <a", "OnCreate:FirstUI created:FirstUI OnShow:FirstUI shown:FirstUI OnCreate:SecondUI created:SecondUI OnShow:SecondUI shown:SecondUI OnHide:SecondUI hidden:SecondUI")]
    public void Panels_tell_what_happens_in_order(string steps, string expected)
    {
        foreach (var step in steps.Split(' '))
            switch (step)
            {
                case "a": UISystem.Show<FirstUI>(); break;
                // A tuple of one element has no literal in C#, hence the call. With a parameter,
                // the announcement "will" comes first and OnShow(ITuple) replaces the plain
                // OnShow.
                case "a!": UISystem.Show<FirstUI>(ValueTuple.Create(7)); break;
                case "b": UISystem.Show<SecondUI>(); break;
                case "o": UISystem.Show<OpenerUI>(); break;
                case "-a": UISystem.Hide<FirstUI>(); break;
                case "<a": UISystem.BackwardTo<FirstUI>(); break;
            }
        Assert.Equal(expected, TakeLog());
    }

    [Fact]
    public void A_panel_lies_above_the_others_and_does_not_climb_for_ever()
    {
        var below = UISystem.Show<FirstUI>()!;
        // The lower panel stays open throughout, so the distance must be 100 in every round and
        // not grow with each showing.
        for (var i = 0; i < 3; i++)
        {
            var above = UISystem.Show<SecondUI>()!;
            Assert.Equal(below.UICanvas.SortingOrder + 100, above.UICanvas.SortingOrder);
            UISystem.Hide<SecondUI>();
        }
    }

    // The lobby's pages stay below their bar of tabs, and news above everything.
    [Theory]
    [InlineData(2200, 2100, 2201)]
    [InlineData(2100, 2200, 2200)]
    [InlineData(1100, 1000, 1000)]
    [InlineData(3500, 2100, 2100)]
    public void A_screen_lies_above_the_one_it_was_opened_from(int below, int usual, int expected)
    {
        // Only 2100 opened from 2200 is lifted, to 2200 + 1. An order already higher stays, and so
        // do 1000 over 1100 and 2100 over 3500, although they lie below.
        UISystem.SpecifyUISortingOrder<FirstUI>(below);
        UISystem.SpecifyUISortingOrder<SecondUI>(usual);
        UISystem.Show<FirstUI>();
        Assert.Equal(expected, UISystem.Show<SecondUI>()!.UICanvas.SortingOrder);
    }

    [Fact]
    public void A_panel_gives_its_pause_back_once()
    {
        UISystem.Show<PausingUI>();
        UISystem.Show<FirstUI>();
        // Shown twice but hidden once: a pause counted per showing would leave the time scale at
        // 0.
        UISystem.Show<PausingUI>();
        Assert.Equal(0, Clock.TimeScale);
        UISystem.Hide<PausingUI>();
        Assert.Equal(1, Clock.TimeScale);
    }

    [Fact]
    public void A_failing_panel_or_listener_harms_nobody_else()
    {
        Panel<BrokenUI>();
        Panel<UnshowableUI>();
        // Added before the counting listener, so its exception must not keep later listeners from
        // being called.
        UISystem.Event_UIShow += static _ => throw new InvalidOperationException("deaf");
        var heard = 0;
        UISystem.Event_UIShow += _ => heard++;

        Assert.Null(UISystem.Show<BrokenUI>());
        // A second try must fail in the same way and not return what the first left behind.
        Assert.Null(UISystem.Show<BrokenUI>());
        UISystem.Show<UnshowableUI>();
        UISystem.Show<FirstUI>();

        Assert.False(UISystem.IsOpen<BrokenUI>() || UISystem.IsOpen<UnshowableUI>());
        // The one announcement is that of FirstUI; the panel that threw in OnShow must not be
        // reported as shown.
        Assert.Equal(1, heard);
    }

    private sealed class BrokenUI : BaseUI
    {
        public override void OnCreate() => throw new InvalidOperationException("a part is missing");
    }

    private sealed class UnshowableUI : BaseUI
    {
        public override void OnShow() => throw new InvalidOperationException("no data");
    }

    private abstract class TellingUI : BaseUI
    {
        public override void OnCreate() => events.Add("OnCreate:" + Name);

        public override void OnShow() => events.Add("OnShow:" + Name);

        public override void OnShow(ITuple param) => events.Add($"OnShow({param[0]}):" + Name);

        public override void OnHide() => events.Add("OnHide:" + Name);
    }

    private sealed class FirstUI : TellingUI;

    private sealed class SecondUI : TellingUI;

    private sealed class OpenerUI : TellingUI
    {
        public override void OnShow()
        {
            base.OnShow();
            // Runs inside this panel's own OnShow, so all events of the second panel come before
            // the system announces this one.
            UISystem.Show<SecondUI>();
        }
    }

    private sealed class PausingUI : TellingUI
    {
        /// <summary>
        /// Doesn't call the base, so only the system's events tell of this panel in the log.
        /// </summary>
        public override void OnShow() => HoldPause();

        public override void OnHide() => ReleasePause();
    }
}
