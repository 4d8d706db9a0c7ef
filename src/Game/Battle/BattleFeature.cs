/*
 * Connects the main mode to the rest of the game: Connect, handed to Statics with an action that
 * clears the entry, sets MainStageModel.Battle and switches the hero's interface camera off during
 * battles.
 */
namespace GameFramework;

/// <summary>The battles of the main mode.</summary>
internal sealed class BattleFeature : GameFeature
{
    static BattleFeature() => Statics.Register(typeof(BattleFeature), static () => MainStageModel.Battle = null, Connect);

    // The disk may have room again.
    public override void Register() => ApplicationEvent.Event_Closing += static () => UnpaidBattle.Settle(static _ => { });

    private static void Connect()
    {
        MainStageModel.Battle = new BattleEntry();
        BattleManager.Event_OnBegin += static () => HeroInUI.instance?.SetCameraVisible(false);
        BattleManager.Event_OnEnd += static () => HeroInUI.instance?.SetCameraVisible(true);
    }
}
