using System.Buffers.Binary;
using Zelk.Assets;

namespace Zelk.Sounds;

/// <summary>A sound from a file: wav, ogg or mp3.</summary>
/// <param name="File">The encoded content; its first bytes tell the kind.</param>
public sealed record AudioClip(string Name, byte[] File)
{
    /// <summary>In seconds, read from the file without decoding it.</summary>
    public float Length { get; } = MeasureLength(File);

    /// <summary>What the sound output keeps for this clip.</summary>
    public object? Handle { get; set; }

    internal static AudioClip Read(AssetPlace place) => new(place.Name, place.Bytes);

    private static float MeasureLength(ReadOnlySpan<byte> file)
    {
        if (file.StartsWith("RIFF"u8)) return MeasureWave(file);
        if (file.StartsWith("OggS"u8)) return MeasureOgg(file);
        // Without a table of contents an mp3's length follows from its size, at the usual 128 kbit/s.
        return file.Length / 16000f;
    }

    private static float MeasureWave(ReadOnlySpan<byte> file)
    {
        var bytesPerSecond = 0;
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            if (file[at..].StartsWith("fmt "u8)) bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 16)..]);
            if (file[at..].StartsWith("data"u8)) return bytesPerSecond == 0 ? 0 : Math.Min(size, file.Length - at - 8) / (float)bytesPerSecond;
            if (size < 0) break;
            at += 8 + size + (size & 1);
        }
        return 0;
    }

    // The last page says how many samples came before its end.
    private static float MeasureOgg(ReadOnlySpan<byte> file)
    {
        var head = file.IndexOf("\x01vorbis"u8);
        var last = file.LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > file.Length || last + 14 > file.Length) return 0;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(head + 12)..]);
        return rate <= 0 ? 0 : BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]) / (float)rate;
    }
}
