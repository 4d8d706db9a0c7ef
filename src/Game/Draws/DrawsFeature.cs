/*
 * Ties the screens of the draws to the rest of the game in a single Register call. Lobby ways and
 * jumps open the screens, some jumps carrying the id of a box, and two pushes go to HeroBoxModel,
 * whose events HeroBoxUI listens to. ShowChests is shared by the gold and obsidian jumps, which
 * differ only in the chest they end on.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Everything that is drawn by luck: equipment, heroes, rings and runes.</summary>
internal sealed class DrawsFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Call, static () => UISystem.Show<CallUI>());
        Way(LobbyWay.RingBox, static () => UISystem.Show<MagicRingBoxUI>());
        Way(LobbyWay.RunesBox, static () => UISystem.Show<RunesBoxUI>());
        Serves(ModuleName.Call, ModuleName.GoldBox, ModuleName.ObsidianBox, ModuleName.EquipBox, ModuleName.HeroBox, ModuleName.RingBox, ModuleName.RunesBox);
        Badges(RedDotDefine.EquipBox, RedDotDefine.HeroBox, RedDotDefine.Magic, RedDotDefine.Runes);
        Jump(ModuleName.Call, static () => UISystem.Get<MainUI>()?.ToCallUI());
        Jump(ModuleName.EquipBox, static () => UISystem.Show<EquipBoxUI>());
        Jump(ModuleName.GoldBox, static () => ShowChests(isStone: false));
        Jump(ModuleName.ObsidianBox, static () => ShowChests(isStone: true));
        Jump(ModuleName.HeroBox, static () => UISystem.Show<HeroBoxUI>());
        Jump(ModuleName.RingBox, static () => UISystem.Show<MagicRingBoxUI>());
        Jump(ModuleName.RunesBox, static () => UISystem.Show<RunesBoxUI>());
        Jump(ConditionType.OpenEquipBox1009, static box =>
        {
            var chests = UISystem.Show<EquipBoxUI>();
            // EquipBoxUI.OnShow turns to the gold chest, so the stone one is chosen after Show;
            // any other box id leaves gold.
            if (box == EquipBoxGameData.StoneBox) chests?.ChooseStoneBox();
        }, ModuleName.EquipBox);
        Jump(ConditionType.OpenHeroBox1070, static _ => UISystem.Show<HeroBoxUI>(), ModuleName.HeroBox);
        Jump(ConditionType.OpenRingBox1035, static _ => UISystem.Show<MagicRingBoxUI>(), ModuleName.RingBox);
        Jump(ConditionType.OpenTalentBox1036, static _ => UISystem.Show<RunesBoxUI>(), ModuleName.RunesBox);
        // HeroBoxUI draws from this model and not from replies, so without these two handlers its
        // counts would stay as they were.
        OnPush<HeroBoxNotify>(HeroBoxModel.InitHeroBoxData);
        OnPush<HeroBoxUpdateNotify>(HeroBoxModel.UpdateHeroBoxData);
    }

    // The chests lie behind a tab of the lobby.
    private static void ShowChests(bool isStone)
    {
        // The lobby turns to its tab first, so the hall lies beneath when the chests are closed.
        UISystem.Get<MainUI>()?.ToCallUI();
        var chests = UISystem.Show<EquipBoxUI>();
        if (isStone) chests?.ChooseStoneBox();
    }
}
