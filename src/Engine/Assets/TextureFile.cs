using System.Buffers.Binary;
using Zelk.Graphics;

namespace Zelk.Assets;

/// <summary>Pictures from files. Only the size is read at once; the window decodes the rest when it first draws the texture.</summary>
internal static class TextureFile
{
    public static Texture Read(AssetPlace place)
    {
        var (width, height) = SizeOf(place.Bytes, place.Path);
        // Pictures made to be laid side by side say so in their name.
        var texture = new Texture(place.Name, width, height) { File = () => place.Bytes, Repeats = place.Name.EndsWith("Tile", StringComparison.Ordinal) };
        Texture.Named?.Invoke(texture);
        return texture;
    }

    private static (int Width, int Height) SizeOf(ReadOnlySpan<byte> file, string path)
    {
        ReadOnlySpan<byte> png = [0x89, (byte)'P', (byte)'N', (byte)'G'];
        if (file.Length > 24 && file.StartsWith(png))
            return (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]));
        for (var at = 2; at + 9 < file.Length && file[at] == 0xFF;)
        {
            var marker = file[at + 1];
            if (marker is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return (BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]), BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..]));
            at += 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]);
        }
        throw new InvalidDataException(path + " is neither a PNG nor a JPEG picture.");
    }
}
