using System.Globalization;
using System.Numerics;
using Raylib_cs;
using Zelk.Inputs;
using Zelk.Platform;

namespace Zelk.Desktop.Looking;

/// <summary>What the command line asks for: see docs/looking.md.</summary>
internal sealed class LookOptions
{
    private readonly List<(int Frame, Vector2 At, bool IsDown)> touches = [];
    private readonly SortedDictionary<int, string> shots = [];

    public int Width { get; private set; } = 720;

    public int Height { get; private set; } = 1280;

    public bool HasSize { get; private set; }

    /// <summary>Ends after so many frames; 0 goes on.</summary>
    public int Frames { get; private set; }

    public string? Open { get; private set; }

    public bool WantsReport { get; private set; }

    public bool IsSilent { get; private set; }

    /// <summary>Whether pictures are taken: the game then runs in its own time instead of the player's.</summary>
    public bool IsLooking => shots.Count > 0;

    public static LookOptions Read(string[] args)
    {
        var options = new LookOptions();
        for (var i = 0; i < args.Length; i++)
        {
            var (name, value) = (args[i], i + 1 < args.Length ? args[i + 1] : "");
            switch (name)
            {
                case "--fps": options.WantsReport = true; continue;
                case "--silent": options.IsSilent = true; continue;
                case "--size":
                    var size = value.Split('x');
                    (options.Width, options.Height, options.HasSize) = (int.Parse(size[0]), int.Parse(size[1]), true);
                    break;
                case "--frames": options.Frames = int.Parse(value); break;
                case "--open": options.Open = value; break;
                case "--shot": options.AddShot(value); break;
                case "--press": options.AddPress(value); break;
                case "--drag": options.AddDrag(value); break;
                default: throw new ArgumentException($"There is no option \"{name}\".");
            }
            i++;
        }
        if (options.Frames == 0 && options.IsLooking) options.Frames = options.shots.Keys.Max() + 1;
        return options;
    }

    /// <summary>Plays the touches that are due in a frame.</summary>
    public void Touch(int frame)
    {
        foreach (var (due, at, isDown) in touches)
            if (due == frame)
                InputState.Report(new(PointerData.Mouse, at * Display.Scale + (Display.PixelSize - Display.DesignSize * Display.Scale) / 2, isDown));
    }

    /// <summary>Takes the pictures that are due in a frame.</summary>
    public void Shoot(int frame)
    {
        if (!shots.TryGetValue(frame, out var file)) return;
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
    }

    // "file.png" or "file.png@frame".
    private void AddShot(string value)
    {
        var at = value.LastIndexOf('@');
        shots[at < 0 ? 20 : int.Parse(value[(at + 1)..])] = at < 0 ? value : value[..at];
    }

    // "x,y@frame" in design units from the upper left.
    private void AddPress(string value)
    {
        var (point, frame) = ReadPoint(value);
        touches.Add((frame, point, true));
        touches.Add((frame + 2, point, false));
    }

    // "x,y>x,y@frame".
    private void AddDrag(string value)
    {
        const int Steps = 12;
        var parts = value.Split('>');
        var (to, frame) = ReadPoint(parts[1]);
        var (from, _) = ReadPoint(parts[0] + "@0");
        for (var i = 0; i <= Steps; i++)
            touches.Add((frame + i, Vector2.Lerp(from, to, i / (float)Steps), true));
        touches.Add((frame + Steps + 1, to, false));
    }

    private static (Vector2 Point, int Frame) ReadPoint(string value)
    {
        var parts = value.Split('@');
        var numbers = parts[0].Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        return (new(numbers[0], Display.DesignSize.Y - numbers[1]), parts.Length > 1 ? int.Parse(parts[1]) : 5);
    }
}
