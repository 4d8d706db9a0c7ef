using Zelk.Assets;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Content.Tests.Templates;

[Collection(nameof(GameParts))]
public sealed class TemplateTests
{
    [Fact]
    public void Every_template_can_be_built_and_has_all_its_parts()
    {
        Engine.Reset();
        var faults = new List<string>();
        EngineLog.ErrorSink = (message, fault) => faults.Add($"{message} {fault?.Message}");

        foreach (var (name, _, _) in AssetLookup.List(BuiltInAssets.Files).Where(asset => asset is { TypeName: "GameObject", Name: not "styles" } && !asset.Folder.StartsWith("maps/rooms")))
            try
            {
                if (AssetLookup.Get<SceneObject>(name) == null)
                    faults.Add(name + " is no template");
            }
            catch (Exception fault)
            {
                faults.Add($"{name}: {fault.Message}");
            }

        Engine.Reset();
        Assert.Equal([], faults);
    }
}
