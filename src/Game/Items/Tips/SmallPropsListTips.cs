/*
 * Turns the drop table of a box into a list of rewards. ShowProps must finish and sort that list
 * before it refreshes the view, since the handler from OnCreated reads it by row index.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains a box: what may be in it, the best first.</summary>
public sealed class SmallPropsListTips : ItemTips<SmallPropsListTips>
{
    private PropsBasicItem propsBasicItem = null!;
    private Label propsName = null!;
    private Label propsType = null!;
    private Label countText = null!;
    private ListView itemsView = null!;
    private List<PropsRewardData> rewards = [];

    public void ShowProps(int id)
    {
        if (ShowItem(id, propsBasicItem, propsName, propsType, countText) is not { } box)
        {
            Hide();
            return;
        }
        // Starts empty, so a box without a drop table shows no rows instead of those of the box
        // before.
        rewards = [];
        if (TableDataSystem.GetSingleDrop_NewDrop(box.PropsTableData.DropID) is { } drop)
            for (var i = 0; i < drop.Item.Length; i++)
                if (PropsBasicData.GetOne(drop.Item[i]) != null)
                    rewards.Add(new(drop.Item[i], drop.Num[i]));
        // Comparing b with a puts high quality first: 2, 5, 3 becomes 5, 3, 2.
        rewards.Sort(static (a, b) => b.Quality.CompareTo(a.Quality));
        itemsView.Refresh(rewards.Count, true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        itemsView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<PropsRewardItem>()!.Data = rewards[index];
    }
}
