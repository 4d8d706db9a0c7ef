using Zelk.Tweens;

namespace GameFramework;

/// <summary>Plays a run by itself, without a player, a server or a lobby.</summary>
public sealed class MowGameScene : Component
{
    private const float StartDelay = 0.1f;

    /// <summary>0 keeps the chosen one.</summary>
    [Authored] public int Chapter { get; set; }

    /// <summary>One of <see cref="Weapons"/>; 0 keeps the chosen one.</summary>
    [Authored] public int Weapon { get; set; }

    /// <summary>Learnt at the start: skill groups.</summary>
    [Authored] public int[] Skills { get; set; } = [];

    /// <summary>How far they are learnt.</summary>
    [Authored] public int Level { get; set; } = 1;

    /// <summary>A panel that is opened over the run.</summary>
    [Authored] public string Shows { get; set; } = "";

    protected override void OnCreated()
    {
        GameLogic.SetStopped(false);
        GameSceneLoader.InitializeServices();
        GameLauncher.InitializeScreens();
        GameFeatures.Start();
        Tweening.After(StartDelay, Begin).For(this);
    }

    protected override void OnUpdate() => TimerSystem.Update();

    private void Begin()
    {
        if (Chapter > 0) MowManager.Data.MowChapterIdSelect.Value = Chapter;
        if (Weapon > 0) MowManager.Data.MowWeaponType.Value = Weapon;
        MowManager.Instance.StartMowGame();
        if (MowPlayer.Default?.SkillManager is not { } skills) return;
        foreach (var group in Skills)
            for (var level = 0; level < Level; level++)
                skills.UpgradeSkill(skills.MainSkillList.Find(skill => skill.SkillGroupId == group) ?? new() { SkillGroupId = group, SkillLevel = level });
        if (Shows.Length > 0) UISystem.Show(Shows);
    }
}
