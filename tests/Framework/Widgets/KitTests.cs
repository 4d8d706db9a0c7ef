/*
 * Tries two helpers on small trees of scene objects: CalSize, which gives stacked boxes the height
 * of their content, and BindableBehaviour, which fills fields from objects of the same name.
 */
using GameFramework;
using Kit.UI.Comp;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Framework.Tests.Widgets;

public sealed class KitTests : UITest
{
    [Fact]
    public void Stacks_are_as_high_as_what_is_shown_in_them()
    {
        var sizer = Widget<CalSize>("sizer", GameNode.TipsDynamicUIContainer);
        var (outer, inner) = (Rect("outer", sizer.Transform), Rect("inner"));
        inner.Transform.SetParent(outer.Transform);
        foreach (var height in (float[])[40, 60, 20, 99])
            Rect("row", inner.Transform, 10, height).SetActive(height != 99);
        sizer.boxs.Add(new() { trs = (RectTransform)inner.Transform, padding = 10, spaceing = 5 });
        sizer.boxs.Add(new() { trs = (RectTransform)outer.Transform, padding = 1 });
        var group = sizer.SceneObject.AddComponent<LayoutGroup>();
        group.Refresh();
        Engine.StepFrames(1);
        // The shown rows make 120, three spacings of 5 and the padding of 10 bring inner to 145,
        // and outer adds its padding of 1. The hidden row of 99 counts for nothing.
        Assert.Equal((145, 146, 146), (((RectTransform)inner.Transform).Height, ((RectTransform)outer.Transform).Height, ((RectTransform)sizer.Transform).Height));
    }

    [Fact]
    public void Fields_take_the_parts_of_their_names()
    {
        var made = Widget<Parts>("made", GameNode.TipsDynamicUIContainer);
        var hidden = Widget<Label>("TITLE", Rect("group", made.Transform).Transform);
        hidden.SceneObject.SetActive(false);
        Rect("picture", made.Transform);
        var shown = Widget<Label>("title", made.Transform);
        // Case doesn't matter to a name. This call passes over the hidden TITLE; the full bind
        // below takes it, the earlier of the two in the tree. An object without a Label leaves
        // picture null.
        made.BindFieldOnlyActive();
        Assert.Same(shown, made.title);
        made.BindField();
        Assert.Equal((hidden, null, made.SceneObject), (made.title, made.picture, made.made));
    }

    public sealed class Parts : BindableBehaviour
    {
        public Label? title;
        public Label? picture;
        public SceneObject? made;
    }
}
