namespace GameFramework;

/// <summary>A trap that runs to and fro on its track.</summary>
public sealed class EntityObstacleSaw : EntityObstacleTrap
{
    private const float speed = 3;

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
    }

    public override void UpdateProcess()
    {
        if (duration <= 0) return;
        timer += Clock.Delta;
        var way = Math.Clamp(timer / duration, 0, 1);
        Transform.LocalPosition = Vector3.Lerp(startPos, endPos, moveForward ? way : 1 - way);
        if (way >= 1) (moveForward, timer) = (!moveForward, 0);
    }
}
