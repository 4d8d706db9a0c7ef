using Zelk.Desktop.Playing;

namespace Zelk.Road;

/// <summary>Who walks: by turns a diligent player and an ordinary one.</summary>
internal static class Walkers
{
    public static string KindOf(int player) => IsOrdinary(player) ? "Ordinary" : "Diligent";

    public static Habits HabitsOf(int player) => (IsOrdinary(player) ? Habits.Ordinary : Habits.Diligent) with { Player = player };

    private static bool IsOrdinary(int player) => player % 2 == 0;
}
