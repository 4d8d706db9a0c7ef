/*
 * Draws a line mark: it turns to the shot's direction, stretches the body as far as the room
 * allows and sets the arrowhead at the end. Position and width must be set before SetPointTo,
 * which reads both.
 */
using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>An arrow that shows where a shot will fly.</summary>
public sealed class EarlyWarningLine : EarlyWarning
{
    private const float HeadWidth = 0.9f;
    private const float HeadShare = 1.4f;

    private WorldSprite arrow = null!;
    private WorldSprite body = null!;

    public override void SetPointTo(Vector3 direction, float length)
    {
        direction.Y = 0;
        // A direction without a flat part can't be faced, so the old facing stays.
        if (direction != Vector3.Zero) Transform.Forward = direction;
        length = BattleManager.RoomGenerate.TruncateVector(Transform.Position, direction, length);
        body.DrawSize = new(length, width);
        // The head is 1.4 times as wide as the line but at least 0.9: width 0.5 gives 0.9, width 1
        // gives 1.4.
        arrow.DrawSize = arrow.DrawSize with { Y = MathF.Max(HeadWidth, width * HeadShare) };
        arrow.Transform.LocalPosition = arrow.Transform.LocalPosition with { Z = length };
    }
}
