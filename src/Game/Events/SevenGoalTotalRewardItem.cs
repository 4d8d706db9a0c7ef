/*
 * Shows one score reward with its state and the points it needs, and claims it on a click. Refresh
 * picks the award by index from the shared goal data and keeps it for OnClickItem; a granted claim
 * updates that award and the model, then draws the award again.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A reward for the points of the seven-day goals.</summary>
public sealed class SevenGoalTotalRewardItem : BindableBehaviour
{
    private PropsRewardItem propsRewardItem = null!;
    private Label activeCount = null!;
    private SevenGoalScoreAwardGameData? gameData;

    /// <param name="index">Its place among the rewards.</param>
    public void Refresh(int index)
    {
        EnsureCreated();
        if (ActivityModel.SevenGoalGameData is not { } goals) return;
        gameData = goals.ScoreGameDatas[index];
        Show(gameData);
    }

    protected override void OnCreated() => propsRewardItem.Event_OnItemClick += OnClickItem;

    private void Show(SevenGoalScoreAwardGameData award)
    {
        var gift = award.TableData.Reward;
        propsRewardItem.Data = new PropsRewardData(gift.id, gift.count) { status = award.ReceiveAwardStatus };
        activeCount.SetText($"{award.TableData.Score}");
    }

    private bool OnClickItem(PropsBasicItem item)
    {
        // Returns true when there is nothing to claim here, and false once a claim has been sent.
        if (gameData is not { ReceiveAwardStatus: ReceiveAwardStatus.CanReceive } award) return true;
        // The reply works on the award captured at the click, even if Refresh has put another into
        // gameData since.
        NetworkSystem.Send(new SevenGoalReceiveScoreReq { Id = award.TableData.ID }, data =>
        {
            if (!data.IsGranted()) return;
            award.SetAwardStatus(ReceiveAwardStatus.Received);
            ActivityModel.UpdateSevenGoalScore(award.TableData.ID, ReceiveAwardStatus.Received);
            Show(award);
        });
        return false;
    }
}
