using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Frames;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>A texture in the graphics card's memory: sent when it is first drawn, and again what changed since.</summary>
internal sealed unsafe class CardTexture : DeviceResource
{
    private readonly uint id;
    private int version;

    private CardTexture(uint id) => this.id = id;

    /// <returns>The card's number for what the texture shows now.</returns>
    public static uint Of(Graphics.Texture texture)
    {
        if (texture is RenderTexture target) return RenderTargets.Of(target).Texture;
        if (texture.Handle is not CardTexture known)
            texture.Handle = known = new CardTexture(texture.File != null ? LoadFile(texture) : LoadPixels(texture)) { version = texture.Version };
        if (known.version != texture.Version) known.Update(texture);
        return known.id;
    }

    protected override void Free()
    {
        if (id != Rlgl.GetTextureIdDefault()) Rlgl.UnloadTexture(id);
    }

    private static uint LoadFile(Graphics.Texture texture)
    {
        using var delay = Delays.Of("picture", texture.Name);
        using var picture = PictureFile.Take(texture);
        if (picture == null)
        {
            EngineLog.Error($"The picture \"{texture.Name}\" can't be read");
            return Rlgl.GetTextureIdDefault();
        }
        var id = Rlgl.LoadTexture(picture.Pixels, picture.Width, picture.Height, PixelFormat.UncompressedR8G8B8A8, picture.Copies);
        var loaded = new Texture2D { Id = id, Mipmaps = picture.Copies };
        // Pictures are often shown smaller than they were drawn, and look soft unless the next larger copy is preferred.
        SetLook(loaded, TextureFilter.Trilinear, texture.Repeats);
        const int MipmapBias = 0x4000, HalfStepLarger = -50;
        Rlgl.TextureParameters(loaded.Id, MipmapBias, HalfStepLarger);
        return loaded.Id;
    }

    private static uint LoadPixels(Graphics.Texture texture)
    {
        texture.TakeChangedRows();
        fixed (byte* pixels = texture.Pixels)
        {
            var id = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
            SetLook(new Texture2D { Id = id, Mipmaps = 1 }, TextureFilter.Bilinear, texture.Repeats);
            return id;
        }
    }

    private static void SetLook(Texture2D texture, TextureFilter filter, bool repeats)
    {
        Raylib.SetTextureFilter(texture, filter);
        Raylib.SetTextureWrap(texture, repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
    }

    private void Update(Graphics.Texture texture)
    {
        version = texture.Version;
        var (first, count) = texture.TakeChangedRows();
        if (count <= 0 || texture.Pixels == null) return;
        fixed (byte* pixels = texture.Pixels)
            Rlgl.UpdateTexture(id, 0, first, texture.Width, count, PixelFormat.UncompressedR8G8B8A8, pixels + first * texture.Width * 4);
    }
}
