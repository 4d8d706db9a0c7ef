using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A line about an attribute, with a mark in the colour of the quality that brings it.</summary>
public sealed class TipsAttrItem : BindableBehaviour
{
    private Image lockImg = null!;
    private Image lockImg2 = null!;
    private Image circleImg = null!;
    private Image circleImg2 = null!;
    private Label leftText = null!;
    private Label rightText = null!;

    public void Refresh(string leftStr, Color color, string rightStr = "")
    {
        SetMark(null);
        (leftText.Text, leftText.Color) = (leftStr, color);
        rightText.Text = rightStr;
        rightText.SceneObject.SetActive(rightStr.Length > 0);
        Transform.LocalScale = Vector3.One;
    }

    /// <param name="quality">The quality that brings the attribute; none hides the mark.</param>
    /// <param name="isLocked">Whether the piece has not reached it.</param>
    /// <param name="isHighest">Takes the marks for the last that a piece can reach.</param>
    public void SetMark(int? quality, bool isLocked = false, bool isHighest = false)
    {
        var color = quality is { } known ? ColorDefine.QualityColors.GetValueOrDefault(known, Color.White) : Color.White;
        Show(lockImg, quality != null && isLocked && !isHighest, color);
        Show(lockImg2, isLocked && isHighest, color);
        Show(circleImg, quality != null && !isLocked && !isHighest, color);
        Show(circleImg2, !isLocked && isHighest, color);
    }

    private static void Show(Image mark, bool isShown, Color color)
    {
        mark.SceneObject.SetActive(isShown);
        mark.Color = color;
    }
}
