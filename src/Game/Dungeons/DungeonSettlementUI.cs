/*
 * Reports a battle's result to the server, lists the items it grants and, once the player leaves,
 * opens those that are boxes. OnShow sends the report; if the reply isn't decided, UnpaidBattle is
 * given the report together with TakeLater. respData comes from a granted reply and must be set
 * before the list is refreshed, as the rows read it.
 */
using System.Runtime.CompilerServices;
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The result of a dungeon's battle. It tells the server and shows what that gives.</summary>
public sealed class DungeonSettlementUI : BaseUI
{
    private SceneObject succeed = null!;
    private SceneObject failure = null!;
    private SceneObject emptyTip = null!;
    private ListView listView = null!;
    private Button button = null!;
    private DungeonsBattleEndResp? respData;

    public override void OnCreate()
    {
        button.OnClick.AddListener(OnButtonClick);
        listView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            var item = respData!.Items[index];
            row.GetComponent<PropsCountItem>()!.Data = new PropsCountData(item.ItemId, item.ItemCount);
        };
    }

    public override void OnShow(ITuple param)
    {
        HoldPause();
        // Anything but a boolean true counts as a defeat.
        var isWin = param[0] is true;
        succeed.SetActive(isWin);
        failure.SetActive(!isWin);
        respData = null;
        listView.Refresh(0);
        emptyTip.SetActive(false);
        Report(data =>
        {
            if (!data.IsDecided) UnpaidBattle.Keep(Report, TakeLater);
            if (!data.IsGranted()) return;
            if (!UISystem.IsOpen<DungeonSettlementUI>()) return;
            respData = data.Message<DungeonsBattleEndResp>();
            listView.Refresh(respData.Items.Count);
            emptyTip.SetActive(respData.Items.Count == 0);
        });

        // Captures isWin, so a repeated report carries the same result.
        void Report(NetworkCallback hear) => NetworkSystem.Send(new DungeonsBattleEndReq { IsWin = isWin }, hear);
    }

    public override void OnHide()
    {
        ReleasePause();
        listView.Refresh(0);
    }

    private void OnButtonClick()
    {
        // Taken before respData is cleared; without a granted reply there is nothing to open.
        var reply = respData;
        respData = null;
        Close();
        DungeonEntry.ShowList();
        if (reply != null) OpenBoxes(reply).Forget();
    }

    /// <summary>
    /// Needs no open screen, so it shows the items as tips instead of in the list.
    /// </summary>
    private static void TakeLater(NetworkGameData data)
    {
        var reply = data.Message<DungeonsBattleEndResp>();
        TipsUIManager.SetTipsItemDatas(reply.Items);
        OpenBoxes(reply).Forget();
    }

    // What they hold is pushed.
    private static async System.Threading.Tasks.Task OpenBoxes(DungeonsBattleEndResp reply)
    {
        await Wait.NextFrame();
        // Without the constant's list no box is opened.
        if (TableDataSystem.GetConstantRow(Constant.BoxesOpenedAfterBattle)?.IntArray is not { } boxes) return;
        // Sends one request for each item on that list, for its full count.
        foreach (var item in reply.Items)
            if (boxes.Contains(item.ItemId))
                NetworkSystem.Send(new OpenItemBoxReq { ItemId = item.ItemId, Count = (int)item.ItemCount });
    }
}
