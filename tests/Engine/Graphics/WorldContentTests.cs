/*
 * Loads the game's real content files and shows each model and effect briefly, to find broken
 * ones. The test walks the paths, and Show gathers what goes wrong in one shared list, both from
 * exceptions and from the engine's error log. The list is checked only at the end, so one run
 * names all faults found.
 */
using Zelk.Animation;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Graphics.Models;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Tests.Graphics;

public class WorldContentTests : EngineTest
{
    [Fact]
    public void Every_model_effect_clip_and_curve_can_be_loaded_and_shown()
    {
        var faults = new List<string>();
        var sink = EngineLog.ErrorSink;
        // Errors that the engine logs instead of throwing would pass unseen, so they go to the
        // same list. The old sink is put back in the finally block.
        EngineLog.ErrorSink = (message, exception) => faults.Add($"{message} {exception?.Message}");
        BuiltInAssets.Files = new FolderFiles(FindContent());
        try
        {
            foreach (var path in BuiltInAssets.Files.Paths)
                // What lies deeper carries parts of the game.
                if (Path.GetDirectoryName(path) is "models" or "effects" or "curves")
                    Show(path, faults);
        }
        finally
        {
            EngineLog.ErrorSink = sink;
        }

        Assert.Empty(faults);
    }

    private static void Show(string path, List<string> faults)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        try
        {
            // A lookup that yields null throws here, and the catch below turns that into a fault
            // with its path.
            if (path.EndsWith(".clips")) Assert.NotEmpty(AssetLookup.Get<ClipSet>(name)!);
            if (path.EndsWith(".curve")) Assert.NotEmpty(AssetLookup.Get<AnimationCurveAsset>(name)!.animationCurve.Keys);
            if (!path.EndsWith(".xml")) return;
            var shown = AssetLookup.Get<SceneObject>(name)!.Clone();
            var parts = new List<Part>();
            shown.GetComponentsInTree(parts, includeInactive: true);
            foreach (var part in parts)
                _ = part.Mesh;
            Engine.StepFrames(2);
            shown.Destroy();
        }
        catch (Exception exception)
        {
            faults.Add($"{path}: {exception.Message}");
        }
    }

    private static string FindContent()
    {
        // Climbs from the folder of the test build until a parent holds content/models. Without
        // one, Parent ends as null and the next turn throws.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder!.FullName, "content", "models"))) folder = folder.Parent;
        return Path.Combine(folder.FullName, "content");
    }
}
