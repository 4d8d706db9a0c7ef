/*
 * Turns the text of a clip set into a ClipSet in one pass over its lines. A "clip" line only opens
 * a clip: its words wait in head and the tracks below it gather in tracks, until the next "clip"
 * line or the end of the text has Finish build the clip from both. Format errors on a line are
 * thrown again with the path and the line's number.
 */
using System.Globalization;
using System.Numerics;
using Zelk.Assets;

namespace Zelk.Animation;

/// <summary>
/// Reads NAME.clips. "base OTHER" takes over another set; "clip NAME SECONDS [loop] [like OTHER]" begins a clip, whose lines are
/// "PART move|turn|size|show TIME:VALUE TIME:VALUE ..." and come to those of the other one. A later clip replaces an earlier one of its name.
/// </summary>
internal static class ClipFile
{
    public static ClipSet Read(AssetPlace place)
    {
        var clips = new List<Clip>();
        var tracks = new List<Track>();
        string[] head = [];
        var line = 0;
        foreach (var text in place.Text.Split('\n'))
        {
            line++;
            var words = text.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                switch (words[0])
                {
                    case "base":
                        clips.AddRange(AssetLookup.Get<ClipSet>(words[1]) ?? throw new FormatException($"there are no clips \"{words[1]}\""));
                        break;
                    case "clip":
                        // The clip before must be closed first: that empties tracks for the new
                        // one and lets "like" find the clip that just ended.
                        Finish();
                        head = words;
                        // Finish needs the length only later; reading it here reports a bad number
                        // with its own line.
                        _ = Number(words[2]);
                        if (words is [.., "like", var other])
                            tracks.AddRange(clips.Find(clip => clip.Name == other)?.Tracks ?? throw new FormatException($"there is no clip \"{other}\" before it"));
                        break;
                    default:
                        tracks.Add(ReadTrack(words, head.Contains("loop") ? Number(head[2]) : 0));
                        break;
                }
            }
            catch (Exception exception) when (exception is FormatException or IndexOutOfRangeException or ArgumentException)
            {
                throw new InvalidDataException($"{place.Path}({line}): {exception.Message}");
            }
        }
        Finish();
        return new(place.Name, [.. clips]);

        void Finish()
        {
            if (head.Length == 0) return;
            var made = new Clip(head[1], Number(head[2]), head.Contains("loop"), [.. tracks]);
            tracks.Clear();
            var known = clips.FindIndex(clip => clip.Name == made.Name);
            // Replacing in place keeps the order, and so which clip is first: Animator falls back
            // to that one.
            if (known >= 0) clips[known] = made;
            else clips.Add(made);
        }
    }

    /// <summary>
    /// With a loop of 1 second, keys at 0, 0.5 and 1 become those at 0 and 0.5, and Track.At finds
    /// the first again at 1. A loop of 0 keeps all keys.
    /// </summary>
    private static Track ReadTrack(string[] words, float loop)
    {
        var keys = new (float, Vector3)[words.Length - 2];
        if (keys.Length == 0) throw new FormatException("a track needs keys");
        for (var i = 0; i < keys.Length; i++)
        {
            var parts = words[i + 2].Split(':');
            var values = parts[1].Split(',');
            // A single number counts for all three axes: "0.5:2" gives (2, 2, 2) at 0.5.
            keys[i] = (Number(parts[0]), values.Length == 1 ? new(Number(values[0])) : new(Number(values[0]), Number(values[1]), Number(values[2])));
        }
        // The end of a loop is its beginning: a key there counts once.
        if (loop > 0 && keys.Length > 1 && keys[^1].Item1 >= loop - 1e-4f && keys[0].Item1 <= 1e-4f) keys = keys[..^1];
        return new(words[0], Enum.Parse<Channel>(words[1], ignoreCase: true), keys);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
