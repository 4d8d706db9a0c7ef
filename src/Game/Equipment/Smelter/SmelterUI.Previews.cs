/*
 * Asks the server what resetting or recycling the chosen equipment would yield and shows it in two
 * lists that share previewList. Each question takes a number from lastQuestion, and a reply is
 * shown only while its number is still the latest.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What the player would get for the chosen pieces, as the server says.</summary>
public sealed partial class SmelterUI
{
    private readonly List<PropsCountData> previewList = [];
    private ListView resetPropsList = null!;
    private ListView recyclePropsList = null!;
    private int lastQuestion;

    private void CreatePreviews()
    {
        foreach (var list in (ListView[])[resetPropsList, recyclePropsList])
            list.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<PropsCountItem>()!.Data = previewList[index];
    }

    // The choice may have changed again before the answer comes.
    private void AskForPreview()
    {
        var question = ++lastQuestion;
        if (selectEquipDatas.Count == 0) ShowPreview([]);
        else if (operateType == SmelterOperateType.eEquipReset)
            Requests.Ask<EquipResetPreviewResp>(new EquipResetPreviewReq { Id = selectEquipDatas[0].instanceID }, reply => Take(reply.Item));
        else if (operateType == SmelterOperateType.eEquipRecycle)
            Requests.Ask<EquipResolvePreviewResp>(new EquipResolvePreviewReq { Id = { Chosen } }, reply => Take(reply.Item));

        void Take(IEnumerable<ItemProtocol> items)
        {
            if (question == lastQuestion) ShowPreview(items);
        }
    }

    private void ShowPreview(IEnumerable<ItemProtocol> items)
    {
        // Showing anything also outdates open questions: if 5 is waiting and the page is cleared,
        // the number becomes 6 and the late reply is dropped.
        lastQuestion++;
        previewList.Clear();
        // Entries of one kind become one row: counts of 2 and 3 for the same ItemId show as 5.
        previewList.AddRange(items.GroupBy(static item => item.ItemId).Select(static kind => new PropsCountData(kind.Key, kind.Sum(static item => item.ItemCount))));
        resetPropsList.Refresh(previewList.Count, true);
        recyclePropsList.Refresh(previewList.Count, true);
    }
}
