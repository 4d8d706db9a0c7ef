using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>Draws sprites, each in the style its recipe names.</summary>
internal sealed class Studio
{
    private readonly Dictionary<string, Func<SpriteRecipe, Plate>> styles;

    public Studio(ArtPackages packages, string ownFolder, string titleFont)
    {
        var icons = new IconStyles(new PictureSource(packages, ownFolder));
        var controls = new ControlKit(icons);
        var portraits = new PortraitStyles(icons);
        var scenery = new SceneryStyles(icons);
        styles = new()
        {
            ["thing"] = icons.Thing,
            ["logo"] = new LogoKit(icons, titleFont).Logo,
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
            ["rays"] = EffectKit.Rays,
            ["aura"] = EffectKit.Aura,
            ["beam"] = EffectKit.Beam,
            ["spark"] = EffectKit.Spark,
            ["spinner"] = EffectKit.Spinner,
            ["dish"] = EffectKit.Dish,
        };
    }

    public List<AtlasSprite> Draw(IReadOnlyList<SpriteRecipe> recipes)
    {
        var drawn = recipes.DistinctBy(recipe => recipe.Text).AsParallel()
            .ToDictionary(recipe => recipe.Text, Finish);
        return [.. recipes.Select(recipe => new AtlasSprite(recipe.Name, drawn[recipe.Text], recipe.Words.Border))];
    }

    private Pixels Finish(SpriteRecipe recipe)
    {
        if (!styles.TryGetValue(recipe.Style, out var style))
            throw new FormatException($"{recipe.Name}: there is no style {recipe.Style}");
        try
        {
            using var plate = style(recipe);
            return plate.Finish();
        }
        catch (FormatException problem)
        {
            throw new FormatException($"{recipe.Name}: {problem.Message}", problem);
        }
    }
}
