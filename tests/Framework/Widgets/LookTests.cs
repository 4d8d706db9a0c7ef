/*
 * Checks two looks that widgets settle among themselves: the darkness of veils that lie on each
 * other, and the text size of captions in one group of tabs. Both tests change one member and
 * expect the others to follow after a frame.
 */
using GameFramework;
using Zelk.Canvases;
using Zelk.Texts;

namespace Zelk.Framework.Tests.Widgets;

public sealed class LookTests : UITest
{
    [Fact]
    public void Popups_on_each_other_are_never_darker_than_the_darkest_of_them()
    {
        var (below, above) = (MakeVeil(1000, 0.8f), MakeVeil(2000, 0.5f));
        Engine.StepFrames(20);
        // The veil above lets 0.5 of the light through. For 0.2 in all, as the darker one alone
        // would give, the one below must let through 0.4, so its alpha drops from 0.8 to 0.6.
        Assert.Equal((0.6f, 0.5f), (below.Alpha, above.Alpha));

        above.SceneObject.SetActive(false);
        Engine.StepFrames(1);
        Assert.Equal(0.8f, below.Alpha);

        // What lies behind both must not flicker while the second comes.
        above.SceneObject.SetActive(true);
        for (var i = 0; i < 20; i++)
        {
            Engine.StepFrames(1);
            Assert.Equal(0.2f, (1 - below.Alpha) * (1 - above.Alpha), 0.001f);
        }
    }

    [Fact]
    public void Captions_of_tabs_in_a_row_have_the_size_that_fits_the_longest()
    {
        var row = Widget<ToggleButtonGroup>("row", GameNode.TipsDynamicUIContainer);
        var captions = new[] { "On", "A very long caption", "Off" }.Select(text =>
        {
            var tab = Rect("tab");
            var label = Widget<Label>("caption", tab.Transform);
            (label.Text, label.Overflow) = (text, TextOverflow.Shrink);
            tab.AddComponent<ToggleButton>().Group = row;
            return label;
        }).ToArray();
        Engine.StepFrames(1);
        // The long caption has to shrink, and the short ones take its scale although they would
        // fit at full size. Once it reads "New", nothing holds them back and the scale returns to
        // 1.
        Assert.Single(captions.Select(label => label.LargestScale).Distinct());
        Assert.InRange(captions[0].LargestScale, 0.1f, 0.9f);
        captions[1].Text = "New";
        Engine.StepFrames(1);
        Assert.Equal(1, captions[0].LargestScale);
    }

    private static Image MakeVeil(int order, float alpha)
    {
        var image = UISystem.CreateCanvas("panel", order, true).SceneObject.AddComponent<Image>();
        image.Alpha = alpha;
        image.SceneObject.AddComponent<Veil>();
        return image;
    }
}
