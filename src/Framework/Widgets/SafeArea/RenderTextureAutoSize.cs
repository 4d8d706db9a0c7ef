using Zelk.Canvases;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Keeps the picture of a model preview, which is drawn in the screen's pixels, at one size of the canvas.</summary>
public sealed class RenderTextureAutoSize : Component
{
    [Authored] private float basicScale = 1;
    private float screenScale;
    private RawImage? picture;

    public void SetBasicScale(float scale)
    {
        basicScale = scale;
        Resize();
    }

    protected override void OnCreated()
    {
        picture = SceneObject.GetComponent<RawImage>();
        Resize();
    }

    protected override void OnUpdate()
    {
        if (screenScale != Display.Scale) Resize();
        // The preview's texture follows the window.
        if (picture is { Texture: not null } && picture.Rect.Size != picture.NativeSize) picture.SetNativeSize();
    }

    private void Resize()
    {
        screenScale = Display.Scale;
        Transform.LocalScale = new(basicScale / screenScale);
    }
}
