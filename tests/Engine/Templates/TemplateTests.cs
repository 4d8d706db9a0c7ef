/*
 * Checks how XML templates become object trees: parts bound to fields, references between objects,
 * included templates, styles, rectangles, error messages and scenes. The constructor puts a small
 * set of files in memory before each test, and tests that need other files replace
 * BuiltInAssets.Files. AssetLookup builds an inert template from a file, and Clone makes the
 * living object from it. ShopPanel and PriceTag, at the end, are the components that the files
 * name in their tags and attributes.
 */
using System.Numerics;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Tests.Templates;

public sealed class TemplateTests : EngineTest
{
    /// <summary>
    /// The two tags name each other, so one reference points forward and one back. One tag is
    /// written SECONDTAG but referred to as secondTag, so names must match regardless of case, and
    /// also across the included Frame.
    /// </summary>
    private const string Shop = """
        <Object is="ShopPanel" anchor="fill" prices="3, 5">
            <PriceTag name="firstTag" size="200,60" anchor="top" at="0,-20" amount="7" next="secondTag"/>
            <Frame name="frame" title="Offers" width="500">
                <PriceTag name="SECONDTAG" style="cheap" next="firstTag"/>
            </Frame>
            <Object name="closed" active="false"/>
        </Object>
        """;

    /// <summary>
    /// What a file places inside Frame goes into its slot, which is why the second tag is found
    /// under frame/body. The style cheap builds on tagged: its own amount 1 wins over 9, and the
    /// text comes from tagged.
    /// </summary>
    public TemplateTests() => BuiltInAssets.Files = new MemoryFiles(
        ("ui/Shop.xml", Shop),
        ("ui/Frame.xml", """<Object expose="title=caption.text, width=body.size" slot="body"><PriceTag name="caption"/><Object name="body"/></Object>"""),
        ("ui/styles.xml", """<Styles><cheap amount="1" style="tagged"/><tagged amount="9" text="Sale"/></Styles>"""),
        ("scenes/Town.xml", """<Object><PriceTag name="Gate" next="Well"/><PriceTag name="Well" at="1,2,3"/></Object>"""));

    private static SceneObject ShopTemplate => AssetLookup.Get<SceneObject>("Shop")!;

    [Fact]
    public void A_template_is_inert_and_its_clone_wakes_with_its_parts_bound()
    {
        var template = ShopTemplate;
        Assert.False(template.IsActiveInTree);
        // A second lookup yields the very same object, so a test that wants to change something
        // has to work on a clone.
        Assert.Same(template, ShopTemplate);

        var shop = template.Clone().GetComponent<ShopPanel>()!;
        Assert.True(shop.WasCreated);
        Assert.Equal("Shop", shop.SceneObject.Name);
        Assert.Equal([3, 5], shop.Prices);
        Assert.Equal(7, shop.FirstTag.Amount);
        Assert.Same(shop.SceneObject.FindChild("frame/body/SECONDTAG"), shop.SecondTag.SceneObject);
        Assert.Same(shop.SecondTag, shop.FirstTag.Next);
        Assert.Same(shop.FirstTag, shop.SecondTag.Next);
        // References inside a clone must lead to the clone's own parts; one that still led into
        // the template would reach an object that is never active.
        Assert.NotSame(template.GetComponent<ShopPanel>()!.FirstTag, shop.FirstTag);
    }

    [Fact]
    public void Includes_take_the_values_they_expose_and_styles_give_way_to_own_values()
    {
        var shop = ShopTemplate.GetComponent<ShopPanel>()!;
        Assert.Equal("Offers", shop.SceneObject.FindChild("frame/caption")!.GetComponent<PriceTag>()!.Text);
        // The width given to Frame is handed on to its body, where it becomes the X of the size
        // alone.
        Assert.Equal(500, ((RectTransform)shop.SceneObject.FindChild("frame/body")!.Transform).SizeOffset.X);
        Assert.Equal((1, "Sale"), (shop.SecondTag.Amount, shop.SecondTag.Text));
    }

    [Fact]
    public void A_clone_of_a_living_object_takes_over_authored_values_only()
    {
        var tag = ShopTemplate.Clone().GetComponent<ShopPanel>()!.FirstTag;
        // Both values are changed on the living object, but only Amount is marked as authored. The
        // copy therefore has the 8 and starts Sold at 0 again.
        tag.Amount = 8;
        tag.Sold = 3;
        var copy = tag.Clone(tag.Transform.Parent);
        Assert.Equal((8, 0), (copy.Amount, copy.Sold));
        Assert.Equal("firstTag", copy.SceneObject.Name);
        Assert.Equal(tag.Transform.LocalPosition, copy.Transform.LocalPosition);
    }

    [Fact]
    public void Rectangles_hang_on_the_side_they_name()
    {
        var root = ShopTemplate.Clone();
        var canvas = SceneObject.CreateRect("canvas");
        ((RectTransform)canvas.Transform).SizeOffset = new(720, 1280);
        root.Transform.SetParent(canvas.Transform);
        // The canvas is 1280 high around its centre, so its upper edge lies at 640, and a tag hung
        // on the top at -20 stands at 620. The root fills the canvas, which carries that edge down
        // to the tag.
        var tag = (RectTransform)root.FindChild("firstTag")!.Transform;
        Assert.Equal(new Vector2(720, 1280), ((RectTransform)root.Transform).Size);
        Assert.Equal(new Vector3(0, 620, 0), tag.Position);
        Assert.Equal(new Vector2(200, 60), tag.Size);
    }

    [Theory]
    [InlineData("<Object>\n<PriceTag amount='much'/></Object>", "ui/Bad.xml(2): amount: expected a number")]
    [InlineData("<Object colour='red'/>", "ui/Bad.xml(1): colour: no component of \"Object\" has such a value")]
    [InlineData("<PriceTag next='nobody'/>", "ui/Bad.xml(1): next: there is no object \"nobody\"")]
    [InlineData("<Nonsense/>", "ui/Bad.xml(1): there is neither a component nor a template \"Nonsense\"")]
    [InlineData("<ShopPanel/>", "ui/Bad.xml(1): \"ShopPanel\" is a component and also the template ui/ShopPanel.xml: rename one")]
    [InlineData("<Bad/>", "ui/Bad.xml(1): a template can't include itself")]
    public void A_mistake_is_reported_with_file_and_line(string text, string message)
    {
        // ShopPanel.xml is there for the case in which a tag could mean the component or the
        // template; the other cases don't mention it.
        BuiltInAssets.Files = new MemoryFiles(("ui/Bad.xml", text), ("ui/ShopPanel.xml", "<Object/>"));
        var error = Assert.Throws<TemplateException>(() => AssetLookup.Get<SceneObject>("Bad"));
        Assert.StartsWith(message, error.Message);
    }

    [Fact]
    public void A_part_missing_in_the_template_is_reported_when_it_is_built()
    {
        var faults = new List<string>();
        EngineLog.ErrorSink = (message, _) => faults.Add(message);
        BuiltInAssets.Files = new MemoryFiles(("ui/Bare.xml", """<Object is="ShopPanel"><PriceTag name="firstTag"/></Object>"""));
        // The lookup alone must report the missing part, before anybody clones the template. It
        // goes to the error log and is not thrown, unlike the mistakes above.
        AssetLookup.Get<SceneObject>("Bare");
        Assert.Equal(["ui/Bare.xml: ShopPanel on \"Bare\" needs an object \"secondTag\""], faults);
    }

    [Fact]
    public void A_new_scene_takes_the_place_of_the_old_ones_at_the_end_of_the_frame()
    {
        var old = new SceneObject("old");
        var kept = new SceneObject("kept");
        kept.Persist();
        // Load must leave the old scene alive until the frame is over, so code that still runs in
        // this frame can use its objects. Only what called Persist outlives the change.
        Scenes.Load("Town");
        Assert.True(old.IsAlive());
        Engine.StepFrames(1);
        Assert.False(old.IsAlive());
        Assert.True(kept.IsActiveInTree);
        Assert.Equal("Town", Scene.Active.Name);
        var well = SceneObject.Find("Well")!;
        Assert.Equal(new Vector3(1, 2, 3), well.Transform.Position);
        // Now it can be drawn.
        Assert.True(well.GetComponent<PriceTag>()!.HasStarted);
        // Gate comes before Well in the file, so its reference can be settled only once the whole
        // scene has been read.
        Assert.Same(well, SceneObject.Find("Gate")!.GetComponent<PriceTag>()!.Next!.SceneObject);
    }
}

public sealed class ShopPanel : Component
{
    [Authored] public List<int> Prices { get; set; } = [];

    public PriceTag FirstTag => firstTag;

    public PriceTag SecondTag => secondTag;

    public bool WasCreated { get; private set; }

    private readonly List<string> log = [];
    /// <summary>
    /// Nothing in this class assigns these two fields. They are filled with the objects of the same
    /// name when the template is built, so renaming a field means renaming the object in the files
    /// too.
    /// </summary>
    private PriceTag firstTag = null!;
    private PriceTag secondTag = null!;

    /// <summary>
    /// Reading log would throw if the field initialisers had not run, so true also shows that the
    /// component was constructed in the normal way.
    /// </summary>
    protected override void OnCreated() => WasCreated = log.Count == 0;
}

public sealed class PriceTag : Component
{
    [Authored] public int Amount { get; set; }

    [Authored] public string Text { get; set; } = "";

    [Authored] public PriceTag? Next { get; set; }

    /// <summary>
    /// Not marked as authored, so a clone doesn't take it over.
    /// </summary>
    public int Sold { get; set; }

    public bool HasStarted { get; private set; }

    protected override void OnStarted() => HasStarted = true;
}
