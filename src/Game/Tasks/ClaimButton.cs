using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The one button of a task: it leads to where the task is done, and then claims the reward.</summary>
public sealed class ClaimButton : BindableBehaviour
{
    private const int ClaimText = 1170100;
    private const int GoText = 1170101;

    private Image image = null!;
    private Label caption = null!;
    private SceneObject gotFlag = null!;

    public Button Button => image.GetComponent<Button>()!;

    /// <param name="status">Of the reward.</param>
    /// <param name="canGo">Whether the game has a place for it.</param>
    public void Show(ReceiveAwardStatus status, bool canGo = true)
    {
        var canClaim = status == ReceiveAwardStatus.CanReceive;
        gotFlag.SetActive(status == ReceiveAwardStatus.Received);
        image.SceneObject.SetActive(canClaim || (canGo && status != ReceiveAwardStatus.Received));
        var style = canClaim ? ButtonStyleType.eYellow : ButtonStyleType.eBlue;
        image.Sprite = SpriteAtlasSystem.GetButtonByStyle(style, ButtonSizeType.eMiddle);
        caption.Color = ColorDefine.ButtonTextColor(style);
        TextSystem.SetText(caption, canClaim ? ClaimText : GoText);
    }
}
