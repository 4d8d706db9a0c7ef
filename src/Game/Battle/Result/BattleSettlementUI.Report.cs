using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Tells the server how the battle ended. It pays only then, so the report is sent until it is answered.</summary>
public sealed partial class BattleSettlementUI
{
    private const float PrizeBoxDelay = 1;

    private Answer answer;

    // The login brings the wallet anew, without what was only lent to it here.
    private bool isGoldLent;

    private enum Answer
    {
        None,
        Accepted,
        Refused,
    }

    private void Report()
    {
        answer = Answer.None;
        isGoldLent = true;
        var request = new EndBattleReq { IsWin = IsWin };
        foreach (var reward in rewardList)
            request.ItemList.Add(new ItemProtocol { ItemId = reward.id, ItemCount = reward.count });
        if (!IsWin)
        {
            request.KillNum = EntityManager.killNumber;
            request.KillMonsterRecords.AddRange(EntityManager.killMonsterDic.Values);
        }
        Send(request);
    }

    private void Send(EndBattleReq request) => NetworkSystem.Send(request, data =>
    {
        continueButton.SceneObject.SetActive(true);
        if (data.responseCode == NetworkSystem.NotAnswered) SendAgain(request);
        else if (data.isSucceed) RequestEndBattleCallback(data);
        else Refuse(data.responseCode);
    });

    private void SendAgain(EndBattleReq request)
    {
        LoginModel.Event_Returned += OnReturned;

        void OnReturned()
        {
            LoginModel.Event_Returned -= OnReturned;
            isGoldLent = false;
            Send(request);
        }
    }

    private void RequestEndBattleCallback(NetworkGameData data)
    {
        answer = Answer.Accepted;
        var reply = data.Message<EndBattleResp>();
        AdvanceTutorial();
        UserInfoModel.SetLevelAndExp(reply.Lv, (int)reply.Exp);
        Timer.AddDelayFunc(PrizeBoxDelay, () => RefreshPrizeBox(reply.FightNum, reply.BattleBox), true);
        ShowCups(reply.ItemList);
        // Who didn't wait has left without it.
        if (!isOpen && IsWin) MainStageModel.CompleteSubStage();
    }

    // The server may have counted the first report although its answer was lost: then nothing is to be said or taken back.
    private void Refuse(int code)
    {
        answer = Answer.Refused;
        if (!isGoldLent) return;
        TipsUIManager.ShowTipsByCodeID(code);
        UserInfoModel.MinusGold(goldReward);
    }

    private static void AdvanceTutorial()
    {
        if (!GuideSystem.IsGuideEnd(GuideSection.MainStageBattle)) GuideSystem.FinishCurrentGuide();
        if (GuideSystem.IsGuideLocked(GuideSection.Rune)) Unlock(GuideSection.Story, GuideSection.Rune);
        if (!IsWin) return;
        if (GuideSystem.IsGuideLocked(GuideSection.Welfare) && MainStageModel.CurrentSubStageID > 1) Unlock(GuideSection.Welfare, GuideSection.Equip);
        if (GuideSystem.IsGuideLocked(GuideSection.Mow) && MainStageModel.CurrentSubStageID > 2) Unlock(GuideSection.Mow);
    }

    private static void Unlock(params ReadOnlySpan<string> sections)
    {
        foreach (var section in sections)
            GuideSystem.UnlockGuide(section, false);
    }
}
