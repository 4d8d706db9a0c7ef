/*
 * Lists the talents by level, shows the player's points and cards, and sends the request to learn
 * a talent. OnShow draws what the model holds and then asks the server, whose answer arrives
 * through Event_MowTalentRequestEnd and redraws the list. Learning starts in the confirmation
 * window, which calls MowTalentActiveReq by way of the callback given to each row. isLearning lets
 * one such request run at a time.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The talents of the night, level by level. They count in every run.</summary>
public sealed class MowTalentUI : BaseUI
{
    private const int TalentCard = 1016;
    private const int NotEnough = 1000200;

    private Button closeBtn = null!;
    private ListView talentScrollView = null!;
    private Label talentPointCount = null!;
    private Label talentCardCount = null!;
    private bool isLearning;

    public override void OnCreate()
    {
        closeBtn.OnClick.AddListener(Close);
        // Prepares the model's talents before the list is first counted and filled.
        MowTalentModel.InitMowTalentTableData();
        // Levels count from 1 and list rows from 0, so row 0 shows level 1. The dictionary needs
        // the keys 1 to Count without a gap.
        talentScrollView.Event_OnRefreshScrollViewItem += (row, index) =>
            row.GetComponent<MowTalentItem>()!.OnRefreshMowTalentItemUI(index + 1, MowTalentModel.CurrentMowTalentLevelDataDict[index + 1], MowTalentActiveReq);
        UserInfoModel.Event_MowTalentChanged += OnRefreshTalentPointAndCard;
        MowTalentModel.Event_MowTalentRequestEnd += OnRefreshUI;
        BagModel.Event_OnPropsCountChanged += OnPropsCountChangedHandler;
    }

    public override void OnShow()
    {
        TopBars.Hide();
        OnRefreshUI();
        OnRefreshTalentPointAndCard();
        MowTalentModel.OnMowTanlentRequest();
    }

    public override void OnHide()
    {
        TopBars.Revert();
    }

    public override void OnLanguageChange() => OnRefreshUI();

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_MowTalentChanged -= OnRefreshTalentPointAndCard;
        MowTalentModel.Event_MowTalentRequestEnd -= OnRefreshUI;
        BagModel.Event_OnPropsCountChanged -= OnPropsCountChangedHandler;
    }

    private void OnRefreshUI() => talentScrollView.Refresh(MowTalentModel.CurrentMowTalentLevelDataDict.Count, true);

    private void OnRefreshTalentPointAndCard()
    {
        talentPointCount.SetText($"{UserInfoModel.MowTalentPoint}");
        talentCardCount.SetText($"{BagModel.GetPropsCountByID(TalentCard)}");
    }

    private void OnPropsCountChangedHandler(long instanceID, int tableID, long remainCount)
    {
        // Other props change often without touching the numbers shown here.
        if (tableID == TalentCard) OnRefreshTalentPointAndCard();
    }

    private void MowTalentActiveReq(int id)
    {
        // A second confirmation is ignored while an answer is pending, and so is an id without a
        // table row.
        if (isLearning || !TableDataSystem.TryGetSingleMowTalentTableData(id, out var row)) return;
        // Checked before sending, so that a shortage is answered at once with the name of the
        // missing prop and isLearning stays false.
        if (!GameDataUtil.CheckPropsIsEnough(row.Cost.id, row.Cost.count))
        {
            TipsUIManager.Show(TextSystem.Format(NotEnough, TextSystem.GetText(TableDataSystem.GetSingleProps_Props(row.Cost.id)?.NameTextID ?? 0)));
            return;
        }
        isLearning = true;
        NetworkSystem.Send(new MowTalentActiveReq { Id = id }, data =>
        {
            // Reset before the answer is judged; otherwise a refusal would block every later
            // attempt.
            isLearning = false;
            if (!data.IsGranted()) return;
            // The model must take in the answer before the list is redrawn from it.
            MowTalentModel.ActiveMowTalentData(data.Message<MowTalentActiveResp>());
            OnRefreshUI();
        });
    }
}
