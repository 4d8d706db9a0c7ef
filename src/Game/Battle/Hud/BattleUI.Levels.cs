/*
 * Turns gained experience into the movement of the bar and each pending level into a choice of
 * skills. A level-up sends the bar to 1, the end of that movement opens the choice, and hiding the
 * choice leads back through UISystem_Event_UIHide to OnSkillChosen. There the bar either fills
 * again for the next pending level or returns to the real progress and is hidden after a while.
 */
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The hero's levels in this battle: the bar fills, a skill is chosen, and so on until all levels are taken.</summary>
public partial class BattleUI
{
    private const float BarSeconds = 2;
    private const float TipSeconds = 1;

    // "Level up!", in the units of the world.
    private const float HalfOfWords = 2;

    private ImageFillProgressBar battleExpProgressBar = null!;
    [Authored] private List<Label> battleLevelTextList = [];
    private RectTransform skillTipContainer = null!;
    private BehaviourPool<SkillNameDescItem> skillTipPool = null!;
    private Tween? hideExpSlider;

    /// <summary>
    /// BattleChooseSkillUI uses up one level as it finishes. With two gained this holds at 0 and 1
    /// used, and ends at 2.
    /// </summary>
    private static bool IsLevelUpPending => BattleModel.UsedLevelUpCount < BattleModel.LevelUpCount;

    private static bool IsOfferOpen => UISystem.IsOpen<EventDemonUI>() || UISystem.IsOpen<EventAngelUI>() || UISystem.IsOpen<BattleRollUI>();

    private void CreateLevels()
    {
        skillTipPool = new(AssetSystem.Load<SkillNameDescItem>("SkillTipItem")!, GameNode.PoolRoot, skillTipContainer);
        battleExpProgressBar.Event_TransitionFinish += BattleExpProgressBar_Event_TransitionFinish;
    }

    private void ShowLevels()
    {
        UpdateBattleLevel();
        battleExpProgressBar.SceneObject.SetActive(false);
        battleExpProgressBar.SetProgressInstant(hero!.entityData.LevelUpProgress);
    }

    private void UpdateBattleLevel()
    {
        foreach (var label in battleLevelTextList)
            label.SetText($"{BattleModel.GetHeroAnimationLevel()}");
    }

    private void HeroExpChangeHandler()
    {
        // While a level is pending the bar is on its way to 1 or waiting there. Experience gained
        // meanwhile is caught up with at the end of OnSkillChosen.
        if (IsLevelUpPending) return;
        battleExpProgressBar.SceneObject.SetActive(true);
        battleExpProgressBar.Progress = hero!.entityData.LevelUpProgress;
        StartDelayHideExpSlider();
    }

    private void HeroLevelUpHandler()
    {
        // A bar that is still moving keeps its old number; OnSkillChosen updates it later.
        if (!battleExpProgressBar.IsTransitioning)
        {
            UpdateBattleLevel();
            battleExpProgressBar.SceneObject.SetActive(true);
        }
        // A timer left from an earlier gain would hide the bar before the choice opens.
        StopDelayHideExpSlider();
        battleExpProgressBar.Progress = 1;
    }

    private void BattleExpProgressBar_Event_TransitionFinish()
    {
        // Ordinary gains end here as well, and they offer nothing.
        if (IsLevelUpPending) ShowChooseSkillUI();
    }

    // One question at a time: the choice waits until an offer of the room is settled.
    private void ShowChooseSkillUI()
    {
        if (hero == null || BattleManager.IsDecided || IsOfferOpen) return;
        if (VFXSystem.PlayHeroLevelUpEffect(hero.mountNode)?.FindInTree("words") is { } words) CameraControl.Instance?.KeepInSight(words.Transform, HalfOfWords);
        CameraControl.Instance?.MapCameraShake(CameraShakeType.Crit);
        SoundSystem.PlayOneShot("Battle_LevelUp");
        UISystem.Show<BattleChooseSkillUI>()?.SetChooseSkillType(ChooseSkillType.DuringBattle);
    }

    private void UISystem_Event_UIHide(BaseUI panel)
    {
        if (panel is BattleChooseSkillUI choice) OnSkillChosen(choice);
        else if (panel is EventDemonUI or EventAngelUI or BattleRollUI) OnOfferSettled();
    }

    private void OnOfferSettled()
    {
        visitorHint.SetActive(false);
        ShowSkillTip();
        // If the bar filled up while the offer was open, ShowChooseSkillUI turned back, and the
        // end of that movement is not reported again. It is made up for here; a bar still moving
        // will report by itself.
        if (IsLevelUpPending && !battleExpProgressBar.IsTransitioning && battleExpProgressBar.Progress >= 1) ShowChooseSkillUI();
    }

    private void OnSkillChosen(BattleChooseSkillUI choice)
    {
        if (hero == null || BattleManager.IsDecided) return;
        UpdateBattleLevel();
        // HasOffer breaks a circle: an empty choice closes itself, and without this test it would
        // be opened again each time.
        if (!hero.AllExtraSkillLearned && choice.HasOffer)
        {
            UISystem.Show<BattleChooseSkillUI>()?.SetChooseSkillType(ChooseSkillType.DuringBattle);
            return;
        }
        ShowSkillTip();
        battleExpProgressBar.Stop();
        // Back to 0 without a movement, so that the next pending level is seen to fill the bar and
        // its end opens the next choice.
        battleExpProgressBar.SetProgressInstant(0);
        if (IsLevelUpPending)
        {
            battleExpProgressBar.Progress = 1;
            return;
        }
        // Only when no level is left, since the counts decide whether another round follows.
        BattleModel.ResetLevelUpInfo();
        battleExpProgressBar.Progress = hero.entityData.LevelUpProgress;
        StartDelayHideExpSlider();
    }

    private void ShowSkillTip()
    {
        if (BattleModel.SkillTipList.Count == 0) return;
        // Holds the tips for the timer below, because the model's list is cleared at once and the
        // tips go back to the pool a second later.
        var tips = new List<SkillNameDescItem>();
        foreach (var skill in BattleModel.SkillTipList)
        {
            var tip = skillTipPool.GetInstance();
            tip.SkillID = skill;
            tips.Add(tip);
        }
        BattleModel.ClearSkillTip();
        Tweening.After(TipSeconds, () => tips.ForEach(skillTipPool.RecycleInstance));
    }

    private void StartDelayHideExpSlider()
    {
        // Each gain starts the time anew, so the bar stays for BarSeconds after the latest one.
        StopDelayHideExpSlider();
        hideExpSlider = Tweening.After(BarSeconds, () => battleExpProgressBar.SceneObject.SetActive(false));
    }

    private void StopDelayHideExpSlider() => hideExpSlider?.Kill();
}
