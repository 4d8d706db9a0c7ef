/*
 * Shows the state of a run around the field and follows it through the run data and static events.
 * OnCreate subscribes and gathers the skill slots, OnShow sets everything back for a new run, and
 * OnDestroyed unsubscribes. OnUpdate handles what changes with time: the stick growing in and the
 * red flash after a hit. The experience bar and the boss bar take turns, depending on the boss id.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What the player sees of a run besides the field: clock, experience or the boss, kills, points, skills, and the stick.</summary>
public sealed class MowGameView : BaseUI
{
    private const float JoySeconds = 0.15f;

    private readonly MowSkillSlots slots = new();
    private SceneObject MainSkillContent = null!;
    private SceneObject PassiveSkillContent = null!;
    private Label KillMonsterCount = null!;
    private Label MowCoinCount = null!;
    private Button pauseBtn = null!;
    private SceneObject HeroExp = null!;
    private ImageFillProgressBar BossHP = null!;
    private Label bossName = null!;
    private Image hurtTip = null!;
    private Transform? mJoyBg;
    private Empty4Raycast? mJoyPanel;
    /// <summary>
    /// The unscaled time at which the stick becomes usable; 0 means that no wait is running.
    /// </summary>
    private float joyReadyAt;
    /// <summary>
    /// The lowest value stands for no hit yet and keeps the flash fully transparent.
    /// </summary>
    private float hurtAt = float.MinValue;

    public override void OnCreate()
    {
        mJoyPanel = SceneObject.FindChild("NotchScreenAdaptor/MoveJoy/Joy/panel")?.GetComponent<Empty4Raycast>();
        mJoyBg = SceneObject.FindChild("NotchScreenAdaptor/MoveJoy/Joy/panel/bg")?.Transform;
        MowManager.Data.KillAllMonsterCount.FollowFromNow(this, count => KillMonsterCount.SetText($"{count}"));
        MowManager.Data.MowCoinCount.FollowFromNow(this, count => MowCoinCount.SetText($"{count}"));
        pauseBtn.OnClick.AddListener(OnPauseBtnClick);
        slots.Collect(MainSkillContent, PassiveSkillContent);
        MowInGameModel.Event_BossHPChanged += BossHPChangedHandler;
        MowInGameModel.Event_BossIDChanged += BossIDChangedHandler;
        MowPlayerSkillManager.Event_OnSkillsChanged += OnRefreshHaveSkill;
        MowPlayer.Event_OnHurt += OnHurt;
        BossHP.SceneObject.SetActive(false);
    }

    public override void OnShow()
    {
        // The stick stays off for the first 0.15 seconds, until OnUpdate turns it on.
        SetJoyEnabled(false);
        joyReadyAt = Clock.UnscaledTime + JoySeconds;
        slots.Reset();
        OnRefreshHaveSkill();
        HeroExp.SetActive(true);
        BossHP.SceneObject.SetActive(false);
        hurtAt = float.MinValue;
    }

    /// <summary>
    /// Running the handler again with the current id fetches the boss's name in the new language.
    /// </summary>
    public override void OnLanguageChange() => BossIDChangedHandler(MowInGameModel.BossID);

    public void OnRefreshHaveSkill() => slots.Show(withLevels: false);

    public void OnPauseBtnClick()
    {
        if (MowPauseView.CanOpen) UISystem.Show<MowPauseView>();
    }

    protected override void OnUpdate()
    {
        if (joyReadyAt > 0)
        {
            // The scale grows from 0 to 1 over the wait: with 0.06 of 0.15 seconds left it is 0.6.
            if (mJoyBg != null) mJoyBg.LocalScale = new(Math.Clamp(1 - (joyReadyAt - Clock.UnscaledTime) / JoySeconds, 0, 1));
            if (Clock.UnscaledTime >= joyReadyAt) SetJoyEnabled(true);
        }
        // Opacity starts at 0.55 and falls by 2.5 a second, so the flash is gone after 0.22
        // seconds.
        hurtTip.Color = new(1, 0.2f, 0.2f, Math.Max(0, 0.55f - (Clock.Time - hurtAt) * 2.5f));
    }

    protected override void OnDestroyed()
    {
        MowInGameModel.Event_BossHPChanged -= BossHPChangedHandler;
        MowInGameModel.Event_BossIDChanged -= BossIDChangedHandler;
        MowPlayerSkillManager.Event_OnSkillsChanged -= OnRefreshHaveSkill;
        MowPlayer.Event_OnHurt -= OnHurt;
    }

    private void SetJoyEnabled(bool isEnabled)
    {
        if (mJoyPanel != null) mJoyPanel.Enabled = isEnabled;
        // Ends the wait, so OnUpdate stops scaling and enabling the stick on each frame.
        if (isEnabled) joyReadyAt = 0;
    }

    private void OnHurt() => hurtAt = Clock.Time;

    /// <summary>
    /// A percentage below 0 is drawn as an empty bar.
    /// </summary>
    private void BossHPChangedHandler() => BossHP.Progress = Math.Max(0, MowInGameModel.GetBossHPPercent());

    private void BossIDChangedHandler(int bossId)
    {
        // Id 0 means no boss: its bar goes and the experience bar returns. The old name stays in
        // the hidden label, as 0 is not expected to find a row.
        BossHP.SceneObject.SetActive(bossId != 0);
        HeroExp.SetActive(bossId == 0);
        if (TableDataSystem.TryGetSingleMowMonsterTableData(bossId, out var boss)) bossName.Text = TextSystem.GetText(boss.Name);
    }
}
