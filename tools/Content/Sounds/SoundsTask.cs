/*
 * Reads all effects, then synthesises and writes them in parallel, so an error in a recipe stops
 * the run before any file is written.
 */
namespace Zelk.Content.Sounds;

/// <summary>Synthesises the effects and writes them as short mono files.</summary>
public sealed class SoundsTask : IContentTask
{
    private const double Quality = 4;

    public string Verb => "sounds";
    public string Summary => "Synthesises the effects in content/sounds";
    public int Order => 30;

    public bool Run(ContentFolder content)
    {
        if (!Helper.Has("oggenc")) return false;
        var effects = Recipes.Effects(content);
        // Effects need distinct names, since the name alone decides the file each thread writes.
        Parallel.ForEach(effects, effect =>
            OggFile.Write(content.PathOf("sounds", effect.Name + ".ogg"), Synthesizer.Play(effect), Quality));
        Console.WriteLine($"  {effects.Count} effects");
        return true;
    }
}
