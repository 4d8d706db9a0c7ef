using Zelk.Desktop.Playing;

namespace Zelk.Road;

/// <summary>Who walks: by turns a diligent player and an ordinary one.</summary>
internal static class Walkers
{
    public static string[] Kinds { get; } = ["Diligent", "Ordinary"];

    public static string KindOf(int player) => Kinds[IsOrdinary(player) ? 1 : 0];

    public static Habits HabitsOf(int player) => (IsOrdinary(player) ? Habits.Ordinary : Habits.Diligent) with { Player = player };

    private static bool IsOrdinary(int player) => player % 2 == 0;
}
