namespace Zelk.Graphics;

/// <summary>A texture that a camera draws into. Its content stands upright like any other picture's.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>Takes effect before the camera draws again; the present content is lost.</summary>
    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        MarkChanged();
    }
}
