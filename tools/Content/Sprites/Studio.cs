/*
 * Holds a table from style names to the methods that draw them, and turns a page's recipes into
 * one atlas. The public Draw for a page works out keys, asks DrawnSprites whether the page is
 * done, gets the pixels and writes them; the Draw for one recipe looks up its style and makes the
 * picture. The style objects are built once and serve all sprites, also several at a time.
 */
namespace Zelk.Content.Sprites;

/// <summary>Draws sprites, each in the style its recipe names.</summary>
internal sealed class Studio
{
    private readonly Dictionary<string, Func<SpriteRecipe, Plate>> styles;
    private readonly DrawnSprites drawn;

    public Studio(ContentFolder content, ArtPackages? packages)
    {
        var pictures = new PictureSource(packages, Path.Combine(content.Recipes, "Sprites", "Recipes"));
        drawn = new DrawnSprites(content, pictures);
        var icons = new IconStyles(pictures);
        var controls = new ControlKit(icons);
        var portraits = new PortraitStyles(icons);
        var scenery = new SceneryStyles(icons);
        styles = new()
        {
            ["thing"] = icons.Thing,
            ["logo"] = new LogoKit(icons, content.PathOf("fonts", "ZelkTitle.ttf")).Logo,
            ["layer"] = scenery.Layer,
            ["skill"] = icons.Skill,
            ["round"] = portraits.Round,
            ["entry"] = portraits.Entry,
            ["banner"] = portraits.Banner,
            ["bust"] = portraits.Bust,
            ["button"] = ButtonKit.Button,
            ["board"] = PanelKit.Board,
            ["ribbon"] = PanelKit.Ribbon,
            ["quality"] = QualityKit.Frame,
            ["key"] = controls.Key,
            ["badge"] = controls.Badge,
            ["beak"] = PanelKit.Beak,
            ["tray"] = PanelKit.Tray,
            ["flap"] = ControlKit.Flap,
            ["burst"] = ControlKit.Burst,
            ["fill"] = ControlKit.Fill,
            ["tab"] = ControlKit.Tab,
            ["knob"] = ControlKit.Knob,
            ["switch"] = ControlKit.Switch,
            ["white"] = EffectKit.White,
            ["circle"] = EffectKit.Circle,
            ["glow"] = EffectKit.Glow,
            ["shadow"] = EffectKit.Shadow,
            ["fade"] = EffectKit.Fade,
            ["edge"] = EffectKit.Edge,
            ["rays"] = EffectKit.Rays,
            ["aura"] = EffectKit.Aura,
            ["beam"] = EffectKit.Beam,
            ["spark"] = EffectKit.Spark,
            ["spinner"] = EffectKit.Spinner,
            ["dish"] = EffectKit.Dish,
        };
    }

    /// <summary>Draws a page of an atlas, unless it still is what its recipe says.</summary>
    /// <param name="page">The path of its files without their endings.</param>
    /// <returns>Whether it had to be written.</returns>
    public bool Draw(string page, IReadOnlyList<SpriteRecipe> recipes)
    {
        // Recipes with equal texts share one key and one drawing, whatever their names.
        var keys = recipes.DistinctBy(recipe => recipe.Text).ToDictionary(recipe => recipe.Text, drawn.KeyOf);
        // One line for each sprite with its name and key, so this text changes when a sprite is
        // renamed, moved or gets another key.
        var sprites = string.Join('\n', recipes.Select(recipe => recipe.Name + " " + keys[recipe.Text]));
        if (drawn.IsDone(page, sprites)) return false;
        // Drawings run on several threads, so the styles must bear being called at once. A failing
        // one comes out inside an AggregateException.
        var pixels = recipes.DistinctBy(recipe => recipe.Text).AsParallel()
            .ToDictionary(recipe => recipe.Text, recipe => drawn.Get(keys[recipe.Text], () => Draw(recipe)));
        AtlasFile.Write(page, [.. recipes.Select(recipe => new AtlasSprite(recipe.Name, pixels[recipe.Text], recipe.Words.Border))]);
        // Comes after the writing, so a page whose write throws isn't marked.
        drawn.MarkDone(page, sprites);
        return true;
    }

    public Pixels Draw(SpriteRecipe recipe)
    {
        // A style is looked up only when its sprite is drawn, so a wrong name shows up no sooner.
        if (!styles.TryGetValue(recipe.Style, out var style))
            throw new FormatException($"{recipe.Name}: there is no style {recipe.Style}");
        try
        {
            using var plate = style(recipe);
            // The result must outlast the plate, which is disposed on the way out.
            return plate.Finish();
        }
        catch (FormatException problem)
        {
            throw new FormatException($"{recipe.Name}: {problem.Message}", problem);
        }
    }
}
