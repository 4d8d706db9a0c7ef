/*
 * Sets up a player's energy and clears its daily counters, all within one state message that is
 * also sent as the greeting.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Items;

/// <summary>The energy that battles cost. It comes back with time.</summary>
internal sealed class EnergyFeature : Feature
{
    /// <summary>
    /// Fills in energy just where none is stored, so later calls leave the current count alone. A
    /// new player starts full.
    /// </summary>
    public override void Prepare(Player player) => player.State<ItemEnergyUpdateNotify>().Energy ??=
        new EnergyProtocol { Count = player.MostEnergy, NextRefreshTimeMs = player.Clock.NowMs };

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var state = player.State<ItemEnergyUpdateNotify>();
        state.EnergyBuyCount = 0;
        state.EnergyFreeCount = 0;
        player.Push(state);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<ItemEnergyUpdateNotify>()];
}
