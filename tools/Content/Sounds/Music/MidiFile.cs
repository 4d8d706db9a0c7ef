/*
 * Turns one part's notes into the bytes of a single-track MIDI file. Write creates an instance for
 * one file, and SetUp, Play and ToBytes run on it in that order. The first two collect events with
 * absolute ticks in any order; ToBytes sorts them and stores the distances between them. Repeated
 * passes share the same timing, so that Orchestra can cut a loop out of the middle one.
 */
using System.Buffers.Binary;

namespace Zelk.Content.Sounds;

/// <summary>Writes the notes of one part as a standard MIDI file, played through several times.</summary>
public sealed class MidiFile
{
    /// <summary>
    /// Channels count from 0 here, so this is General MIDI's percussion channel 10.
    /// </summary>
    private const int DrumChannel = 9;
    private const int TicksPerBeat = 960;
    /// <summary>
    /// Silence before the end of the track, which leaves the last notes time to ring out.
    /// </summary>
    private const double TailSeconds = 6;

    /// <summary>
    /// Order settles ties within a tick: tempo 0, program 1, controls 2, key up 3, key down 4. A
    /// key is thus released before it is struck again.
    /// </summary>
    private readonly List<(long Tick, int Order, byte[] Message)> events = [];
    /// <summary>
    /// Seeded from the letters of the part's name, so the same score gets the same small timing
    /// errors on every run.
    /// </summary>
    private readonly Random hands;
    private readonly Score score;
    private readonly Part part;
    private readonly int channel;

    private MidiFile(Score score, Part part) => (this.score, this.part, channel, hands) = (score, part, part.IsDrum ? DrumChannel : 0, new(part.Name.Sum(letter => letter)));

    public static byte[] Write(Score score, Part part, IEnumerable<Note> notes, int passes)
    {
        var file = new MidiFile(score, part);
        file.SetUp();
        file.Play(notes, passes);
        return file.ToBytes();
    }

    private void SetUp()
    {
        // Microseconds per beat, sent as three bytes: tempo 120 gives 500000, or 07 A1 20.
        var microseconds = (int)Math.Round(60_000_000 / score.Tempo);
        events.Add((0, 0, [0xFF, 0x51, 3, (byte)(microseconds >> 16), (byte)(microseconds >> 8), (byte)microseconds]));
        events.Add((0, 1, [(byte)(0xC0 | channel), (byte)(part.IsDrum ? score.Kit : part.Instrument)]));
        // Volume, pan, reverb and chorus. Pan runs from -64 to 63, so adding 64 fills the range 0
        // to 127.
        Control(7, 100);
        Control(10, 64 + part.Pan);
        Control(91, part.Room);
        Control(93, 0);
    }

    private void Control(byte number, int value) => events.Add((0, 2, [(byte)(0xB0 | channel), number, (byte)value]));

    private void Play(IEnumerable<Note> notes, int passes)
    {
        // Grouped by key because a note has to make way for the next one on its own key, not for
        // others.
        foreach (var voice in notes.GroupBy(note => note.Key))
        {
            // Ticks are drawn once, before the passes, so each pass repeats them exactly.
            var played = voice.OrderBy(note => note.Start).Select(note => (Note: note, Tick: StartTick(note))).ToList();
            for (var pass = 0; pass < passes; pass++)
                for (var i = 0; i < played.Count; i++)
                {
                    var (note, tick) = played[i];
                    var passStart = (long)(pass * score.TotalBeats * TicksPerBeat);
                    // The first pass has nothing before it for a note that begins early.
                    var start = Math.Max(1, passStart + tick);
                    var end = start + Math.Max(60, (long)(note.Length * part.Gate * TicksPerBeat));
                    // A key must be up before it can be struck again.
                    var next = i + 1 < played.Count ? passStart + played[i + 1].Tick
                        : (long)((pass + 1) * score.TotalBeats * TicksPerBeat) + played[0].Tick;
                    // A note of one beat with gate 1 from tick 960 would end at 1920; if its key
                    // is struck again then, it ends at 1910. It keeps at least one tick.
                    end = Math.Max(start + 1, Math.Min(end, next - 10));
                    events.Add((start, 4, [(byte)(0x90 | channel), (byte)note.Key, (byte)note.Velocity]));
                    events.Add((end, 3, [(byte)(0x80 | channel), (byte)note.Key, 64]));
                }
        }
    }

    private long StartTick(Note note)
    {
        // Swing delays notes halfway through a beat: with swing 0.1, beat 2.5 becomes 2.6.
        var beat = note.Start;
        if (score.Swing > 0 && Math.Abs(beat % 1 - 0.5) < 0.01)
            beat += score.Swing;
        var unevenness = !part.IsDrum ? 0.006 : 0.003;
        // Up to 6 ms early or late, 3 for drums, less the speaking time. The result can be
        // negative, which Play catches in the first pass.
        var seconds = (hands.NextDouble() - 0.5) * 2 * unevenness - part.SpeakingSeconds;
        return (long)Math.Round((beat + seconds * score.Tempo / 60) * TicksPerBeat);
    }

    private byte[] ToBytes()
    {
        var track = new List<byte>();
        var now = 0L;
        foreach (var (tick, _, message) in events.OrderBy(entry => entry.Tick).ThenBy(entry => entry.Order))
        {
            WriteLength(track, tick - now);
            track.AddRange(message);
            now = tick;
        }
        WriteLength(track, (long)(TailSeconds * score.Tempo / 60 * TicksPerBeat));
        track.AddRange([0xFF, 0x2F, 0]);

        // The header takes 14 bytes and the track's opening 8. Bytes 8 and 9 stay zero, which
        // means format 0, a single track.
        var bytes = new byte[22 + track.Count];
        "MThd"u8.CopyTo(bytes);
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(4), 6);
        BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(10), 1);
        BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(12), TicksPerBeat);
        "MTrk"u8.CopyTo(bytes.AsSpan(14));
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(18), track.Count);
        track.CopyTo(bytes, 22);
        return bytes;
    }

    private static void WriteLength(List<byte> track, long value)
    {
        // Seven bits a byte, highest first, with the top bit set on all but the last: 960 becomes
        // 87 40. Leading empty groups are left out.
        for (var shift = 28; shift > 0; shift -= 7)
            if (value >> shift > 0)
                track.Add((byte)(value >> shift & 0x7F | 0x80));
        track.Add((byte)(value & 0x7F));
    }
}
