/*
 * Draws one sub-stage in two looks, a short label away from the middle and a full one in it.
 * Refresh works out the lock and sets the texts; ShowCentered then applies the look, and the
 * list's centring callbacks call it again whenever the row enters or leaves the middle.
 */
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A sub-stage in the lobby's row. The one in the middle is the chosen one and says its name in full.</summary>
public sealed class SubStageItem : ListViewItem, IPointerClickHandler
{
    private const float LockedAlpha = 0.3f;
    private static readonly Color LockedGround = ColorUtil.ToColor("#6A5A8C");

    private Image lockImage = null!;
    private Image normalImage = null!;
    private Label nameText = null!;
    private Label nameTextCenterOn = null!;
    private Image bgCenterOn = null!;
    private bool isLocked;

    public void Refresh(int stageID, int subStageID)
    {
        // Stages before the unlocked one are open throughout. With 3-4 unlocked, 2-9 and 3-4 are
        // open and 3-5 is locked.
        isLocked = stageID >= MainStageModel.UnlockedStageID && subStageID > MainStageModel.UnlockedSubStageID;
        nameText.Text = $"{stageID}-{subStageID}";
        nameTextCenterOn.Text = $"{TextSystem.GetText(1051506)}{stageID}-{subStageID}";
        lockImage.Enabled = isLocked;
        normalImage.Enabled = !isLocked;
        // Must follow the lock, which ShowCentered reads. A row may be refreshed while it is
        // already in the middle.
        ShowCentered(IsCenterOn);
    }

    public override void OnCentered()
    {
        base.OnCentered();
        ShowCentered(true);
    }

    public override void OnLoseCentered()
    {
        base.OnLoseCentered();
        ShowCentered(false);
    }

    /// <summary>
    /// A tap only scrolls the row to the middle; the look changes through OnCentered.
    /// </summary>
    public void OnPointerClick(PointerData pointer) => ListView?.MoveTargetToCenterAnimated(Index);

    private void ShowCentered(bool isCentered)
    {
        nameText.Enabled = !isCentered;
        nameTextCenterOn.Enabled = bgCenterOn.Enabled = isCentered;
        nameTextCenterOn.UseCornerColors = !isLocked;
        nameTextCenterOn.Alpha = isLocked ? LockedAlpha : 1;
        // On the corner of whichever ground is shown.
        lockImage.Rect.AnchoredPosition = isCentered ? new(66, 26) : new(38, 18);
        bgCenterOn.Color = isLocked ? LockedGround : Color.White;
    }
}
