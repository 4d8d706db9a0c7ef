/*
 * Draws one reward for days with a purchase: the progress, the gifts and a button or, once
 * received, a mark. InitCell stores the data and Refresh draws it. A click sends the claim, and a
 * granted reply runs Refresh again.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Thanks for so many days with a purchase.</summary>
public sealed class SupervalueCellItem : ListViewItem
{
    private const int DaysText = 1140401;
    private const int ClaimText = 1140402;
    private const int NotYetText = 1140403;

    private Button getRewardButton = null!;
    private Label valueCaption = null!;
    private Label descText = null!;
    private RewardIcons rewards = null!;
    private SceneObject completeObj = null!;
    private SuperValueGameData? gameData;

    public void InitCell(SuperValueGameData data)
    {
        gameData = data;
        Refresh();
    }

    public void Refresh()
    {
        if (gameData is not { } data) return;
        var (row, status) = (data.TableData, data.ReceiveAwardStatus);
        // With 3 days needed and a progress of 2, the text ends in (2/3).
        descText.Text = $"{TextSystem.Format(DaysText, row.Running_days)} ({data.Progress}/{row.Running_days})";
        getRewardButton.SceneObject.SetActive(status != ReceiveAwardStatus.Received);
        completeObj.SetActive(status == ReceiveAwardStatus.Received);
        // The click handler relies on this, as it sends the claim without looking at the status. A
        // reward not yet earned keeps its button in view, but closed and with another caption.
        getRewardButton.Interactable = status == ReceiveAwardStatus.CanReceive;
        TextSystem.SetText(valueCaption, status == ReceiveAwardStatus.CanReceive ? ClaimText : NotYetText);
        rewards.Show(row.Award, status);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        getRewardButton.OnClick.AddListener(() =>
        {
            if (gameData is not { } data) return;
            NetworkSystem.Send(new PayFeedbackReceiveReq { PayFeedbackId = data.TableData.ID }, reply =>
            {
                if (reply.IsGranted()) Refresh();
            });
        });
    }
}
