/*
 * Parses a sheet's JSON and files its clips in clipDict under the clip's name, each entry an array
 * with one slot per direction. The constructor passes every clip to Add, which splits its name,
 * cuts its frames into sprites and fills the slot, plus the mirrored slot for a right-hand
 * direction. Slots that nothing fills stay null, so readers must check them.
 */
using System.Globalization;
using System.Text.Json;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>The clips of one sheet by name and direction. What looks to the left is mirrored from the right unless the sheet draws it.</summary>
public sealed class AnimationData
{
    public const int TotalDirection = 8;

    private const float PixelsPerUnit = 100;

    private readonly Texture texture;

    /// <exception cref="FormatException">The sheet's text is no description of clips.</exception>
    public AnimationData(string name, Texture texture, string json)
    {
        (this.name, this.texture) = (name, texture);
        foreach (var clip in JsonSerializer.Deserialize<Sheet>(json)?.clips ?? [])
            Add(clip);
    }

    public string name { get; }

    public Dictionary<string, AnimationClipData?[]> clipDict { get; } = [];

    private void Add(AnimationClipData read)
    {
        var parts = read.name.Split('_');
        // The name must be clip, underscore, direction: "move_2" becomes clip "move" in slot 2,
        // while "move" or "move_8" throws.
        if (parts.Length < 2 || !int.TryParse(parts[1], CultureInfo.InvariantCulture, out var direction) || direction is < 0 or >= TotalDirection)
            throw new FormatException($"The clip \"{read.name}\" of the sheet {name} has no direction");
        var clip = read with
        {
            clipName = parts[0],
            direction = direction,
            isLoop = parts[0] is nameof(MowMonsterAnimationName.move) or nameof(MowMonsterAnimationName.die),
            sprites = [.. read.frames.Select(Cut)],
        };
        if (!clipDict.TryGetValue(clip.clipName, out var directions)) clipDict[clip.clipName] = directions = new AnimationClipData?[TotalDirection];
        directions[direction] = clip;
        // Directions 1, 2 and 3 also fill 7, 6 and 5 with the same sprites flipped; 0 and 4 have
        // no mirror. The last write to a slot wins.
        if (direction is 1 or 2 or 3)
            directions[TotalDirection - direction] = clip with { direction = TotalDirection - direction, isFlipX = true };
    }

    /// <summary>
    /// The pivot is a fraction of the frame: with w 50 and ofx -25 its X is 0.5, with h 80 and ofy
    /// -60 its Y is 20 / 80 = 0.25.
    /// </summary>
    private Sprite Cut(FrameData frame) => new(name, texture, new(frame.x, frame.y, frame.w, frame.h), PixelsPerUnit / Zelk.Graphics.Flats.WorldSprite.UnitsPerMeter)
    {
        Pivot = new(MathF.Abs((float)frame.ofx / frame.w), MathF.Abs((float)(frame.ofy + frame.h) / frame.h)),
    };

    private sealed record Sheet(AnimationClipData[] clips);
}
