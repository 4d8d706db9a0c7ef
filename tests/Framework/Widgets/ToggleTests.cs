/*
 * Checks that a ToggleButtonGroup keeps its toggles, its pages and what it tells listeners in
 * step. The first test plays a line of steps on three toggles and compares the log, the active
 * pages and the toggles that are on. The second one destroys the toggle that is on and expects the
 * other to take over.
 */
using GameFramework;

namespace Zelk.Framework.Tests.Widgets;

public sealed class ToggleTests : UITest
{
    // "+b" switches b on as a player does, "~b" without telling anybody, "x" switches everything off.
    [Theory]
    [InlineData("+b", "a:False b:True", "b")]
    [InlineData("-a", "a:True", "a")]
    [InlineData("~b", "", "b")]
    [InlineData("~b +c", "b:False c:True", "c")]
    [InlineData("x", "a:False", "")]
    [InlineData("x +b", "a:False b:True", "b")]
    public void Toggles_of_a_group_switch_each_other_off(string steps, string told, string shownPages)
    {
        var group = Widget<ToggleButtonGroup>("group");
        var toggles = "abc".Select(name => Widget<ToggleButton>(name.ToString(), group.Transform)).ToArray();
        var pages = "abc".Select(name => Rect(name.ToString())).ToArray();
        group.Pages = [.. pages];
        Engine.StepFrames(1);
        // The listeners come after the first frame, in which the group switches a on, so that this
        // isn't in the log.
        foreach (var toggle in toggles)
            toggle.onValueChanged.AddListener(isOn => Log.Add($"{toggle.SceneObject.Name}:{isOn}"));

        foreach (var step in steps.Split(' '))
        {
            if (step == "x")
            {
                group.SetAllTogglesOff(true);
                continue;
            }
            // The letter gives the index, 'b' - 'a' = 1. A '-' ends in the last branch as false.
            var toggle = toggles[step[1] - 'a'];
            if (step[0] == '~') toggle.SetIsOnWithoutNotify(true);
            else toggle.IsOn = step[0] == '+';
        }

        Assert.Equal(told, TakeLog());
        Assert.Equal(shownPages, string.Concat(pages.Where(page => page.IsActive).Select(page => page.Name)));
        Assert.Equal(shownPages, string.Concat(toggles.Where(toggle => toggle.IsOn).Select(toggle => toggle.SceneObject.Name)));
    }

    [Fact]
    public void A_group_always_has_one_that_is_on()
    {
        var group = Widget<ToggleButtonGroup>("group");
        var first = Widget<ToggleButton>("a", group.Transform);
        var second = Widget<ToggleButton>("b", group.Transform);
        Engine.StepFrames(1);
        Assert.True(first.IsOn);
        first.SceneObject.Destroy();
        Engine.StepFrames(1);
        Assert.True(second.IsOn);
    }
}
