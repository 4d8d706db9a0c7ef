using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>A trap that runs to and fro on its track, and shows how far on the ground.</summary>
public sealed class EntityObstacleSaw : EntityObstacleTrap
{
    private const float speed = 3;
    private const float GrooveWidth = 0.42f;
    private const float GrooveHeight = 0.01f;

    private WorldSprite groove = null!;

    private Vector3 startPos;
    private Vector3 endPos;
    private float duration;
    private float timer;
    private bool moveForward = true;

    /// <summary>Sends it off from where it stands.</summary>
    public void Init(Vector3 end)
    {
        (startPos, endPos, moveForward, timer) = (Transform.Position, end, true, 0);
        duration = Vector3.Distance(startPos, endPos) / speed;
        LayGroove();
    }

    public override void UpdateProcess()
    {
        if (duration <= 0) return;
        timer += Clock.Delta;
        var way = Math.Clamp(timer / duration, 0, 1);
        Transform.LocalPosition = Vector3.Lerp(startPos, endPos, moveForward ? way : 1 - way);
        PlaceGroove();
        if (way >= 1) (moveForward, timer) = (!moveForward, 0);
    }

    private void LayGroove()
    {
        groove.DrawSize = new(Vector3.Distance(startPos, endPos) + GrooveWidth, GrooveWidth);
        groove.Transform.LocalAngles = new(90, startPos.X == endPos.X ? 90 : 0, 0);
        PlaceGroove();
    }

    // It lies still while the saw runs.
    private void PlaceGroove() => groove.Transform.Position = ((startPos + endPos) / 2) with { Y = GrooveHeight };
}
