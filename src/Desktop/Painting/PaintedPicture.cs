using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.World;

namespace Zelk.Desktop.Painting;

/// <summary>Brings what the cores have painted to the screen or into a texture, depths included.</summary>
internal sealed unsafe class PaintedPicture(View view, PixelStore pixels)
{
    // Sent while the rows above are still being painted.
    private const int RowsAtOnce = 256;

    private readonly WorldShader exact = new("quad", "painted");
    private readonly WorldShader enlarged = new("quad", "painted", "ENLARGED");
    private readonly ScreenQuad quad = new();
    private uint colors, depths;
    private int width, height;

    /// <summary>Takes over the rows as they get done.</summary>
    public void Send()
    {
        Fit();
        for (var row = 0; row < view.Height; row += RowsAtOnce)
        {
            var count = Math.Min(RowsAtOnce, view.Height - row);
            pixels.Wait(row + count);
            Rlgl.UpdateTexture(colors, 0, row, pixels.Stride, count, PixelFormat.UncompressedR8G8B8A8, pixels.Colors + row * pixels.Stride);
            Rlgl.UpdateTexture(depths, 0, row, pixels.Stride, count, PixelFormat.UncompressedR32, pixels.Depths + row * pixels.Stride);
        }
    }

    /// <summary>Draws it on all that is bound.</summary>
    /// <param name="size">How many pixels that has.</param>
    /// <param name="isSeeThrough">Leaves what is there where nothing was painted.</param>
    public void Draw(Vector2 size, bool isSeeThrough)
    {
        if (isSeeThrough) Rlgl.SetBlendMode(Raylib_cs.BlendMode.AlphaPremultiply);
        else Rlgl.DisableColorBlend();
        var isExact = size == new Vector2(view.Width, view.Height);
        var shader = isExact ? exact : enlarged;
        shader.Use();
        shader.SetTexture("depths", 1, depths);
        quad.Draw(shader, colors, new((float)view.Width / width, (float)view.Height / height, 0.5f / width, 0.5f / height));
        Rlgl.EnableColorBlend();
        Rlgl.DisableShader();
    }

    // Pictures of several sizes take turns: the textures are as large as the largest.
    private void Fit()
    {
        if (pixels.Stride <= width && view.Height <= height) return;
        if (colors != 0)
        {
            Rlgl.UnloadTexture(colors);
            Rlgl.UnloadTexture(depths);
        }
        (width, height) = (Math.Max(width, pixels.Stride), Math.Max(height, view.Height));
        colors = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        depths = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR32, 1);
        Raylib.SetTextureFilter(new Texture2D { Id = colors, Mipmaps = 1 }, TextureFilter.Bilinear);
        Raylib.SetTextureFilter(new Texture2D { Id = depths, Mipmaps = 1 }, TextureFilter.Point);
    }
}
