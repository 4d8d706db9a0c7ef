using GameFramework;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Content.Checks;

/// <summary>Builds every template as the game does: each value needs a component that has it, and each part an object of its name.</summary>
public static class TemplateCheck
{
    // Most of their components belong to the program with the window.
    private static readonly string[] windowFolders = ["scenes", "ui/editor", "ui/gallery"];

    /// <param name="knowsWindow">Whether the window's components are there, too.</param>
    public static IReadOnlyList<Finding> Run(bool knowsWindow)
    {
        Engine.Reset();
        var findings = new List<Finding>();
        var sink = EngineLog.ErrorSink;
        EngineLog.ErrorSink = (message, fault) => findings.Add(new("templates", 0, "", $"{message} {fault?.Message}"));
        // With the last part of the game come the components of all others.
        _ = typeof(GameLauncher).Assembly;
        foreach (var (name, type, folder) in AssetLookup.List(BuiltInAssets.Files))
        {
            if (type != "GameObject" || name == "styles" || folder.StartsWith("maps/rooms") || (!knowsWindow && windowFolders.Contains(folder))) continue;
            try
            {
                if (AssetLookup.Get<SceneObject>(name) == null) findings.Add(new(name, 0, "", "is no template"));
            }
            catch (Exception fault)
            {
                findings.Add(new(name, 0, "", fault.Message));
            }
        }
        EngineLog.ErrorSink = sink;
        Engine.Reset();
        return findings;
    }
}
