/*
 * Shows the rank reached and those of its benefits that are new or better. The panel is shown
 * first and then filled by ShowVipLevelInfo; the row handler reads the same news list by index.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Celebrates a new rank among the patrons.</summary>
public sealed class VipLevelUpUI : BaseUI
{
    private readonly List<VipLine> news = [];
    private Label titleTxt = null!;
    private Label levelTxt = null!;
    private Button okButton = null!;
    private ListView newsList = null!;

    public override void OnCreate()
    {
        okButton.OnClick.AddListener(() =>
        {
            // Without this the panel would come up again the next time the item tips are done.
            VipModel.isVIPLevelUp = false;
            Close();
        });
        newsList.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<VipTextItem>()!.OnRefreshItemUI(news[index]);
    }

    public void ShowVipLevelInfo(int vipLevel)
    {
        SoundSystem.PlayOneShot("Jingle_LevelUp");
        titleTxt.Text = TextSystem.Format(1271033, vipLevel);
        levelTxt.Text = TextSystem.Format(1271034, vipLevel);
        news.Clear();
        if (vipLevel > 0 && VipModel.GetVipTableDataFromLevel(vipLevel) is { } row) news.AddRange(VipLine.Of(row).Where(static line => line.IsNew || line.IsBetter));
        newsList.Refresh(news.Count);
    }
}
