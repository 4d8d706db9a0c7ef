using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Ranks;

/// <summary>How all players stand, looked at every few seconds: many ask, and nobody waits while it is counted anew.</summary>
internal sealed class Standings
{
    private const long CountedForMs = 5_000;

    private readonly Lock counting = new();
    private volatile Standing[]? all;
    private long countedMs;

    /// <summary>The first of a ranking, best first. Whoever asks stands where they are now.</summary>
    public List<Standing> First(Player player, int ranking, int most)
    {
        var own = Standing.Of(player);
        return [.. All(player).Where(standing => standing.RoleId != own.RoleId).Append(own)
            .Where(standing => standing[ranking] > 0)
            .OrderByDescending(standing => standing[ranking]).ThenByDescending(standing => standing.Card.Power).ThenBy(standing => standing.RoleId)
            .Take(most)];
    }

    private Standing[] All(Player player)
    {
        if (all is { } known && player.Clock.NowMs - countedMs is >= 0 and < CountedForMs)
            return known;
        if (all is { } last && !counting.TryEnter())
            return last;
        if (!counting.IsHeldByCurrentThread)
            counting.Enter();
        try
        {
            var others = player.Others;
            var neighbours = others.HasNeighbours ? TableDataSystem.GetAllRankNeighbourTableData().Select(Standing.Of) : [];
            all = [.. others.All.Select(id => Standing.Of(others, id)).OfType<Standing>(), .. neighbours];
            countedMs = player.Clock.NowMs;
            return all;
        }
        finally
        {
            counting.Exit();
        }
    }
}
