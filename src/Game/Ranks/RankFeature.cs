/*
 * Wires the rankings into the game: the lobby way and the jump to the rank module both open
 * RankUI, and the list and champion requests are named as quiet and as renewed.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The rankings, and the goals of the main stages with their champions.</summary>
internal sealed class RankFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Rank, static () => UISystem.Show<RankUI>());
        Serves(ModuleName.Rank);
        Badges(RedDotDefine.Rank);
        Jump(ModuleName.Rank, static () => UISystem.Show<RankUI>());
        Quiet(GameProtocolNumber.CmdRankListReq);
        Quiet(GameProtocolNumber.CmdChampionInfoReq);
        Quiet(GameProtocolNumber.CmdOtherPlayerReq);
        Renewed(GameProtocolNumber.CmdRankListReq, GameProtocolNumber.CmdChampionInfoReq);
    }
}
