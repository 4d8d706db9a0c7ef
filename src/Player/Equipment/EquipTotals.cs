namespace GameFramework;

/// <summary>What a worn set brings, with its halos and gems.</summary>
/// <param name="Basics">What the pieces have by themselves and through their levels.</param>
public sealed record EquipTotals(Attributes All, Attributes Basics, long BattlePower);
