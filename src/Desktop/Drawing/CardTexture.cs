using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Frames;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>A texture in the graphics card's memory: it is there when it is first drawn, and what changed since is sent again.</summary>
internal sealed unsafe class CardTexture : DeviceResource
{
    // What was got ready for a screen still to come waits that much longer for it.
    private const float SecondsAhead = 600;

    private readonly uint id;
    private int version;
    private float shownAt = Clock.UnscaledTime + SecondsAhead;

    // What the card still lacks of a picture file.
    private PictureUpload? upload;

    private CardTexture(uint id) => this.id = id;

    /// <returns>The card's number for what the texture shows now.</returns>
    public static uint Of(Graphics.Texture texture)
    {
        if (texture is RenderTexture target) return RenderTargets.Of(target).Texture;
        if (texture.Handle is not CardTexture known)
            texture.Handle = known = texture.File != null ? LoadFile(texture) : new(LoadPixels(texture)) { version = texture.Version };
        if (known.upload != null) known.Send(texture, int.MaxValue);
        if (known.version != texture.Version) known.Update(texture);
        known.shownAt = Clock.UnscaledTime;
        return known.id;
    }

    protected override void Free()
    {
        upload?.Dispose();
        if (id != Rlgl.GetTextureIdDefault()) Rlgl.UnloadTexture(id);
    }

    /// <summary>Sends a part of a picture file if it is decoded.</summary>
    /// <param name="left">How many pixels may still be sent in this frame.</param>
    /// <returns>Whether there is more to come.</returns>
    public static bool Send(Graphics.Texture texture, ref int left)
    {
        if (texture.Handle is PictureFile file)
        {
            if (!file.IsReady) return true;
            texture.Handle = LoadFile(texture);
            // Without a graphics card reserving room for a picture takes as long as sending it.
            left -= texture.Width * texture.Height;
        }
        if (texture.Handle is not CardTexture { upload: not null } known) return false;
        left -= known.Send(texture, left);
        return known.upload != null;
    }

    /// <summary>Frees a picture that was last shown before some time.</summary>
    /// <returns>Whether there is nothing left to free.</returns>
    public static bool GiveBack(Graphics.Texture texture, float time)
    {
        if (texture.Handle is not CardTexture known) return true;
        if (known.shownAt >= time) return false;
        texture.Handle = null;
        known.Dispose();
        return true;
    }

    private static CardTexture LoadFile(Graphics.Texture texture)
    {
        using var delay = Delays.Of("decoding", texture.Name);
        if (PictureFile.Take(texture) is not { } picture)
        {
            EngineLog.Error($"The picture \"{texture.Name}\" can't be read");
            return new(Rlgl.GetTextureIdDefault());
        }
        var upload = new PictureUpload(picture);
        // Pictures are often shown smaller than they were drawn, and look soft unless the next larger copy is preferred.
        SetLook(new Texture2D { Id = upload.Texture, Mipmaps = picture.Copies }, TextureFilter.Trilinear, texture.Repeats);
        const int MipmapBias = 0x4000, HalfStepLarger = -50;
        Rlgl.TextureParameters(upload.Texture, MipmapBias, HalfStepLarger);
        PictureShelf.Add(texture);
        return new(upload.Texture) { upload = upload };
    }

    private int Send(Graphics.Texture texture, int most)
    {
        using var delay = Delays.Of("sending", texture.Name);
        var sent = upload!.Send(most);
        if (!upload.IsDone) return sent;
        upload.Dispose();
        upload = null;
        return sent;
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
