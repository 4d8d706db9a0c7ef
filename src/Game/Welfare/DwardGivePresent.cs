/*
 * Lists the stage gifts held by ActivityModel. Init adds the row handlers once, refreshes and
 * scrolls to the gift found by FindTarget. A tap goes from the row to Claim, which sends the
 * request and, once it is granted, marks the gift in the model and draws the list again.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The gifts for stages, from the first that can be claimed on.</summary>
public sealed class DwardGivePresent : BindableBehaviour
{
    public ListView listView = null!;
    private bool isInit;

    public void Init()
    {
        EnsureCreated();
        if (!isInit)
        {
            isInit = true;
            listView.Event_OnCreateScrollViewItem += row => row.GetComponent<DwardGivePresentItem>()!.Event_OnGetReward = Claim;
            listView.Event_OnRefreshScrollViewItem += static (row, index) => row.GetComponent<DwardGivePresentItem>()!.Init(ActivityModel.StageGiftGameDatas[index]);
        }
        Refresh();
        if (FindTarget() is >= 0 and var target) listView.MoveToTargetPosition(target, true);
    }

    public void Refresh() => listView.Refresh(ActivityModel.StageGiftGameDatas.Count);

    /// <summary>
    /// The first claimable gift wins, else the last received one; -1 means neither, and the list is
    /// not moved. Received, Received, CanReceive gives 2, while Received, Received, Init gives 1.
    /// </summary>
    private static int FindTarget()
    {
        var (gifts, lastReceived) = (ActivityModel.StageGiftGameDatas, -1);
        for (var i = 0; i < gifts.Count; i++)
            switch (ActivityModel.GetStageGiftReceivedStatus(gifts[i].TableData.ID))
            {
                case ReceiveAwardStatus.CanReceive:
                    return i;
                case ReceiveAwardStatus.Received:
                    lastReceived = i;
                    break;
            }
        return lastReceived;
    }

    /// <returns>Whether a claim is on its way.</returns>
    private bool Claim(StageGiftGameData gift)
    {
        if (ActivityModel.GetStageGiftReceivedStatus(gift.TableData.ID) != ReceiveAwardStatus.CanReceive)
        {
            // No request follows here whose answer could lift the block, so it is lifted at once.
            EndLesson();
            return false;
        }
        NetworkSystem.Send(new ChapterAwardReceiveReq { ChapterAwardId = gift.TableData.ID }, data =>
        {
            // Also when the line broke: a player who was led here must not stay locked in.
            EndLesson();
            if (!data.IsGranted()) return;
            // Must come before Refresh, because the rows read their status from the model.
            ActivityModel.UpdateStageGiftItemData(data.Message<ChapterAwardReceiveResp>().ChapterAwardReceive.ChapterAwardId, ReceiveAwardStatus.Received);
            Refresh();
        });
        return true;
    }

    private static void EndLesson()
    {
        // Only these two steps of the guide lift the block; at any other time it is left as it is.
        if (GuideSystem.CurrentStep is GuideStep.WelfareReceiveReward1 or GuideStep.WelfareReceiveReward2) FullScreenBlockUI.Hide();
    }
}
