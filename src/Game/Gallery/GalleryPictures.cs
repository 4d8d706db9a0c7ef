/*
 * Enabling the page builds a small stage with a camera, a light and a character, and shows the
 * camera's texture in the portrait. Disabling it takes all of this down, so each enabling starts
 * afresh.
 */
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Templates;

namespace GameFramework;

/// <summary>The gallery's page of pictures. One of them is what a camera sees.</summary>
public sealed class GalleryPictures : BindableBehaviour
{
    private RawImage portrait = null!;
    private SceneObject? stage;

    protected override void OnEnabled()
    {
        stage = new SceneObject("portraitStage");
        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.SetParent(stage.Transform);
        camera.Transform.LocalPosition = new(0, 1.2f, 3.6f);
        camera.Transform.LocalAngles = new(2, 180, 0);
        camera.Background = new Color(0.2f, 0.14f, 0.42f);
        camera.Target = new RenderTexture("portrait", 580, 600);
        var light = new SceneObject("light").AddComponent<Light>();
        light.Transform.SetParent(stage.Transform);
        light.Transform.LocalAngles = new(35, 150, 0);
        portrait.Texture = camera.Target;
        // If the character can't be loaded, the stage stays without one and the page still works.
        AssetSystem.Load<SceneObject>("character_1006")?.Clone(stage.Transform);
    }

    protected override void OnDisabled()
    {
        // The texture isn't a child of the stage, so destroying the stage alone would leave it
        // behind.
        portrait.Texture?.Destroy();
        portrait.Texture = null;
        stage?.Destroy();
    }
}
