/*
 * Shows the globe as a ring of segments and lets the player turn it within the present one.
 * OnCreate clones the segments and subscribes to the box events; OnShow then either plays the
 * unlocking flight or goes straight to the furthest stage through RefreshContentTo. Both paths set
 * currentMap and currentMapData, which Turn and Refresh depend on. Dragging and scrolling feed one
 * speed, which OnUpdate wears down. While the flight runs, Turn does nothing, so the sequence
 * alone moves the globe.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Templates;

namespace GameFramework;

/// <summary>The globe with the lands of all stages. It turns to the furthest one, and patrols leave their boxes beside each.</summary>
public sealed partial class WorldMapUI : BaseUI, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    private const int NoKeysText = 1182121;
    private const float DegreesOfUnit = 1f / 20;
    private const float WheelSpeed = 25;
    private const float Friction = 5;

    /// <summary>
    /// The index is the segment's number on the globe, so the order of adding matters.
    /// </summary>
    private readonly List<WorldMap> maps = [];
    private SceneObject backgound = null!;
    private Transform mapContainer = null!;
    private Transform segments = null!;
    private Transform newTransParent = null!;
    private Transform balloonContainer = null!;
    private Transform balloon = null!;
    private Transform battleTip = null!;
    private Transform unlockEffect = null!;
    private Button backwardButton = null!;
    private Button battleButton = null!;
    private Button ChapterGiftBtn = null!;
    private Button quickOpenBtn = null!;
    private Button additionBtn = null!;
    private SceneObject canReceiveObj = null!;
    private PatrolInfoPanel patrolInfoPanel = null!;
    /// <summary>
    /// Stage counts from 0 within the segment; Angle is the turn of mapContainer that brings the
    /// stage into view.
    /// </summary>
    private (int Map, int Stage, float Angle) currentMapData;
    /// <summary>
    /// Null until the first content is shown; during a flight it changes only on arrival.
    /// </summary>
    private WorldMap? currentMap;
    private bool isDragging;
    /// <summary>
    /// In degrees per second.
    /// </summary>
    private float speed;
    private bool isAsking;

    static WorldMapUI() => Statics.Register(typeof(WorldMapUI), static () => ShouldPlayUnlockAnimation = false, isOfAccount: true);

    /// <summary>A battle has opened another stage: the next visit shows the way there.</summary>
    public static bool ShouldPlayUnlockAnimation { get; set; }

    internal Transform NewTransParent => newTransParent;

    public override void OnCreate()
    {
        CreateMaps();
        RedDotManager.Register(RedDotDefine.ChapterGiftBtn, ChapterGiftBtn.SceneObject, false);
        RedDotManager.Register(RedDotDefine.PatrolBoxsBtn, quickOpenBtn.SceneObject, false);
        backwardButton.OnClick.AddListener(Close);
        // The land with the swords is the one to fight in.
        battleButton.OnClick.AddListener(static () => UISystem.Get<MainUI>()?.ToHomeUI());
        ChapterGiftBtn.OnClick.AddListener(ChapterGiftPackUI.Open);
        quickOpenBtn.OnClick.AddListener(OnClickQuickOpen);
        additionBtn.OnClick.AddListener(OnClickAdditionBtn);
        // The model's events are static and outlive this screen, so OnDestroyed has to take back
        // each of these three.
        PatrolBoxModel.Event_OnUpdatePatrolBox += Refresh;
        PatrolBoxModel.Event_OnUpdatePatrolBoxs += Refresh;
        PatrolBoxModel.Event_OnUpdateOpenCallbackPatrolBox += RefreshQuickReceiveBtn;
    }

    public override void OnShow()
    {
        patrolInfoPanel.SceneObject.SetActive(false);
        var (stageID, isNew) = (MainStageModel.UnlockedStageID, ShouldPlayUnlockAnimation);
        // Cleared before either path runs, so one unlocking is shown once, even if the screen
        // closes midway.
        ShouldPlayUnlockAnimation = false;
        // Behind the first stage lies nothing to come from.
        if (isNew && stageID > 1) AnimationTo(stageID);
        else RefreshContentTo(stageID);
        RefreshQuickReceiveBtn();
    }

    public override void OnHide()
    {
        StopAnimation();
        unlockEffect.SceneObject.SetActive(false);
    }

    public override void OnLanguageChange()
    {
        // Fresh content would turn the globe and move the balloon's container under a running
        // flight.
        if (!IsUnlocking) RefreshContentTo(MainStageModel.UnlockedStageID);
    }

    public void Refresh()
    {
        if (UISystem.IsOpen<WorldMapUI>()) currentMap?.RefreshPatrolBox();
        RefreshQuickReceiveBtn();
    }

    /// <summary>Shows or hides all that lies over the globe.</summary>
    public void SetUIElementState(bool isShown) => backgound.SetActive(isShown);

    public void OnBeginDrag(PointerData pointer) => isDragging = true;

    public void OnDrag(PointerData pointer)
    {
        // Twenty canvas units make one degree, against the finger: 100 units to the right turn by
        // -5.
        var turn = -pointer.CanvasDelta.X * DegreesOfUnit;
        Turn(turn);
        // Moves 40% of the way to the latest pace, which evens out jerky input. A turn of -5
        // degrees in 0.02 s is a pace of -250, so from rest the speed becomes -100. The floor
        // keeps a frame of zero length from dividing by zero.
        speed = float.Lerp(speed, turn / Math.Max(Clock.UnscaledDelta, 0.001f), 0.4f);
    }

    public void OnEndDrag(PointerData pointer) => isDragging = false;

    /// <summary>
    /// A scroll of 1 adds 25 degrees per second, which glides about 5 degrees in all before
    /// friction ends it.
    /// </summary>
    public void OnScroll(PointerData pointer) => speed += (pointer.Scroll.X - pointer.Scroll.Y) * WheelSpeed;

    protected override void OnUpdate()
    {
        // A finger that rests takes the speed away.
        speed *= MathF.Exp(-Clock.UnscaledDelta * Friction * (isDragging ? 4 : 1));
        // During a drag OnDrag turns the globe itself; the speed only counts once the finger
        // lifts.
        if (!isDragging && MathF.Abs(speed) > 0.1f) Turn(speed * Clock.UnscaledDelta);
    }

    protected override void OnDestroyed()
    {
        PatrolBoxModel.Event_OnUpdatePatrolBox -= Refresh;
        PatrolBoxModel.Event_OnUpdatePatrolBoxs -= Refresh;
        PatrolBoxModel.Event_OnUpdateOpenCallbackPatrolBox -= RefreshQuickReceiveBtn;
    }

    private void CreateMaps()
    {
        if (AssetSystem.Load<WorldMap>("WorldMapSegment") is not { } template) return;
        for (var i = 0; i < MapCourse.MapCount; i++)
        {
            var map = template.Clone(segments);
            // The segments are laid out backwards, so turning the container by plus i times
            // MapDegree brings segment i to the top.
            map.Transform.LocalAngles = new(0, 0, -i * MapCourse.MapDegree);
            map.patrolInfoPanel = patrolInfoPanel;
            maps.Add(map);
        }
    }

    private void RefreshContentTo(int unlockedStageID)
    {
        currentMapData = MapCourse.GetRotation(unlockedStageID);
        (speed, isDragging) = (0, false);
        // This comes first because it wipes the flags and paths that are set below for the present
        // segment.
        ShowAround(currentMapData.Map, currentMapData.Map);
        mapContainer.LocalAngles = new(0, 0, currentMapData.Angle);
        currentMap = maps[currentMapData.Map];
        currentMap.SetPathHeadVisible(currentMapData.Map != 0);
        currentMap.RefreshStage(unlockedStageID);
        currentMap.RefreshPatrolBox();
        PlaceBalloonContainer(currentMap);
        balloon.SceneObject.SetActive(false);
        PlaceBattleTip(currentMap, currentMapData.Stage);
        KeepUpright();
    }

    // The far side of the globe can't be seen, and behind the last stage lies open sea.
    private void ShowAround(int from, int to)
    {
        for (var i = 0; i < maps.Count; i++)
        {
            // A neighbour shows only if its first stage has a name, but the target segment shows
            // regardless.
            var isNear = (IsNear(i, from) || IsNear(i, to)) && (i == to || MainStageModel.GetStageName(i * MapCourse.MapStageModBase + 1) != "");
            maps[i].SceneObject.SetActive(isNear);
            if (!isNear) continue;
            maps[i].RefreshStage(0);
            maps[i].SetPathHeadVisible(false);
            maps[i].SetPathTailVisible(false);
        }

        // Shifting by one maps the neighbour before, the segment itself and the one after to 0, 1
        // and 2, also across the seam. With 10 segments, 9 next to 0 gives 20 % 10 = 0 and is
        // near; 2 next to 0 gives 13 % 10 = 3 and is not.
        static bool IsNear(int map, int other) => (map - other + MapCourse.MapCount + 1) % MapCourse.MapCount <= 2;
    }

    private void PlaceBalloonContainer(WorldMap map)
    {
        // With the segment's own position and rotation, the container lets that segment's local
        // waypoints serve as local positions inside it.
        balloonContainer.Position = map.Waypoints.Transform.Position;
        balloonContainer.LocalRotation = map.Transform.LocalRotation;
    }

    private void PlaceBattleTip(WorldMap map, int stage)
    {
        battleTip.LocalPosition = map.Waypoints.GetLocalWaypoint(MapCourse.MapStageIndexArray[stage]);
        battleTip.SceneObject.SetActive(true);
    }

    private void KeepUpright()
    {
        // Turning the globe tilts what hangs on it, so this must follow every change of
        // mapContainer's angle. Hidden segments are left out; they are straightened after they
        // show again.
        foreach (var map in maps)
            if (map.SceneObject.IsActive) map.KeepStageRotationIdentity();
        balloon.Rotation = battleTip.Rotation = unlockEffect.Rotation = Quaternion.Identity;
    }

    /// <summary>Looks along the present segment, from its first stage to its last.</summary>
    private void Turn(float degrees)
    {
        if (currentMap == null || IsUnlocking) return;
        var middle = currentMapData.Map * MapCourse.MapDegree;
        // Brings the angle into -180 to 180 around the segment's middle before clamping, since
        // angles wrap: 350 with the middle at 0 becomes 890 % 360 - 180 = -10, not 350, which
        // would jump to the far limit.
        var angle = (mapContainer.LocalAngles.Z - middle + 540) % 360 - 180 + degrees;
        // StageRotation must run from its lowest to its highest angle, or Math.Clamp throws.
        mapContainer.LocalAngles = new(0, 0, middle + Math.Clamp(angle, MapCourse.StageRotation[0], MapCourse.StageRotation[^1]));
        KeepUpright();
    }

    private void RefreshQuickReceiveBtn() => canReceiveObj.SetActive(PatrolBoxModel.KeyCount > 0);

    private static void OnClickAdditionBtn()
    {
        if (!ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.PatrolBoxAddition)) UISystem.Show<PatrolBoxUI>();
    }

    private void OnClickQuickOpen()
    {
        if (isAsking || ModuleUnlockSystem.IsModuleLockedAndTips(ModuleName.PatrolBox)) return;
        if (PatrolBoxModel.KeyCount == 0)
        {
            TipsUIManager.ShowByTextID(NoKeysText);
            return;
        }
        isAsking = true;
        NetworkSystem.Send(GameProtocolNumber.CmdPatrolTreasureChestBatchOpenReq, callback: reply =>
        {
            // Released before the reply is judged, so a refused request leaves the button usable.
            isAsking = false;
            if (!reply.IsGranted()) return;
            foreach (var chest in reply.Message<PatrolTreasureChestBatchOpenResp>().TreasureChest)
                PatrolBoxModel.UpdatePatrolBox(chest);
            RefreshQuickReceiveBtn();
        });
    }
}
