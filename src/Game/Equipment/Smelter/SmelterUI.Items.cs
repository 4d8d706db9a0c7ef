/*
 * Runs the page that turns several of one item into a better one. RefreshItems copies the
 * combinable bag entries into allPropsCountDatas, which the list rows read by index. Row clicks
 * and the plus and minus buttons lead to ChooseItem, which sets the chosen item together with its
 * count and redraws what depends on them. CombineItems sends that choice to the server, and the
 * reply ends in Succeed, which starts the page afresh.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>Items that several of make a better one, as many times as the player wants.</summary>
public sealed partial class SmelterUI
{
    private const int ChooseFirst = 1000408;

    private readonly List<PropsCountData> allPropsCountDatas = [];
    private ListView propsList = null!;
    private SelectPropsItem selectCombineProps = null!;
    private SelectPropsItem targetCombineProps = null!;
    private Label selectPropsCount = null!;
    private Label costPropsCombineCount = null!;
    private Button subCombineCount = null!;
    private Button addCombineCount = null!;
    private PropsCountData? combineSelectPropsData;
    /// <summary>
    /// Counts combinations, not items: 2 with a ComNum of 3 uses up 6. Zero goes with no choice.
    /// </summary>
    private int combinePropsCount;

    private void CreateItems()
    {
        propsList.Event_OnCreateScrollViewItem += row => row.GetComponent<SelectPropsItem>()!.Event_OnClickProps += EventOnClickProps;
        propsList.Event_OnRefreshScrollViewItem += PropsListRefresh;
        subCombineCount.OnClick.AddListener(OnClickSubCombineCount);
        addCombineCount.OnClick.AddListener(OnClickAddCombineCount);
        foreach (var icon in (SelectPropsItem[])[selectCombineProps, targetCombineProps])
            icon.Event_OnClickProps += static icon => SmallTips.SetPropsInfo(icon.Data!.id, icon.Rectangle);
    }

    private void ClearItems() => ChooseItem(null, 0);

    private void RefreshItems()
    {
        allPropsCountDatas.Clear();
        allPropsCountDatas.AddRange(BagModel.PropsDataList.Where(static entry => entry.CanCombine && entry.PropType != ItemType.Equip)
            .Select(static entry => new PropsCountData(entry.id, entry.count)));
        propsList.Refresh(allPropsCountDatas.Count, true);
        if (allPropsCountDatas.Count > 0) propsList.MoveToTargetPosition(0, true);
        noEquipment.SetActive(allPropsCountDatas.Count == 0);
    }

    private void PropsListRefresh(SceneObject row, int index)
    {
        var (item, data) = (row.GetComponent<SelectPropsItem>()!, allPropsCountDatas[index]);
        item.Data = data;
        var isChosen = data.id == combineSelectPropsData?.id;
        item.SetSelected(isChosen);
        // The dot marks a row that has enough for one combination, and goes out while the row is
        // chosen.
        row.FindChild("RedDot")?.SetActive(!isChosen && Owned(data) >= data.PropsCombineTableData!.ComNum);
    }

    private void EventOnClickProps(SelectPropsItem row)
    {
        // A second click on the chosen row drops the choice. This comes before the list refresh
        // because PropsListRefresh compares each row with the choice.
        if (row.Data!.id == combineSelectPropsData?.id) ChooseItem(null, 0);
        else ChooseItem(row.Data, 1);
        propsList.Refresh(allPropsCountDatas.Count);
    }

    /// <summary>
    /// At 1 there is no lower count, so minus then calls Refresh, which drops the choice.
    /// </summary>
    private void OnClickSubCombineCount()
    {
        if (combineSelectPropsData == null) TipsUIManager.ShowByTextID(ChooseFirst);
        else if (combinePropsCount > 1) ChooseItem(combineSelectPropsData, combinePropsCount - 1);
        else Refresh();
    }

    /// <summary>
    /// Goes up only if one more combination is covered. With a ComNum of 3 and 7 owned, 1 becomes 2
    /// since 6 are enough, but 2 stays since 9 are not.
    /// </summary>
    private void OnClickAddCombineCount()
    {
        if (combineSelectPropsData is not { PropsCombineTableData: { } row } chosen) TipsUIManager.ShowByTextID(ChooseFirst);
        else if (Owned(chosen) >= (long)row.ComNum * (combinePropsCount + 1)) ChooseItem(chosen, combinePropsCount + 1);
    }

    private void ChooseItem(PropsCountData? item, int count)
    {
        (combineSelectPropsData, combinePropsCount) = (item, count);
        var row = item?.PropsCombineTableData;
        selectCombineProps.Data = item;
        targetCombineProps.Data = row == null ? null : new PropsCountData(row.ObjectId, (long)row.ObjectNum * count);
        selectPropsCount.SetText($"{count}");
        costPropsCombineCount.Text = row == null ? "0/0" : $"{(long)count * row.ComNum}/{Owned(item!)}";
        // Refresh clears the item choice on the equipment pages too, and operateButton is shared,
        // so its state is touched here only on the item page.
        if (operateType == SmelterOperateType.ePropsCombine) ShowReady(row != null && Owned(item!) >= row.ComNum);
    }

    private void CombineItems()
    {
        if (combineSelectPropsData is not { PropsCombineTableData: { } row } chosen) return;
        if (Owned(chosen) < row.ComNum) TipsUIManager.ShowPropsNotEnoughTips(row.ComId);
        else Requests.Ask<PropsCombineResp>(new PropsCombineReq { ItemId = chosen.id, Count = combinePropsCount }, _ => Succeed());
    }

    /// <summary>
    /// Asks for the current count of ComId instead of trusting the one copied into the list entry.
    /// The item must have a combine row.
    /// </summary>
    private static long Owned(PropsCountData item) => GameDataUtil.GetPropsCountByID(item.PropsCombineTableData!.ComId);
}
