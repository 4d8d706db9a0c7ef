/*
 * Checks how long a clip plays and how its length is read from wave, ogg and mp3 data. The tests
 * build the files as byte arrays with just the fields a length needs and step the engine by
 * frames, 60 to the second, so no real time passes.
 */
using System.Buffers.Binary;
using Zelk.Objects;
using Zelk.Sounds;

namespace Zelk.Tests;

public class AudioTests : EngineTest
{
    [Fact]
    public void A_clip_ends_after_its_own_length_of_frames_unless_it_loops_or_waits()
    {
        var source = new SceneObject("source").AddComponent<AudioSource>();
        source.Clip = new AudioClip("Tone", Wave(1.2f));
        // 1.2 seconds are 72 frames: the clip still plays after 70 and has ended after 73.
        source.Play();
        Engine.StepFrames(70);
        Assert.True(source.IsPlaying);
        Engine.StepFrames(3);
        Assert.False(source.IsPlaying);

        source.Play();
        Engine.StepFrames(60);
        // The 100 paused frames must not count: 60 before and 10 after the pause make 70 of 72,
        // and three more end the clip.
        source.IsPaused = true;
        Engine.StepFrames(100);
        source.IsPaused = false;
        Engine.StepFrames(10);
        Assert.True(source.IsPlaying);
        Engine.StepFrames(3);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        Engine.StepFrames(200);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void The_length_of_a_clip_is_read_from_its_file()
    {
        Assert.Equal(0.5f, new AudioClip("wave", Wave(0.5f)).Length, 3);
        // The head says 8000 samples a second, the last page that 4000 of them came.
        byte[] ogg = [.. "OggS"u8, .. new byte[24], 1, .. "vorbis"u8, 0, 0, 0, 0, 1, 0x40, 0x1F, 0, 0, .. new byte[20], .. "OggS"u8, 0, 4, 0xA0, 0x0F, .. new byte[20]];
        // Both numbers stand low byte first: 40 1F is 0x1F40 = 8000, A0 0F is 0x0FA0 = 4000, and
        // 4000 / 8000 is half a second.
        Assert.Equal(0.5f, new AudioClip("ogg", ogg).Length, 3);
        // Frames of 128 and of 192 kbit/s in turn, behind a title of 300 bytes; each plays 1152 samples.
        var mp3 = new List<byte>([.. "ID3"u8, 3, 0, 0, 0, 0, 2, 44, .. new byte[300]]);
        // A frame takes 144 * bit rate / 44100 bytes, rounded down: 417 at 128 kbit/s and 626 at
        // 192, the four bytes of its head included.
        for (var i = 0; i < 100; i++)
            mp3.AddRange([0xFF, 0xFB, i % 2 == 0 ? (byte)0x90 : (byte)0xB0, 0, .. new byte[(i % 2 == 0 ? 417 : 626) - 4]]);
        // The frames have to be counted: 52150 bytes taken at the first frame's 128 kbit/s would
        // give about 3.26 seconds instead of 2.61.
        Assert.Equal(100 * 1152 / 44100f, new AudioClip("mp3", [.. mp3]).Length, 3);
        Assert.Equal(0, new AudioClip("nothing", [1, 2, 3]).Length);
    }

    /// <summary>
    /// Builds a head of 44 bytes and silent samples of one byte on one channel, so bytes and
    /// samples are the same count: 1.2 seconds give 9600.
    /// </summary>
    private static byte[] Wave(float seconds)
    {
        const int Rate = 8000;
        var size = (int)(Rate * seconds);
        var file = new byte[44 + size];
        "RIFF"u8.CopyTo(file);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        file[20] = file[22] = 1;
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), Rate);
        (file[32], file[34]) = (1, 8);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), size);
        return file;
    }
}
