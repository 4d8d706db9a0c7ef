/*
 * Draws one VipLine. Both marks are set each time, so a row that is filled again keeps none from
 * its last line.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A benefit of a rank.</summary>
public sealed class VipTextItem : ListViewItem
{
    private Label content = null!;
    private SceneObject newTip = null!;
    private SceneObject upTip = null!;

    public void OnRefreshItemUI(VipLine line)
    {
        content.Text = line.Text;
        newTip.SetActive(line.IsNew);
        upTip.SetActive(line.IsBetter);
    }
}
