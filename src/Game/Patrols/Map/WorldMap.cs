namespace GameFramework;

/// <summary>One segment of the globe: seven stages on a road.</summary>
public sealed class WorldMap : Component
{
    private MapRoad road = null!;
    private MapRoad pathHead = null!;
    private MapRoad pathTail = null!;

    /// <summary>In the order of the road.</summary>
    [Authored] public List<WorldMapStage> stageList = [];

    public WaypointsComponent Waypoints { get; private set; } = null!;

    /// <summary>Explains a box that is tapped.</summary>
    internal PatrolInfoPanel? patrolInfoPanel;

    /// <summary>The way here from the segment before.</summary>
    public void SetPathHeadVisible(bool isVisible) => pathHead.SceneObject.SetActive(isVisible);

    /// <summary>The way on to the next one.</summary>
    public void SetPathTailVisible(bool isVisible) => pathTail.SceneObject.SetActive(isVisible);

    /// <summary>Hoists the flags of the stages before the furthest one; none for 0.</summary>
    public void RefreshStage(int latestUnlockStageID)
    {
        var passed = latestUnlockStageID <= 0 ? 0 : (latestUnlockStageID - 1) % MapCourse.MapStageModBase;
        for (var i = 0; i < stageList.Count; i++)
            stageList[i].SetStageContent(i < passed, MainStageModel.GetStageName(i + 1));
    }

    public void RefreshPatrolBox()
    {
        for (var i = 0; i < stageList.Count; i++)
        {
            var stage = stageList[i];
            stage.RefreshPatrolBox(i + 1);
            if (stage.BoxItem is not { } box) continue;
            box.Event_OnClickBox -= Item_Event_OnClickBox;
            box.Event_OnClickBox += Item_Event_OnClickBox;
        }
    }

    public void KeepStageRotationIdentity()
    {
        foreach (var stage in stageList)
            stage.KeepRotateIdentity();
    }

    protected override void OnCreated()
    {
        Waypoints = GetComponent<WaypointsComponent>()!;
        Waypoints.Points = [.. MapCourse.Points];
        road.Lay(MapCourse.Stretch(0, MapCourse.MapStageModBase - 1));
        pathHead.Lay(MapCourse.Stretch(MapCourse.MapStageModBase - 1, MapCourse.MapStageModBase, MapCourse.MapDegree));
        pathTail.Lay(MapCourse.Stretch(MapCourse.MapStageModBase - 1, MapCourse.MapStageModBase));
        for (var i = 0; i < stageList.Count; i++)
            stageList[i].Transform.LocalPosition = MapCourse.Points[MapCourse.MapStageIndexArray[i]];
    }

    private void Item_Event_OnClickBox(PatrolBoxItem item)
    {
        if (item.GameData is not { } box || patrolInfoPanel is not { } panel) return;
        panel.SceneObject.SetActive(true);
        panel.Init(box);
    }
}
