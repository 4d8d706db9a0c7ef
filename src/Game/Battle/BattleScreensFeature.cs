/*
 * Ties the screens of the main mode to what happens in the lobby and in a battle. Register sets
 * the hooks of the lobby side, such as music, back key, rewards and the price of a battle, while
 * Connect, handed to Statics, subscribes to BattleManager. Handlers that must leave other modes
 * alone ask for BattleManager.Mode first.
 */
namespace GameFramework;

/// <summary>The screens before, over and after a battle of the main mode.</summary>
internal sealed class BattleScreensFeature : GameFeature
{
    private const float ActionPointScale = 0.6f;

    static BattleScreensFeature() => Statics.Register(typeof(BattleScreensFeature), static () => { }, Connect);

    public override void Register()
    {
        MainStageModel.BeforeBattle = FlyActionPoints;
        // The chooser in place is read before it is replaced, so panels other than the two battle
        // screens still get their row from it. The stage is clamped to the rows there are: with
        // three rows, stage 1 takes the first and stage 5 the third. A settlement takes the first
        // row after a victory and the last after a defeat.
        SoundSystem.ChooseRow = ChooseMusic(SoundSystem.ChooseRow);
        GameLauncher.BackKey = static () => FightKey.Press<BattlePauseUI>(BattlePauseUI.CanOpen);
        MainStageModel.Event_BattlePaid += static items =>
        {
            TipsUIManager.SetTipsItemDatas(items);
            BattleSettlementUI.OpenBoxes([.. items.Select(static item => (item.ItemId, item.ItemCount))]).Forget();
        };
        ApplicationEvent.Event_PutAside += static () =>
        {
            if (BattlePauseUI.CanOpen) UISystem.Show<BattlePauseUI>();
        };
        Way(LobbyWay.StageDetail, static () => UISystem.Show<StageDetailUI>());
        Serves(ModuleName.Sweep, ModuleName.GetAllSkill);
    }

    private static void Connect()
    {
        BattleManager.Event_OnStartSkillsOffered += static () => UISystem.Show<BattleChooseSkillUI>()?.SetChooseSkillType(ChooseSkillType.BattleStart);
        // The panel is shown by name here, because which one it is depends on the visitor; whoever
        // is neither demon nor angel gets the roll.
        BattleManager.Event_OnVisitorMet += static who => UISystem.Show(who switch
        {
            BattleMapEvent.Demon => nameof(EventDemonUI),
            BattleMapEvent.Angle => nameof(EventAngelUI),
            _ => nameof(BattleRollUI),
        });
        BattleManager.Event_OnRebornOffered += static () =>
        {
            if (BattleManager.Mode == BattleMode.MainStage) UISystem.Show<BattleRebornUI>();
        };
        BattleManager.Event_OnDecided += static () =>
        {
            if (BattleManager.Mode == BattleMode.MainStage) UISystem.Show<BattleSettlementUI>();
        };
        BattleManager.Event_OnAbandoned += static () =>
        {
            if (BattleManager.Mode != BattleMode.MainStage) return;
            // Hiding BattleUI ends the battle through its OnHide, so this comes before the main
            // screen is shown.
            UISystem.Hide<BattleUI>();
            UISystem.Show<MainUI>();
        };
        BattleManager.Event_OnEnd += static () =>
        {
            if (UISystem.IsOpen<BattlePauseUI>()) UISystem.Hide<BattlePauseUI>();
        };
    }

    // Started from the popup of a sub-stage, the battle waits for its price to arrive there.
    private static void FlyActionPoints(Action begin)
    {
        // The flight needs both a start and a target on screen; if either panel is missing, the
        // battle begins at once.
        if (UISystem.Get<StageDetailUI>() is not { } target || UISystem.Get<PlayerInfoPropsUI>() is not { } bar)
        {
            begin();
            return;
        }
        // Raised for the length of the flight. The callback both takes it down and begins the
        // battle, so neither happens until the points have landed.
        FullScreenBlockUI.Show();
        TipFlyManager.PlayOneFly((int)Currency.ActionPoint, GameConfig.GetEnterStageActionPointCost(), bar.PlaceOf(Currency.ActionPoint).Position,
            target.actionPointIcon.Position, TipFlyType.UIToUI, _ =>
            {
                FullScreenBlockUI.Hide();
                begin();
            }, 1, ActionPointScale, ActionPointScale);
    }

    // Each stage has its own music, and a victory sounds otherwise than a defeat.
    private static Func<BaseUI, List<SoundTableData>, SoundTableData?> ChooseMusic(Func<BaseUI, List<SoundTableData>, SoundTableData?> others) => (panel, rows) => panel switch
    {
        BattleUI => rows[Math.Clamp(MainStageModel.CurrentStageID, 1, rows.Count) - 1],
        BattleSettlementUI => rows[BattleManager.IsSubStageComplete ? 0 : rows.Count - 1],
        _ => others(panel, rows),
    };
}
