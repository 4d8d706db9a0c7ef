/*
 * Fills controls while their parent is still inactive, then shows them and checks that their
 * start-up doesn't overwrite the values with defaults.
 */
using GameFramework;
using Zelk.Canvases;
using Zelk.Objects;
using Zelk.Templates;
using Zelk.Texts;

namespace Zelk.Game.Tests.Items;

public sealed class EarlyFillingTests : UITest
{
    [Fact]
    public void What_is_filled_before_it_is_first_shown_looks_like_what_was_filled()
    {
        AssetSystem.Initialize();
        var hidden = Rect("hidden", GameNode.TipsDynamicUIContainer);
        // Must come before the pages are cloned into it, or their controls would already be active
        // when they are filled.
        hidden.SetActive(false);
        var page = AssetSystem.Load<SceneObject>("ControlsPage")!.Clone(hidden.Transform);

        var price = Widget<Label>("price", hidden.Transform);
        price.SceneObject.AddComponent<CurrencyText>().SetValue(5);
        var bar = page.FindInTree("experience")!.GetComponent<ImageFillProgressBar>()!;
        bar.SetProgressInstant(0.4f);
        // Differs from the instant 0.4, so the bar still has a way to go when it is shown.
        bar.Progress = 0.5f;
        var gray = AssetSystem.Load<SceneObject>("PopupsPage")!.Clone(hidden.Transform).FindInTree("greyButton")!;
        gray.GetComponent<SetGrayMat>()!.SetGray(true);
        var caption = page.FindInTree("offButton")!.GetComponentInTree<Label>(includeInactive: true)!;
        caption.Text = "Mine";

        hidden.SetActive(true);
        // Leaves two seconds' worth of frames at 60 a second for animations to end.
        Engine.StepFrames(120);
        Assert.Equal(("5", 1f), (price.Text, price.Alpha));
        Assert.Equal(0.5f, bar.Progress);
        Assert.Same(SetGrayMat.GrayMaterial, gray.GetComponent<Image>()!.Material);
        Assert.Equal("Mine", caption.Text);
    }
}
