/*
 * Follows a target after the frame's updates, clamping the goal so the view stays on a map centred
 * on the origin. SetTarget derives the map's size from the chapter type and must come first, since
 * without a live target nothing moves. RefreshEdgeLimit turns that size and the screen's shape
 * into limits, and runs again whenever the screen's size changes.
 */
using Zelk.Graphics;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Keeps the hero in the middle of the view, and the view within the ground of corridors and arenas.</summary>
public sealed class MowCameraController : Component
{
    private const float CorridorWidth = 15.36f;
    private const float ArenaSide = 25.599998f;

    private static float leftLimit, bottomLimit, rightLimit, topLimit;

    private readonly Vector3 offset = new(0, 0, -15);
    private Transform? target;
    private Vector3 targetPos;
    private float targetX, targetY;
    private float mapWidth, mapHeight;
    private int chapterType;
    private Vector2 screen;

    /// <summary>The share of the way to the hero that the camera goes in a frame.</summary>
    [Authored] public float SmoothSpeed { get; set; } = 1;

    public void SetTarget(SceneObject followed)
    {
        target = followed.Transform;
        chapterType = TableDataSystem.GetSingleMowChapterTableData(MowManager.Data.MowChapterIdSelect.Value)?.Type ?? 1;
        (mapWidth, mapHeight) = chapterType switch
        {
            2 => (CorridorWidth, 0f),
            3 => (ArenaSide, ArenaSide),
            _ => (0f, 0f),
        };
        RefreshEdgeLimit();
    }

    public void RefreshEdgeLimit()
    {
        screen = Display.PixelSize;
        var halfHeight = GetComponent<Camera>()!.HalfHeight;
        // Half the view's width is its half height times the aspect: at half height 10 on 1080 by
        // 1920 that is 5.625, leaving 7.68 - 5.625 = 2.055 for a corridor. The floor of 0 centres
        // a view larger than the map and keeps the lower limit from exceeding the upper, on which
        // Math.Clamp would throw.
        rightLimit = Math.Max(0, mapWidth / 2 - halfHeight * screen.X / screen.Y);
        topLimit = Math.Max(0, mapHeight / 2 - halfHeight);
        (leftLimit, bottomLimit) = (-rightLimit, -topLimit);
    }

    /// <summary>
    /// Other chapter types have limits of 0, so clamping them too would pin the camera to the
    /// origin.
    /// </summary>
    public void ApplyCameraLimit()
    {
        if (chapterType is 2 or 3) JudgeAxisX();
        if (chapterType == 3) JudgeAxisY();
    }

    public void JudgeAxisX() => targetX = Math.Clamp(targetX, leftLimit, rightLimit);

    public void JudgeAxisY() => targetY = Math.Clamp(targetY, bottomLimit, topLimit);

    protected override void OnLateUpdate()
    {
        if (!target.IsAlive()) return;
        if (screen != Display.PixelSize)
        {
            RefreshEdgeLimit();
            MowPlayer.Default?.EnemySpawner?.RefreshSpawnPosition();
        }
        (targetX, targetY) = (target.Position.X, target.Position.Y);
        ApplyCameraLimit();
        // The Z of targetPos stays at its initial 0, so the offset alone sets the camera's depth.
        targetPos = new(targetX, targetY, targetPos.Z);
        // The share applies per frame, not per second: 1 arrives at once, 0.5 halves the remaining
        // distance each frame.
        Transform.Position += (targetPos + offset - Transform.Position) * Math.Clamp(SmoothSpeed, 0, 1);
    }
}
