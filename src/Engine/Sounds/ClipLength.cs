using System.Buffers.Binary;

namespace Zelk.Sounds;

/// <summary>How long a sound file plays, in seconds, found without decoding it. 0 for a file that is none.</summary>
internal static class ClipLength
{
    // Kilobits a second of layer III, by the four bits of a frame's head: first version 1, then version 2.
    private static readonly int[][] Mp3Rates =
    [
        [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320, 0],
        [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160, 0],
    ];

    private static readonly int[] Mp3Frequencies = [44100, 48000, 32000];

    public static float Measure(ReadOnlySpan<byte> file) =>
        file.StartsWith("RIFF"u8) ? OfWave(file) : file.StartsWith("OggS"u8) ? OfOgg(file) : OfMp3(file);

    private static float OfWave(ReadOnlySpan<byte> file)
    {
        var bytesPerSecond = 0;
        for (long at = 12; at + 8 <= file.Length;)
        {
            var part = file[(int)at..];
            var size = BinaryPrimitives.ReadUInt32LittleEndian(part[4..]);
            if (part.StartsWith("fmt "u8) && part.Length >= 20) bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(part[16..]);
            if (part.StartsWith("data"u8)) return bytesPerSecond <= 0 ? 0 : Math.Min(size, part.Length - 8) / (float)bytesPerSecond;
            at += 8 + size + (size & 1);
        }
        return 0;
    }

    // The last page says how many samples came before its end.
    private static float OfOgg(ReadOnlySpan<byte> file)
    {
        var head = file.IndexOf("\x01vorbis"u8);
        var last = file.LastIndexOf("OggS"u8);
        if (head < 0 || head + 16 > file.Length || last + 14 > file.Length) return 0;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(head + 12)..]);
        return rate <= 0 ? 0 : BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]) / (float)rate;
    }

    // Frames may differ in rate, so all of them are counted; each says where the next one begins.
    private static float OfMp3(ReadOnlySpan<byte> file)
    {
        var seconds = 0.0;
        for (var at = AfterTag(file); at + 4 <= file.Length;)
        {
            var head = BinaryPrimitives.ReadUInt32BigEndian(file[at..]);
            var version = head >> 19 & 3;
            var rate = Mp3Rates[version == 3 ? 0 : 1][head >> 12 & 15];
            if (head >> 21 != 0x7FF || version == 1 || (head >> 17 & 3) != 1 || rate == 0 || (head >> 10 & 3) == 3)
            {
                at++;
                continue;
            }
            var samplesPerSecond = Mp3Frequencies[head >> 10 & 3] >> (version == 3 ? 0 : version == 2 ? 1 : 2);
            var samples = version == 3 ? 1152 : 576;
            at += samples / 8 * rate * 1000 / samplesPerSecond + (int)(head >> 9 & 1);
            seconds += samples / (double)samplesPerSecond;
        }
        return (float)seconds;
    }

    // Titles and pictures stand in front, with their size in four groups of seven bits.
    private static int AfterTag(ReadOnlySpan<byte> file) =>
        file.StartsWith("ID3"u8) && file.Length > 10 ? 10 + (file[6] << 21 | file[7] << 14 | file[8] << 7 | file[9]) : 0;
}
