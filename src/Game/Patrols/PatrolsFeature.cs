/*
 * Ties the world map and its patrol boxes into the game: how to reach them, which modules they
 * serve, and what to do with server messages. Both jumps go through ShowMap.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The world map and the boxes that patrols leave on it.</summary>
internal sealed class PatrolsFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.World, static () => UISystem.Show<WorldMapUI>());
        Serves(ModuleName.Strengthen, ModuleName.PatrolBox, ModuleName.PatrolBoxAddition);
        Badges(RedDotDefine.PatrolBoxsBtn);
        Jump(ModuleName.PatrolBox, ShowMap);
        Jump(ConditionType.PatrolAward1010, static _ => ShowMap());
        Quiet(GameProtocolNumber.CmdPatrolTreasureChestReq);
        Renewed(GameProtocolNumber.CmdPatrolTreasureChestReq);
        // This message hands over the whole set of boxes, while the one below changes a single
        // box.
        OnPush<PatrolTreasureChestNotify>(static message => PatrolBoxModel.Initialize(message.TreasureChest));
        OnPush<PatrolTreasureChestUpdateNotify>(static message => PatrolBoxModel.UpdatePatrolBox(message.TreasureChest));
    }

    private static void ShowMap()
    {
        // An open map is returned to, not opened again; otherwise the main screen leads there, and
        // without one nothing happens.
        if (UISystem.IsOpen<WorldMapUI>()) UISystem.BackwardTo<WorldMapUI>();
        else UISystem.Get<MainUI>()?.ToWorldUI();
    }
}
