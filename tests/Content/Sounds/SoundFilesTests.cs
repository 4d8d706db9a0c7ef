/*
 * Checks the shipped sounds against their recipes: the names must match, and each effect must come
 * out as loud as it was asked to be.
 */
using Zelk.Content.Sounds;

namespace Zelk.Content.Tests.Sounds;

public class SoundFilesTests
{
    [Fact]
    public void Every_recipe_has_its_file_and_every_file_its_recipe()
    {
        var content = ContentFolder.Find();
        var recipes = Recipes.Effects(content).Select(effect => effect.Name)
            .Concat(Recipes.Files(content, "Scores").Select(Path.GetFileNameWithoutExtension));
        var files = Directory.GetFiles(content.PathOf("sounds")).Select(Path.GetFileNameWithoutExtension);

        // Sorted lists are compared one for one, so a name that occurs twice fails too.
        Assert.Equal(recipes.Order(), files.Order());
    }

    [Fact]
    public void An_effect_is_as_loud_as_its_recipe_says()
    {
        foreach (var effect in Recipes.Effects(ContentFolder.Find()))
        {
            var clip = Synthesizer.Play(effect);

            // An effect may be 1.5 too quiet, but only 0.1 too loud.
            Assert.InRange(Loudness.OfLoudestMoment(clip), effect.Loudness - 1.5, effect.Loudness + 0.1);
            Assert.InRange(clip.Peak, 0.05f, 0.9f);
        }
    }
}
