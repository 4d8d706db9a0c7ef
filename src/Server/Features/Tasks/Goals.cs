using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Tasks;

/// <summary>How all that asks players to do something counts: from what happens (<see cref="Player.Report"/>), never by a client's word.</summary>
internal static class Goals
{
    /// <summary>Whether something that happened counts for a task.</summary>
    /// <param name="condition">What the task asks for.</param>
    /// <param name="asked">The one thing that counts; 0 or -1 for any.</param>
    public static bool Counts(int condition, int asked, ConditionType type, int parameter) =>
        condition == (int)type && (asked <= 0 || asked == parameter);

    /// <summary>How far a player is who has only just got the task: heights are there already.</summary>
    public static int Begin(Player player, int condition, int asked) =>
        Conditions.IsHeight((ConditionType)condition) ? Total(player, condition, asked) : 0;

    /// <returns>The progress after something that counts.</returns>
    public static int Add(int progress, ConditionType type, long amount) =>
        ToInt(Conditions.IsHeight(type) ? Math.Max(progress, amount) : progress + amount);

    /// <summary>How far a player is with something that counts from their first day.</summary>
    public static int Total(Player player, int condition, int asked) => ToInt(player.Total((ConditionType)condition, asked));

    /// <summary>How the client knows whether a stage is cleared: by the number of its last room.</summary>
    public static int RoomReached(Player player, int room) => StageFeature.IsPassed(player, room) ? room : 0;

    private static int ToInt(long number) => (int)Math.Min(number, int.MaxValue);
}
