/*
 * Shows one prize on the bar of HeroBoxUI, which calls OnInit with the prize and then OnRefreshUI
 * with each new state. Pressing the button only sends a request; the look changes when HeroBoxUI
 * hands over the next state.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A prize for the number of calls.</summary>
public sealed class HeroBoxAwardItem : BindableBehaviour
{
    private Label num = null!;
    private SceneObject effect = null!;
    private PropsRewardItem propsRewardItem = null!;
    private Button awardBtn = null!;
    private int openNumber;
    private int curBoxId;

    public void OnInit(IDTripleValue entry, int boxId)
    {
        (openNumber, curBoxId) = (entry.id, boxId);
        propsRewardItem.Data = new PropsRewardData(entry.value.id, entry.value.value);
        num.SetText($"{openNumber}");
    }

    public void OnRefreshUI(HeroBoxProtocol data)
    {
        // For a prize at 50 calls, 49 give Init, and 50 give CanReceive until 50 is among the
        // received ids.
        var status = data.OpenCount < openNumber ? ReceiveAwardStatus.Init
            : HeroBoxModel.IsHasReceiveIds(data.ReceiveIds, openNumber) ? ReceiveAwardStatus.Received
            : ReceiveAwardStatus.CanReceive;
        effect.SetActive(status == ReceiveAwardStatus.CanReceive);
        awardBtn.SceneObject.SetActive(status == ReceiveAwardStatus.CanReceive);
        // Items left over without a prize never got data from OnInit, yet HeroBoxUI refreshes them
        // too.
        if (propsRewardItem.Data is not { } reward) return;
        reward.status = status;
        propsRewardItem.Refresh();
    }

    protected override void OnCreated() =>
        awardBtn.OnClick.AddListener(() => NetworkSystem.Send(new HeroBoxReceiveReq { HeroBoxId = curBoxId, ReceiveId = openNumber }));
}
