/*
 * Plays the move from the stage before to a newly unlocked one. AnimationTo blocks touches, sets
 * the globe to the old stage and starts a timed sequence; Fly turns the globe and moves the
 * balloon, and Land restores the screen. Land runs both at the natural end and from StopAnimation,
 * so whatever AnimationTo hides or blocks must be undone there.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The way to a new stage: its flag rises, and a balloon flies there.</summary>
public sealed partial class WorldMapUI
{
    private const float AnimationTime = 4;
    private const float EffectAt = 0.5f;
    private const float FlagAfter = 0.15f;
    private const float FlightAfter = 0.85f;
    private const float RestTime = 0.5f;

    private Tween? unlocking;

    private bool IsUnlocking => unlocking is { IsActive: true };

    private void AnimationTo(int newUnlockStageID)
    {
        var (old, next) = (MapCourse.GetRotation(newUnlockStageID - 1), MapCourse.GetRotation(newUnlockStageID));
        var (oldMap, newMap) = (maps[old.Map], maps[next.Map]);
        FullScreenBlockUI.Show();
        SetUIElementState(false);
        ShowAround(old.Map, next.Map);
        // This goes before the path and flag calls below, because it clears the paths and flags of
        // the segments it shows.
        mapContainer.LocalAngles = new(0, 0, old.Angle);
        oldMap.SetPathHeadVisible(old.Map != 0);
        oldMap.SetPathTailVisible(old.Stage == MapCourse.MapStageModBase - 1);
        PlaceBalloonContainer(oldMap);
        balloon.SceneObject.SetActive(false);
        battleTip.SceneObject.SetActive(false);
        oldMap.RefreshStage(newUnlockStageID - 1);
        oldMap.RefreshPatrolBox();
        KeepUpright();
        // The waits add up: effect at 0.5 s, flags at 0.65, take-off at 1.5, arrival at 5.5 and
        // Land at 6 s. For stage 4 the old segment goes from 2 flags to 3.
        unlocking = Tweening.Sequence()
            .Wait(EffectAt).Append(() =>
            {
                unlockEffect.Position = oldMap.stageList[old.Stage].Transform.Position;
                unlockEffect.SceneObject.SetActive(true);
            })
            .Wait(FlagAfter).Append(() =>
            {
                oldMap.RefreshStage(newUnlockStageID);
                oldMap.RefreshPatrolBox();
            })
            .Wait(FlightAfter).Append(() => Fly(oldMap, old.Stage, newMap, next.Angle))
            .Wait(AnimationTime).Append(() =>
            {
                (currentMap, currentMapData) = (newMap, next);
                PlaceBalloonContainer(newMap);
                PlaceBattleTip(newMap, next.Stage);
                // PlaceBattleTip has just switched the tip on; it stays hidden until Land.
                battleTip.SceneObject.SetActive(false);
            })
            .Wait(RestTime).Unscaled().OnEnd(Land).For(this);
    }

    private void Fly(WorldMap oldMap, int stage, WorldMap newMap, float angle)
    {
        if (newMap != oldMap)
        {
            newMap.RefreshStage(0);
            newMap.RefreshPatrolBox();
        }
        mapContainer.TurnTo(new(0, 0, angle), AnimationTime).Ease(Ease.Linear).Unscaled();
        // From the last stage of a segment this reads the entry after it, so MapStageIndexArray
        // needs one more entry than there are stages. Without a way the globe turns alone.
        var way = oldMap.Waypoints.GetLocalWaypoints(MapCourse.MapStageIndexArray[stage], MapCourse.MapStageIndexArray[stage + 1]) ?? [];
        if (way.Length == 0) return;
        balloon.LocalPosition = way[0];
        balloon.SceneObject.SetActive(true);
        balloon.LocalMoveAlong(way, AnimationTime).Ease(Ease.Linear).OnStep(KeepUpright).Unscaled();
    }

    private void Land()
    {
        // From here on IsUnlocking is false, so drags and language changes work again.
        unlocking = null;
        unlockEffect.SceneObject.SetActive(false);
        balloon.SceneObject.SetActive(false);
        battleTip.SceneObject.SetActive(true);
        KeepUpright();
        SetUIElementState(true);
        FullScreenBlockUI.Hide();
        UISystem.Get<GuideUI>()?.ShowCurrentStep();
    }

    // Whatever takes the player away, the next screen must hear touches.
    private void StopAnimation()
    {
        if (!IsUnlocking) return;
        unlocking!.Kill();
        Tweening.Kill(mapContainer);
        Tweening.Kill(balloon);
        Land();
    }
}
