using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features;

/// <summary>
/// A part of the game as the server plays it. Its requests are public static methods marked with <see cref="AnswersAttribute"/>
/// that take the player and, where the request has one, its message; <see cref="ReceivesAttribute"/> marks what other players
/// may send.
/// </summary>
internal abstract class Feature
{
    /// <summary>Gives a role what it lacks to take part: a new one, or one older than the feature. Runs at every login.</summary>
    public virtual void Prepare(Player player)
    {
    }

    /// <summary>
    /// Takes for the player what was done on the days that are over, and not claimed. Runs before any feature begins anew, also
    /// before <see cref="Prepare"/>.
    /// </summary>
    /// <returns>What comes in the one letter that all features share.</returns>
    public virtual IReadOnlyCollection<Goods> EndDay(Player player, bool isWeekOver) => [];

    /// <summary>
    /// Starts the counts that hold for a day or a week anew, and pushes them: a player who is there at midnight hears of the new
    /// day only this way.
    /// </summary>
    public virtual void BeginDay(Player player, bool isNewWeek)
    {
    }

    /// <summary>The state that the client has to know after a login.</summary>
    public virtual IEnumerable<IMessage> Greet(Player player) => [];

    /// <summary>Takes what a player gains of an item that does something at once, instead of lying in the bag.</summary>
    /// <returns>False for every other item.</returns>
    public virtual bool Take(Player player, Goods goods) => false;

    /// <summary>Hears all that any feature reports (<see cref="Player.Report"/>).</summary>
    public virtual void Hear(Player player, ConditionType type, int parameter, long amount)
    {
    }
}
