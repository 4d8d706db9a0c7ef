/*
 * Encodes a clip in two steps: ToWave lays it out as a 16-bit PCM wave file in memory, and Write
 * puts that into a temporary file for oggenc to read. The temporary file lies beside the target
 * and is deleted even when the encoder fails.
 */
using System.Buffers.Binary;

namespace Zelk.Content.Sounds;

/// <summary>Writes clips as Ogg Vorbis through the encoder of Debian's `vorbis-tools`.</summary>
public static class OggFile
{
    /// <summary>The same clip gives the same bytes, so the stream's number is fixed.</summary>
    public static void Write(string path, Clip clip, double quality)
    {
        var wave = Path.ChangeExtension(path, ".tmp.wav");
        try
        {
            File.WriteAllBytes(wave, ToWave(clip));
            Helper.Run("oggenc", "--quiet", "--serial", "1", "--quality", quality.ToString(), "--output", path, wave);
        }
        finally
        {
            File.Delete(wave);
        }
    }

    private static byte[] ToWave(Clip clip)
    {
        const int HeaderLength = 44;
        var channels = clip.Channels.Length;
        // Two bytes a sample: one second in stereo takes 44 + 44100 * 2 * 2 = 176444 bytes.
        var bytes = new byte[HeaderLength + clip.Length * channels * 2];
        var header = bytes.AsSpan(0, HeaderLength);
        "RIFF"u8.CopyTo(header);
        // This size leaves out the 8 bytes of the RIFF mark and of the field itself.
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], bytes.Length - 8);
        "WAVEfmt "u8.CopyTo(header[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(header[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(header[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(header[24..], Clip.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(header[28..], Clip.Rate * channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(header[32..], (short)(channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(header[34..], 16);
        "data"u8.CopyTo(header[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(header[40..], bytes.Length - HeaderLength);

        var position = HeaderLength;
        // Samples that sound together lie together: left 0, right 0, left 1, right 1.
        for (var i = 0; i < clip.Length; i++)
            foreach (var channel in clip.Channels)
            {
                // A sample of 1 becomes 32767; 1.2 would be 39320, which a short can't hold, and
                // is clamped to 32767.
                var sample = (short)Math.Clamp(MathF.Round(channel[i] * short.MaxValue), short.MinValue, short.MaxValue);
                BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(position), sample);
                position += 2;
            }
        return bytes;
    }
}
