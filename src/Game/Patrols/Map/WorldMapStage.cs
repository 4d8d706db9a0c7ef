/*
 * Draws one stage of the map and keeps its patrol box next to it. WorldMap calls SetStageContent
 * for the flag and name, and RefreshPatrolBox for the box, which is cloned once and then reused.
 * The box hangs under the map screen's NewTransParent and not under the stage, so its position is
 * copied over in OnLateUpdate and it is hidden when the stage is disabled.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A stage on the world map: its flag, its name, and the patrol box beside it.</summary>
public sealed class WorldMapStage : Component
{
    private const string PassedFlag = "D_Frame_Panel_flag_tongguo";
    private const string FurtherFlag = "D_Frame_Panel_flag_weitongguo";

    private static readonly Vector2 boxOffset = new(166, 10);

    private Image stageImage = null!;
    private Label stageNameText = null!;
    private SceneObject namePlate = null!;
    private bool isAsking;

    /// <summary>None before the stage has had a box to show.</summary>
    public PatrolBoxItem? BoxItem { get; private set; }

    public void SetStageContent(bool complete, string stageName)
    {
        stageImage.Sprite = SpriteAtlasSystem.GetSprite(complete ? PassedFlag : FurtherFlag, AtlasName.WorldMapAtlas);
        stageImage.SetNativeSize();
        stageNameText.Text = stageName;
        namePlate.SetActive(stageName != "");
        KeepRotateIdentity();
    }

    public void RefreshPatrolBox(int chapter)
    {
        var boxes = PatrolBoxModel.GetPatrolBoxGameData(chapter);
        if (BoxItem == null)
        {
            // A stage without box data gets no box until some comes; once cloned, the box stays,
            // and missing data reaches Init as an empty list.
            if (boxes == null || UISystem.Get<WorldMapUI>() is not { } map || AssetSystem.Load<PatrolBoxItem>("PatrolBoxItem") is not { } template) return;
            // All boxes lie above all segments.
            BoxItem = template.Clone(map.NewTransParent);
            BoxItem.Event_OnClickOpenBox += Item_Event_OnClickOpenBox;
        }
        BoxItem.Init(boxes ?? [], 0);
        RefreshPosition();
    }

    public void KeepRotateIdentity() => Transform.Rotation = Quaternion.Identity;

    public void RefreshPosition()
    {
        if (BoxItem is not { } box) return;
        // The world position is taken anew each time, so the offset can't add up. It runs along
        // the axes of the box's parent, which keeps the box on the same side however the stage
        // turns.
        box.Transform.Position = Transform.Position;
        box.Transform.LocalScale = Vector3.One;
        var place = box.Transform.LocalPosition;
        box.Transform.LocalPosition = new(place.X + boxOffset.X, place.Y + boxOffset.Y, 0);
    }

    protected override void OnLateUpdate() => RefreshPosition();

    // The globe's far side takes its boxes along.
    protected override void OnDisabled() => BoxItem?.SceneObject.SetActive(false);

    private void Item_Event_OnClickOpenBox(PatrolBoxItem item)
    {
        if (isAsking || item.GameData is not { } box) return;
        if (box.KeyCount < 1)
        {
            TipsUIManager.ShowTipsByCodeType((int)ErrorCode.PatrolTreasureChestKeyNotEnough);
            return;
        }
        // Further taps are ignored until the last callback handed to Ask clears this.
        isAsking = true;
        Requests.Ask<PatrolTreasureChestOpenResp>(new PatrolTreasureChestOpenReq { Id = box.TableData.ID },
            static reply => PatrolBoxModel.UpdatePatrolBox(reply.TreasureChest), () => isAsking = false);
    }
}
