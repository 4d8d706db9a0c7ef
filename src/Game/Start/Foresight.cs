using Zelk.Assets;

namespace GameFramework;

/// <summary>Reads what the player will see next while they look at something that stands still. Pictures are decoded and sent to the screen meanwhile.</summary>
public static class Foresight
{
    private static readonly string[] lobby =
        [nameof(NetworkRequestingUI), nameof(LoadingUI), nameof(HomeUI), nameof(MainUI), nameof(PlayerInfoHeadUI), nameof(PlayerInfoPropsUI), nameof(GuideUI), nameof(ConfirmUI)];

    private static readonly string[] battle = [nameof(BattleUI), nameof(BattleChooseSkillUI), nameof(BattleSettlementUI)];

    /// <summary>Gets the lobby ready behind the login.</summary>
    public static async Task PrepareLobby()
    {
        await Wait.Until(static () => UISystem.IsOpen<LoginUI>());
        await Read(lobby);
        await Wait.Until(static () => MainStageModel.CurrentStageID > 0);
        AssetSystem.Load<SceneObject>($"Stage{MainStageModel.CurrentStageID:D2}");
    }

    /// <summary>Gets the screens of a battle ready while its rooms are built.</summary>
    internal static Task PrepareBattle()
    {
        // Which of them is shown follows from the fight.
        AssetSystem.Load<SpriteAtlas>(AtlasName.SkillAtlas);
        return Read(battle);
    }

    // One a frame, or whatever moves would stand still for a moment.
    private static async Task Read(string[] panels)
    {
        foreach (var panel in panels)
        {
            await Wait.NextFrame();
            AssetSystem.Load<SceneObject>(panel);
        }
    }
}
