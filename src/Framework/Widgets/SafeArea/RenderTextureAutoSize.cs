using Zelk.Canvases;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Keeps the picture of a model preview, which is drawn in the screen's pixels, at one size of the canvas.</summary>
public sealed class RenderTextureAutoSize : Component
{
    [Authored] private float basicScale = 1;
    private float screenScale;

    private RawImage? Picture => field ??= GetComponent<RawImage>();

    public void SetBasicScale(float scale)
    {
        basicScale = scale;
        Resize();
    }

    protected override void OnCreated() => Resize();

    protected override void OnUpdate()
    {
        if (screenScale != Display.Scale) Resize();
        // The preview is drawn anew in the size of a changed window.
        if (Picture is { Texture: not null } picture && picture.Rect.Size != picture.NativeSize) picture.SetNativeSize();
    }

    private void Resize()
    {
        screenScale = Display.Scale;
        Transform.LocalScale = new(basicScale / screenScale);
    }
}
