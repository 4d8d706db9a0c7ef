/*
 * Shows one box of the day's points with its reward and state, and claims it on a tap. Refresh
 * must have set gameData before a tap can claim anything. A granted reply updates TaskModel before
 * the event is raised, so listeners can redraw from the model.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A box on the bar of the day's points. A tap claims it and all before it.</summary>
public sealed class TotalRewardItem : BindableBehaviour
{
    private PropsRewardItem propsRewardItem = null!;
    private Label activeText = null!;
    private DaliyTaskActiveGameData? gameData;

    /// <summary>Boxes were claimed; gives their ids.</summary>
    public event Action<IReadOnlyList<int>>? OnReceiveItemsEvent;

    public void Refresh(int id)
    {
        EnsureCreated();
        gameData = TaskModel.DaliyActives[id];
        // Only the first reward is shown, so the table row must have at least one.
        var reward = gameData.TableData.Reward[0];
        propsRewardItem.Data = new PropsRewardData(reward.id, reward.count) { status = gameData.ReceiveAwardStatus };
        activeText.SetText($"{gameData.TableData.Active}");
    }

    protected override void OnCreated() => propsRewardItem.Event_OnItemClick += OnClickItem;

    /// <summary>
    /// Returns false when a claim was sent and true when this box has nothing to claim.
    /// </summary>
    private bool OnClickItem(PropsBasicItem item)
    {
        if (gameData is not { ReceiveAwardStatus: ReceiveAwardStatus.CanReceive }) return true;
        var request = new TaskActiveReceiveAwardReq();
        // With box 1 claimed and 2, 3 and 4 ready, a tap on 3 sends 2 and 3.
        foreach (var (id, box) in TaskModel.DaliyActives)
            if (id <= gameData.ID && box.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive)
                request.Ids.Add(id);
        NetworkSystem.Send(request, data =>
        {
            if (!data.IsGranted()) return;
            var reply = data.Message<TaskActiveReceiveAwardResp>();
            TaskModel.DaliyTaskRefresh(reply);
            OnReceiveItemsEvent?.Invoke(reply.Ids);
        });
        return false;
    }
}
