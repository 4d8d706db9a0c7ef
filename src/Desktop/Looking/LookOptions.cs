using System.Globalization;
using System.Numerics;
using Zelk.Desktop.Playing;
using Zelk.Platform;

namespace Zelk.Desktop.Looking;

/// <summary>What the command line asks for: see docs/looking.md.</summary>
internal sealed class LookOptions
{
    private const int UsualFrames = 30;

    private readonly List<(string File, int Frame)> pictures = [];
    private readonly List<Gesture> gestures = [];
    private readonly List<(int Frame, string Text)> typed = [];
    private readonly List<(int Frame, Key Key)> keys = [];

    private ScriptedPlayer? player;

    /// <summary>The picture's or window's size in pixels, if one was asked for.</summary>
    public Vector2? Size { get; private set; }

    /// <summary>Ends after so many frames; 0 goes on.</summary>
    public int Frames { get; private set; }

    /// <summary>The template or scene to show instead of the game.</summary>
    public string? Open { get; private set; }

    public string? DataFolder { get; private set; }

    public bool WantsReport { get; private set; }

    public bool IsSilent { get; private set; }

    /// <summary>The world is painted the way graphics cards do, even if there is none.</summary>
    public bool PaintsAsCard { get; private set; }

    /// <summary>Frames take their time even where pictures are taken.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Pictures are taken: the window stays hidden, and the game runs as fast as it can, in steps of 1/60 s.</summary>
    public bool IsLooking => pictures.Count > 0;

    /// <summary>The command line plays the player; mouse and keyboard would only disturb it.</summary>
    public bool IsPlayed => IsLooking || player != null || gestures.Count + typed.Count + keys.Count > 0;

    /// <exception cref="LookException">Says what is wrong with the command line.</exception>
    public static LookOptions Read(string[] args)
    {
        var options = new LookOptions();
        for (var i = 0; i < args.Length; i++)
        {
            switch (args[i])
            {
                case "--fps": options.WantsReport = true; break;
                case "--silent": options.IsSilent = true; break;
                case "--live": options.IsLive = true; break;
                case "--card": options.PaintsAsCard = true; break;
                case "--play": options.player = new(); break;
                default:
                    if (i + 1 == args.Length) throw new LookException($"{args[i]} is no option, or lacks its value.");
                    options.Take(args[i], args[++i]);
                    break;
            }
        }
        if (options.Frames == 0 && options.IsLooking) options.Frames = Math.Max(options.pictures.Max(picture => picture.Frame), UsualFrames);
        return options;
    }

    /// <summary>Plays what the player does in a frame; the first one is 1.</summary>
    public void Play(int frame)
    {
        player?.Play();
        foreach (var gesture in gestures)
            gesture.Play(frame);
        foreach (var (due, text) in typed)
            if (due == frame)
                InputState.Type(text);
        foreach (var (due, key) in keys)
        {
            if (due == frame) InputState.Press(key);
            else if (due == frame - 1) InputState.Release(key);
        }
    }

    /// <summary>The file for the picture of a frame, if one is wanted.</summary>
    public string? PictureOf(int frame)
    {
        foreach (var picture in pictures)
            if (picture.Frame == frame || picture.Frame == 0 && frame == Frames)
                return picture.File;
        return null;
    }

    private void Take(string name, string value)
    {
        switch (name)
        {
            case "--open": Open = value; break;
            case "--data": DataFolder = value; break;
            case "--frames": Frames = Number(value); break;
            case "--size":
                var sides = value.Split('x');
                if (sides.Length != 2) throw new LookException($"{value} is no size such as 720x1280.");
                Size = new(Number(sides[0]), Number(sides[1]));
                break;
            case "--shot":
                var (file, shown, _) = Split(value, 0, 0);
                pictures.Add((file, shown));
                break;
            case "--press":
            case "--drag":
                var (way, start, length) = Split(value, 1, name == "--press" ? 3 : 15);
                gestures.Add(new(way.Split(':'), start, length));
                break;
            case "--type":
                var (text, due, _) = Split(value, 1, 0);
                typed.Add((due, text));
                break;
            case "--key":
                var (key, at, _) = Split(value, 1, 0);
                if (!Enum.TryParse<Key>(key, ignoreCase: true, out var known)) throw new LookException($"There is no key {key}: {string.Join(", ", Enum.GetNames<Key>())}.");
                keys.Add((at, known));
                break;
            default: throw new LookException($"There is no option {name}.");
        }
    }

    // "what@frame+length"; both numbers may be missing.
    private static (string What, int Frame, int Length) Split(string value, int frame, int length)
    {
        var at = value.LastIndexOf('@');
        if (at < 0) return (value, frame, length);
        var numbers = value[(at + 1)..].Split('+');
        return (value[..at], Number(numbers[0]), numbers.Length > 1 ? Number(numbers[1]) : length);
    }

    private static int Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0 ? number
            : throw new LookException($"{text} is no number above 0.");
}
