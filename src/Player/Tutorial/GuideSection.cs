namespace GameFramework;

/// <summary>A section of the tutorial: a run of steps, the last of which ends it.</summary>
public sealed record GuideSection(string Name, int Begin, int End)
{
    public const string MainStageBattle = "MainStageBattle";
    public const string Story = "Story";
    public const string Rune = "Rune";
    public const string Welfare = "Welfare";
    public const string Equip = "Equip";
    public const string GeneralRune = "GeneralRune";
    public const string Mow = "Mow";
    public const string Reborn = "Reborn";
    public const string UnlockNewStage = "UnlockNewStage";
    public const string AutoLeaveRoom = "AutoLeaveRoom";

    public static readonly GuideSection[] All =
    [
        new(MainStageBattle, GuideStep.MainStageBegin, GuideStep.MainStageEnd),
        new(Story, 2000, 2001),
        new(Rune, 3000, 3006),
        new(Welfare, GuideStep.WelfareBegin, 4004),
        new(Equip, 5000, 5008),
        new(GeneralRune, 5998, 6010),
        new(Mow, GuideStep.MowBegin, 7005),
        new(Reborn, 8000, 8001),
        new(UnlockNewStage, GuideStep.NewStageBegin, GuideStep.NewStageEnd),
        new(AutoLeaveRoom, 9000, 9001),
    ];

    // From where an interrupted section goes on: below the first number at the second, and so on.
    private static readonly Dictionary<string, (int Below, int Step)[]> restarts = new()
    {
        [Rune] = [(3003, 3000), (int.MaxValue, 3006)],
        [Welfare] = [(4003, 4000), (int.MaxValue, 4004)],
        [Equip] = [(5003, 5000), (5007, 5004), (int.MaxValue, 5008)],
        [GeneralRune] = [(6003, 6000), (6008, 6004), (int.MaxValue, 6010)],
        [UnlockNewStage] = [(int.MaxValue, GuideStep.NewStageEnd)],
        [Reborn] = [(int.MaxValue, 8001)],
        [Mow] = [(int.MaxValue, 7000)],
        [AutoLeaveRoom] = [(int.MaxValue, 9001)],
    };

    public static GuideSection? Find(string name) => Array.Find(All, section => section.Name == name);

    /// <returns>Where a section goes on that was interrupted at a step.</returns>
    public int RestartOf(int step)
    {
        foreach (var (below, restart) in restarts.GetValueOrDefault(Name, []))
            if (step < below)
                return restart;
        return step;
    }
}

/// <summary>The steps that more than the overlay knows.</summary>
public static class GuideStep
{
    /// <summary>Offers to go on with the interrupted first battle.</summary>
    public const int MainStageResume = 999;
    public const int MainStageBegin = 1000;
    public const int MainStageBattleAttack = 1001;
    public const int MainStageRoll = 1002;
    public const int MainStageEnd = 1003;

    /// <summary>Only shown, in a cleared room: the lesson stays at its step.</summary>
    public const int MainStageLeave = 1099;
    public const int WelfareBegin = 4000;
    public const int WelfareReceiveReward1 = 4001;
    public const int WelfareReceiveReward2 = 4002;
    public const int EquipBegin = 5000;
    public const int EquipOpen10 = 5002;
    public const int EquipPage = 5004;
    public const int GeneralRuneBegin = 6000;
    public const int GeneralRuneMailReward = 6002;
    public const int GeneralRuneToEquip = 6004;
    public const int MowBegin = 7000;
    public const int EnterMow = 7002;
    public const int MowMove = 7003;
    public const int MowExp = 7004;
    public const int NewStageBegin = 99000;
    public const int NewStageFight = 99002;
    public const int NewStageEnd = 99003;
}
