using System.Numerics;
using GameFramework;
using Zelk.Assets;
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Desktop.Looking;

/// <summary>Shows one panel, template, scene or room by itself, with the game's services but without a player.</summary>
internal static class Stage
{
    /// <exception cref="LookException">There is none of that name.</exception>
    public static void Open(string name)
    {
        // A scene brings what it needs.
        if (BuiltInAssets.Files.Has($"scenes/{name}.xml"))
        {
            Scenes.Load(name);
            return;
        }
        if (BuiltInAssets.Files.Paths.Any(path => path.StartsWith("maps/rooms/") && path.EndsWith($"/{name}.xml")))
        {
            SampleBattle.Fight(name);
            return;
        }
        Services.Start();
        var template = AssetLookup.Get<SceneObject>(name) ?? throw new LookException($"There is no panel, template or scene {name}.");
        if (template.GetComponent<BaseUI>() is { } panel) Show(panel.GetType());
        else if (template.Transform is RectTransform) ShowFlat(template.Clone());
        else ShowSolid(template.Clone());
    }

    // Panels are shown by their class.
    private static void Show(Type panel) =>
        typeof(UISystem).GetMethod(nameof(UISystem.Show), 1, [])!.MakeGenericMethod(panel).Invoke(null, null);

    // A part of a screen needs a canvas.
    private static void ShowFlat(SceneObject part)
    {
        if (part.GetComponent<Canvas>() == null) part.Transform.SetParent(UISystem.CreateCanvas("Canvas", 1000, takesInput: true).Transform);
    }

    // As in a room the light comes from behind the camera, and the thing looks at the player.
    private static void ShowSolid(SceneObject thing)
    {
        thing.Transform.Rotate(Vector3.UnitY, 180);
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Background = new Color(0.42f, 0.5f, 0.62f);
        camera.Transform.Position = new Vector3(0, 2.2f, -5);
        camera.Transform.LookAt(new Vector3(0, 0.9f, 0));
    }
}
