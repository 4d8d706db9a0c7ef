/*
 * Keeps a graphics card copy of each texture that is drawn. Get makes the copy on first use, from
 * a file or from pixels, and leaves an Entry in the texture's Handle, where later calls find it.
 * When the texture's version has moved on, Get also sends the changed rows. The list of loaded
 * textures lets Clean find the destroyed ones and free their memory.
 */
using Raylib_cs;
using Zelk.Frames;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>Brings textures to the screen's memory when they are first drawn, and sends again what changed.</summary>
internal sealed unsafe class TextureStore
{
    private readonly List<(Graphics.Texture Texture, Entry Entry)> loaded = [];

    private sealed record Entry(uint Id)
    {
        /// <summary>
        /// The texture's version that was last sent. It starts at 0, so a new entry whose texture
        /// is already further goes through Update at once.
        /// </summary>
        public int Version { get; set; }
    }

    public uint Get(Graphics.Texture texture)
    {
        // Render targets have their own texture, so they get no Entry and Clean doesn't touch
        // them.
        if (texture is RenderTexture target) return RenderTargets.Of(target).Texture;
        if (texture.Handle is not Entry entry)
        {
            texture.Handle = entry = new Entry(texture.File != null ? LoadFile(texture) : LoadPixels(texture));
            loaded.Add((texture, entry));
        }
        if (entry.Version != texture.Version) Update(texture, entry);
        return entry.Id;
    }

    /// <summary>Frees what was destroyed.</summary>
    public void Clean()
    {
        // Backwards, because RemoveAt shifts only the items behind i, which have been visited.
        for (var i = loaded.Count - 1; i >= 0; i--)
        {
            if (!loaded[i].Texture.IsDestroyed) continue;
            Rlgl.UnloadTexture(loaded[i].Entry.Id);
            loaded.RemoveAt(i);
        }
    }

    private static uint LoadFile(Graphics.Texture texture)
    {
        var file = texture.File!();
        // The extension tells the library which decoder to take; a first byte of 0x89 means PNG.
        var image = Raylib.LoadImageFromMemory(file.AsSpan().StartsWith("\x89PNG"u8) || file[0] == 0x89 ? ".png" : ".jpg", file);
        if (image.Data == null)
        {
            EngineLog.Error($"The picture \"{texture.Name}\" can't be read");
            return Rlgl.GetTextureIdDefault();
        }
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        // Multiplied before the mipmaps are made, so that the colour of transparent pixels doesn't
        // bleed into the smaller levels.
        Raylib.ImageAlphaPremultiply(ref image);
        var loaded = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
        // Pictures are often shown smaller than they were drawn.
        Raylib.GenTextureMipmaps(ref loaded);
        Raylib.SetTextureFilter(loaded, TextureFilter.Trilinear);
        Raylib.SetTextureWrap(loaded, texture.Repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
        return loaded.Id;
    }

    private static uint LoadPixels(Graphics.Texture texture)
    {
        fixed (byte* pixels = texture.Pixels)
        {
            var id = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
            var made = new Texture2D { Id = id, Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            // There is only one level here, so there are no mipmaps to blend between.
            Raylib.SetTextureFilter(made, TextureFilter.Bilinear);
            Raylib.SetTextureWrap(made, texture.Repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
            return id;
        }
    }

    private static void Update(Graphics.Texture texture, Entry entry)
    {
        entry.Version = texture.Version;
        var (first, count) = texture.TakeChangedRows();
        if (count <= 0 || texture.Pixels == null) return;
        // A pixel has 4 bytes: with a width of 256, row 10 begins at byte 10240.
        fixed (byte* pixels = texture.Pixels)
            Rlgl.UpdateTexture(entry.Id, 0, first, texture.Width, count, PixelFormat.UncompressedR8G8B8A8, pixels + first * texture.Width * 4);
    }
}
