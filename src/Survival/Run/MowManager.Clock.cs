using Zelk.Tweens;

namespace GameFramework;

/// <summary>The run's clock, the view that widens with it, and the win when it is over.</summary>
public sealed partial class MowManager
{
    public const float CameraOrthographicSizeStart = 7;
    public const float CameraOrthographicSizeEnd = 12.8f;

    // The share of the run after which the view is as wide as it gets.
    private const float WidestAt = 0.618f;
    private const float ZoomSeconds = 2;

    private Tween? cameraSizeTween;
    private bool isCameraSizeAnimating;

    /// <summary>Asks for the view that belongs to the time. While it still widens, the request is lost.</summary>
    public static bool TriggerRefreshCameraSize { get; set; }

    protected override void OnUpdate()
    {
        MowInGameModel.Record();
        if (!MowInGameModel.IsClockRunning || MowPlayer.Default is { IsDead: true }) return;
        data.GameTime.Value += Clock.Delta;
        if (TriggerRefreshCameraSize)
        {
            TriggerRefreshCameraSize = false;
            Zoom();
        }
        if (data.GameTime.Value >= MowInGameModel.MowGameEndTime && MowInGameModel.BossCount <= 0) MowInGameModel.OnMowBattleEndReq(true);
    }

    private void InitCamera()
    {
        isCameraSizeAnimating = false;
        if (mowCamera != null) mowCamera.HalfHeight = CameraOrthographicSizeStart;
        OnViewChanged();
    }

    private void Zoom()
    {
        if (mowCamera == null || isCameraSizeAnimating) return;
        var share = Math.Clamp(data.GameTime.Value / (MowInGameModel.MowGameEndTime * WidestAt), 0, 1);
        var target = float.Lerp(CameraOrthographicSizeStart, CameraOrthographicSizeEnd, share);
        if (target == mowCamera.HalfHeight) return;
        isCameraSizeAnimating = true;
        cameraSizeTween = Tweening.To(() => mowCamera.HalfHeight, size => mowCamera.HalfHeight = size, target, ZoomSeconds)
            .Ease(Ease.Linear).For(mowCamera).OnStep(OnViewChanged).OnEnd(() => (cameraSizeTween, isCameraSizeAnimating) = (null, false));
    }

    private void OnViewChanged()
    {
        mowCameraController?.RefreshEdgeLimit();
        mowCameraController?.ApplyCameraLimit();
        MowPlayer.Default?.EnemySpawner?.RefreshSpawnPosition();
    }
}
