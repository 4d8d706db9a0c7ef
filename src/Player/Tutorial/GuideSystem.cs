using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>
/// Leads a new player through one feature after another: sections of steps, one at a time. Screens ask for the step and say when the
/// player has done it. Without a record of the server, as in tools, everything has been learnt.
/// </summary>
public static class GuideSystem
{
    private static readonly Debug logger = new("引导");
    private static readonly ClientDataSave save = new(ClientDataType.Guide);
    private static GuideServerData? serverData;
    private static int stepBeforeResume = GuideStep.MainStageBegin;

    static GuideSystem() => Statics.Register(typeof(GuideSystem), Clear, isOfAccount: true);

    /// <summary>The player has reached the end of a section.</summary>
    public static event Action? GuideEndEvent;

    /// <summary>A section was learnt or passed over; for statistics.</summary>
    public static event Action<string>? Event_OnSectionCompleted;

    public static IGuideStage? Stage { get; set; }

    /// <summary>The section that runs, or ran last.</summary>
    public static GuideServerDataItem? CurrentGuideData { get; private set; }

    /// <summary>The step of the running section; 0 while none has run.</summary>
    public static int CurrentStep => CurrentGuideData?.index ?? 0;

    /// <summary>The running section would be taken up again at this very step.</summary>
    public static bool IsAtRestart => CurrentGuideData is { } section && section.Section.RestartOf(section.index) == section.index;

    /// <summary>Takes over what the server kept. The first time, interrupted sections go back to where they can go on.</summary>
    public static void LoadServerData(string serverDataString)
    {
        var loaded = save.Read<GuideServerData>(serverDataString);
        if (serverData == null)
        {
            serverData = loaded ?? new();
            serverData.Complete();
            CorrectGuideStep(serverData);
            SendGuideProgressToServer();
            return;
        }
        // What was learnt here and may not have reached the server counts more.
        if (!save.IsUnconfirmed)
            foreach (var entry in loaded?.itemList ?? [])
                if (serverData.Find(entry.name) is { } known)
                    (known.index, known.state) = (entry.index, entry.state);
        if (save.IsUnconfirmed) SendGuideProgressToServer();
    }

    public static bool IsGuideEnd(string guideSectionName) => serverData?.Find(guideSectionName) is not { IsEnd: false };

    /// <summary>The lesson of the first battle goes on with an interrupted one by itself.</summary>
    public static bool LeadsBackIntoBattle => Stage != null && !IsGuideEnd(GuideSection.MainStageBattle);

    public static bool IsGuideLocked(string guideSectionName) => serverData?.Find(guideSectionName) is { IsLocked: true };

    /// <summary>Starts the first section that is open and not at its end.</summary>
    public static void Check()
    {
        if (Stage is not { IsOpen: false } stage || serverData == null) return;
        logger.I("检查是否有引导可以展示");
        SkipFirstBattleOfExperienced(serverData);
        // A land that has just opened is shown before the lessons that wait.
        if (serverData.itemList.OrderByDescending(static item => item.name == GuideSection.UnlockNewStage)
                .FirstOrDefault(item => item is { IsEnd: false, IsUnlocked: true } && stage.Teaches(item)) is not { } section)
        {
            logger.I("无引导可展示");
            return;
        }
        CurrentGuideData = section;
        if (section.name == GuideSection.MainStageBattle && MainStageModel.UncompletedBattleData != null)
        {
            logger.I($"有未完成的战斗，引导步骤转至: {GuideStep.MainStageResume} 之前引导步骤是: {stepBeforeResume}");
            section.index = GuideStep.MainStageResume;
        }
        SkipNeedless(section);
        stage.Begin(section);
        stage.ShowStep(section.index);
    }

    /// <summary>Goes on by one step, once the player has done what the current one asks for.</summary>
    public static void NextStep()
    {
        if (CurrentGuideData is not { IsEnd: false } section) return;
        section.index++;
        if (section.index == GuideStep.WelfareReceiveReward1 && IsGiftReceived(0))
        {
            logger.I("福利引导因为已经领取了章节1的奖励，跳过当前步骤");
            section.index++;
        }
        if (section.index == GuideStep.WelfareReceiveReward2 && IsGiftReceived(1))
        {
            logger.I("福利引导因为已经领取了章节2的奖励，直接完成当前引导");
            section.index = section.Section.End;
        }
        SkipNeedless(section);
        Stage?.ShowStep(section.index);
        if (section.IsEnd)
        {
            logger.I("引导结束: " + section.name);
            Stage?.Hide();
            EndSection(section);
            if (section.name == GuideSection.Welfare) Check();
            if (section.name == GuideSection.Mow) UnlockGuide(GuideSection.GeneralRune, false);
            Event_OnSectionCompleted.Raise(section.name);
            GuideEndEvent.Raise();
        }
        SendGuideProgressToServer();
    }

    /// <summary>Passes over what is left of the running section.</summary>
    public static void FinishCurrentGuide()
    {
        if (CurrentGuideData is not { } section) return;
        logger.I("直接完成当前引导: " + section.name);
        Event_OnSectionCompleted.Raise(section.name);
        if (!section.IsEnd)
        {
            section.index = section.Section.End;
            Stage?.Hide();
            SendGuideProgressToServer();
            if (section.name == GuideSection.Mow) UnlockGuide(GuideSection.GeneralRune, false);
        }
        EndSection(section);
    }

    /// <param name="guideSectionName">What the player may learn from now on.</param>
    /// <param name="force">Also begins it anew.</param>
    public static void UnlockGuide(string guideSectionName, bool force)
    {
        if (serverData?.Find(guideSectionName) is not { } section || (section.IsUnlocked && !force)) return;
        logger.I("解锁引导: " + guideSectionName);
        (section.state, section.index) = (GuideServerDataState.Unlocked, section.Section.Begin);
        SendGuideProgressToServer();
    }

    public static void SetStep(int stepID)
    {
        if (CurrentGuideData is not { } section) return;
        logger.I("强制设定引导为: " + section.index);
        section.index = stepID;
        Stage?.ShowStep(stepID);
        SendGuideProgressToServer();
    }

    /// <summary>The player does something else. The section goes on at its next occasion, from where it can be taken up again.</summary>
    public static void PutOff()
    {
        if (CurrentGuideData is not { IsEnd: false } section) return;
        section.index = section.Section.RestartOf(section.index);
        Stage?.Hide();
    }

    /// <summary>Leads a player who has strayed back to where the section can be taken up again, once.</summary>
    /// <returns>False when that has been tried or doesn't help.</returns>
    public static bool LeadBack()
    {
        if (CurrentGuideData is not { IsEnd: false, wasLedBack: false } section || section.Section.RestartOf(section.index) is var step && step >= section.index) return false;
        section.wasLedBack = true;
        SetStep(step);
        return true;
    }

    /// <summary>The player goes on with the interrupted first battle.</summary>
    public static void ResumeUncompleteBattle()
    {
        if (CurrentGuideData is not { index: GuideStep.MainStageResume } section) return;
        Stage?.Hide();
        section.index = stepBeforeResume;
    }

    public static void SkipAllGuide()
    {
        logger.I("跳过所有引导");
        foreach (var section in serverData?.itemList ?? [])
            (section.index, section.state) = (section.Section.End, GuideServerDataState.Unlocked);
        SendGuideProgressToServer();
    }

    public static void SendGuideProgressToServer()
    {
        if (serverData != null) save.Send(serverData);
    }

    // Without a record, somebody far along the road would be led into the latest battle to learn how to run.
    private static void SkipFirstBattleOfExperienced(GuideServerData data)
    {
        if (data.Find(GuideSection.MainStageBattle) is not { IsEnd: false } section || !MainStageModel.IsSubStageCompleted(1, 1)) return;
        section.index = section.Section.End;
        EndSection(section);
        SendGuideProgressToServer();
    }

    // Who has read the letter or used the keys already learns what they are good for.
    private static void SkipNeedless(GuideServerDataItem section)
    {
        if (section.index == GuideStep.GeneralRuneBegin && !MailModel.MailDataList.Any(static letter => letter.HasGift)) section.index = GuideStep.GeneralRuneToEquip;
        if (section.index == GuideStep.EquipBegin && !UserInfoModel.HasChestKey) section.index = GuideStep.EquipPage;
    }

    private static void EndSection(GuideServerDataItem section)
    {
        var end = section.sectionEndAction;
        section.sectionEndAction = null;
        end?.Invoke();
    }

    private static void CorrectGuideStep(GuideServerData data)
    {
        foreach (var section in data.itemList)
        {
            if (section.IsEnd || section.IsLocked) continue;
            logger.I($"引导校正前: {section.name}: {section.index}");
            if (section.name == GuideSection.MainStageBattle)
            {
                // The step of the question isn't one to come back to.
                section.index = Math.Max(section.index, GuideStep.MainStageBegin);
                stepBeforeResume = section.index;
            }
            section.index = section.Section.RestartOf(section.index);
            logger.I($"引导校正后: {section.name}: {section.index}");
        }
    }

    // The first sub-stages and their gifts have the same numbers.
    private static bool IsGiftReceived(int place) => TableDataSystem.GetAllMainStageTableData().ElementAtOrDefault(place) is { } stage
        && ActivityModel.GetStageGiftReceivedStatus(stage.ID) == ReceiveAwardStatus.Received;

    private static void Clear()
    {
        save.Forget();
        if (CurrentGuideData != null) EndSection(CurrentGuideData);
        (serverData, CurrentGuideData, stepBeforeResume) = (null, null, GuideStep.MainStageBegin);
    }
}
