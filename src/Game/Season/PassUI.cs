/*
 * Fills the reward list and the line of the extra box from SeasonPassModel, and sends the requests
 * that claim them. Init draws everything and scrolls to a useful row; later the model's events
 * redraw, a level change the whole view and a reward change only the list. Entry 0 of the table is
 * level 0 and has no row, so row n shows level n + 1 and the list is one shorter than the table.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The season's path, a row for each level.</summary>
public sealed class PassUI : BindableBehaviour
{
    private const int BoxHintText = 1300012;
    private const int BoxReadyText = 1300021;
    private const int NothingText = 1300022;

    private Button receiveAllBtn = null!;
    private ListView rewardView = null!;
    private Label externDesc = null!;
    private Button receiveExterBtn = null!;
    private int externRecLimitValue;

    public void Init()
    {
        EnsureCreated();
        Refresh();
        // The first row with something to take, else the level that the player works on.
        var rows = TableDataSystem.GetCurPassportRewardTableData();
        // The search starts at 1 and yields a table index, so a reward at level 5 gives row 4. No
        // reward gives -1 - 1 = -2, and mPassportLv is taken instead: at level 5 that is row 5,
        // which shows level 6.
        var target = rows.FindIndex(1, Math.Max(rows.Count - 1, 0), SeasonPassModel.HasReward) - 1;
        // The last row is rows.Count - 2, so a player at the top level still lands on a row that
        // exists.
        if (rows.Count > 1) rewardView.MoveToTargetPosition(Math.Clamp(target >= 0 ? target : SeasonPassModel.mPassportLv, 0, rows.Count - 2), true);
    }

    public void Refresh()
    {
        var hasBox = SeasonPassModel.mReceiveExterBoxTimes > 0;
        receiveExterBtn.SceneObject.SetActive(hasBox);
        externDesc.Text = hasBox ? TextSystem.GetText(BoxReadyText) : TextSystem.Format(BoxHintText, externRecLimitValue);
        RefreshList();
    }

    protected override void OnCreated()
    {
        externRecLimitValue = TableDataSystem.GetConstant(Constant.SeasonBoxes);
        receiveAllBtn.OnClick.AddListener(ReceiveAll);
        receiveExterBtn.OnClick.AddListener(static () =>
        {
            if (SeasonPassModel.mReceiveExterBoxTimes > 0) NetworkSystem.Send(GameProtocolNumber.CmdBattlePassBoxRewardReq);
        });
        // Level 0 holds nothing.
        rewardView.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<PassAwardItem>()!.Refresh(index + 1);
        SeasonPassModel.Event_BattlePassLvUpdateNotify += Refresh;
        SeasonPassModel.Event_BattlePassRewardUpdateNotify += RefreshList;
    }

    protected override void OnDestroyed()
    {
        // The model outlives this view and would go on calling it.
        SeasonPassModel.Event_BattlePassLvUpdateNotify -= Refresh;
        SeasonPassModel.Event_BattlePassRewardUpdateNotify -= RefreshList;
    }

    private static void ReceiveAll()
    {
        if (TableDataSystem.GetCurPassportRewardTableData().Skip(1).Any(SeasonPassModel.HasReward))
            NetworkSystem.Send(GameProtocolNumber.CmdBattlePassRewardOnceReq);
        else
            TipsUIManager.ShowByTextID(NothingText);
    }

    private void RefreshList() => rewardView.Refresh(Math.Max(TableDataSystem.GetCurPassportRewardTableData().Count - 1, 0));
}
