using Zelk.Assets;
using Zelk.Graphics.Models;

namespace GameFramework;

/// <summary>Reads what the player will see next while they look at something that stands still. Pictures are decoded and sent to the screen meanwhile.</summary>
public static class Foresight
{
    private const float SecondsToArrive = 0.5f;

    private static readonly string[] lobby =
        [nameof(NetworkRequestingUI), nameof(LoadingUI), nameof(HomeUI), nameof(MainUI), nameof(PlayerInfoHeadUI), nameof(PlayerInfoPropsUI), nameof(GuideUI), nameof(ConfirmUI)];

    // Of what else the lobby leads to, what would hold up a frame.
    private static readonly string[] behindLobby =
        [nameof(EquipUI), nameof(WorldMapUI), nameof(CallUI), nameof(BagUI), nameof(VevozTreasuryUI), nameof(FirstRechargeUI), nameof(WelfareUI), nameof(TaskUI),
        "WorldMapSegment", nameof(PatrolBoxItem), nameof(TreasuryInnerMonthCardItem)];

    private static readonly string[] battle = [nameof(BattleUI), nameof(BattleChooseSkillUI), nameof(BattleSettlementUI)];

    /// <summary>Gets the lobby ready behind the login, and later what it leads to.</summary>
    public static async Task PrepareLobby()
    {
        await Wait.Until(static () => UISystem.IsOpen<LoginUI>());
        await Read(lobby);
        // New players go from here into the first battle.
        if (LocalSaveSystem.LoadPlatformUID() == null && LocalSaveSystem.LoadUsername() == null) await Read(MapCreator.SceneNames(1));
        await Wait.Until(static () => MainStageModel.CurrentStageID > 0);
        AssetSystem.Load<SceneObject>($"Stage{MainStageModel.CurrentStageID:D2}");
        await Wait.Until(static () => UISystem.IsOpen<HomeUI>() && !NetworkSystem.IsAwaitingReply);
        await Wait.UnscaledSeconds(SecondsToArrive);
        await Wait.Until(UISystem.IsOpen<HomeUI>);
        if (HeroModel.CurUseHeroGameData is { } hero) PreparePortrait($"character_{hero.ID}");
        if (CharacterModel.WeaponID is > 0 and var weapon) PreparePortrait($"weapon_{weapon}");
        AssetSystem.Load<SpriteAtlas>(TreasuryItem.Atlas);
        // Never in the middle of a fight.
        await Read(MapCreator.SceneNames(MainStageModel.SelectedStageID), UISystem.IsOpen<HomeUI>);
        await Read(behindLobby, UISystem.IsOpen<HomeUI>);
    }

    /// <summary>Gets the screens of a battle ready while its rooms are built.</summary>
    internal static Task PrepareBattle()
    {
        // Which of them is shown follows from the fight.
        AssetSystem.Load<SpriteAtlas>(AtlasName.SkillAtlas);
        return Read(battle);
    }

    private static void PreparePortrait(string figure)
    {
        var parts = new List<Part>();
        AssetSystem.Load<SceneObject>(figure)?.GetComponentsInTree(parts, includeInactive: true);
        foreach (var part in parts)
            part.Prepare(isPortrait: true).Forget();
    }

    // One a frame, or whatever moves would stand still for a moment.
    private static async Task Read(IEnumerable<string> templates, Func<bool>? isTime = null)
    {
        foreach (var template in templates)
        {
            await Wait.NextFrame();
            if (isTime != null) await Wait.Until(isTime);
            AssetSystem.Load<SceneObject>(template);
        }
    }
}
