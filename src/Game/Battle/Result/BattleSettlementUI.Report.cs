/*
 * Sends the result of the battle and settles the rewards by the answer. Report hides the continue
 * button until the server has spoken; success updates level, drops, cups and prize box, while
 * Refuse takes back the gold lent beforehand. If the result couldn't be kept for a full disk, the
 * player chooses between sending it again and leaving, in which case MainStageModel keeps the
 * means to send it later.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Tells the server how the battle ended. It pays only then.</summary>
public sealed partial class BattleSettlementUI
{
    private const float PrizeBoxDelay = 1;

    private const int NotKeptTitle = 1051405;
    private const int TryAgain = 1010082;
    private const int Leave = 1000425;

    private Answer answer;

    private enum Answer
    {
        None,
        Accepted,
        Refused,
    }

    private void Report()
    {
        answer = Answer.None;
        continueButton.SceneObject.SetActive(false);
        var request = new EndBattleReq { IsWin = IsWin };
        foreach (var reward in rewardList)
            request.ItemList.Add(new ItemProtocol { ItemId = reward.id, ItemCount = reward.count });
        // Kills are reported for a defeat only; a victory goes out without them.
        if (!IsWin)
        {
            request.KillNum = EntityManager.killNumber;
            request.KillMonsterRecords.AddRange(EntityManager.killMonsterDic.Values);
        }
        NetworkSystem.Send(request, data =>
        {
            // Shown for either outcome, so a refusal can't hold the player here.
            continueButton.SceneObject.SetActive(true);
            if (data.isSucceed) RequestEndBattleCallback(data);
            else Refuse(data, request);
        });
    }

    private void RequestEndBattleCallback(NetworkGameData data)
    {
        answer = Answer.Accepted;
        var reply = data.Message<EndBattleResp>();
        AdvanceTutorial();
        UserInfoModel.SetLevelAndExp(reply.Lv, (int)reply.Exp);
        MainStageModel.RefreshDrops();
        // The box follows after the cups. RefreshPrizeBox also copes with a window closed in the
        // meantime.
        Timer.AddDelayFunc(PrizeBoxDelay, () => RefreshPrizeBox(reply.FightNum, reply.BattleBox), true);
        ShowCups(reply.ItemList);
        AddVictoryReward(reply.ItemList);
        // Who didn't wait has left without it.
        if (!isOpen && IsWin) MainStageModel.CompleteSubStage();
    }

    private void Refuse(NetworkGameData data, EndBattleReq result)
    {
        answer = Answer.Refused;
        // A login has brought the wallet anew, without what was only lent to it here.
        if (!data.HasOutlivedLine) UserInfoModel.MinusGold(goldReward);
        // Other failures, and a window already left, end here without a question.
        if (data.responseCode != NetworkSystem.DiskIsFull || !isOpen) return;
        data.IsTold = true;
        ConfirmUI.Ask(TextSystem.GetText(NotKeptTitle), TipsUIManager.GetTextOfCode(NetworkSystem.DiskIsFull), again => AnswerNotKept(again, result),
            ConfirmUI.ButtonLayout.NoClose, TryAgain, Leave, red: ConfirmUI.RedButton.Cancel);
    }

    private void AnswerNotKept(bool again, EndBattleReq result)
    {
        if (!isOpen) return;
        if (!again)
        {
            var battle = BattleManager.BattleHandler;
            // The battle is captured now because the resend may run when another one is current.
            // It repeats both steps in order: ReportAgain, then the same request.
            MainStageModel.KeepUnpaid(result.IsWin, hear =>
            {
                battle?.ReportAgain();
                NetworkSystem.Send(result, hear);
            });
            OnContinueButtonClick();
            return;
        }
        // Lends the gold again, as Refuse would take it back once more if the new report failed
        // too.
        UserInfoModel.AddGold(goldReward);
        // Without the last door, the server would take a victory for a defeat.
        BattleManager.BattleHandler?.ReportAgain();
        Report();
    }

    /// <summary>
    /// Each section is unlocked only while still locked, so later battles don't repeat it. After a
    /// victory, sub-stage 2 opens Welfare and Equip, and sub-stage 3 opens Mow as well.
    /// </summary>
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
