using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features;

/// <summary>
/// A part of the game as the server plays it. Its requests are public static methods marked with <see cref="AnswersAttribute"/>
/// that take the player and, where the request has one, its message.
/// </summary>
internal abstract class Feature
{
    /// <summary>Gives a role what it lacks to take part: a new one, or one older than the feature. Runs at every login.</summary>
    public virtual void Prepare(Player player)
    {
    }

    /// <summary>Starts the counts that hold for a day or a week anew.</summary>
    public virtual void BeginDay(Player player, bool isNewWeek)
    {
    }

    /// <summary>The state that the client has to know after a login.</summary>
    public virtual IEnumerable<IMessage> Greet(Player player) => [];
}
