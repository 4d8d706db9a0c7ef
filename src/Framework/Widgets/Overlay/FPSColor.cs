namespace GameFramework;

/// <param name="color">Of the number.</param>
/// <param name="percent">The lowest share of the wanted frame rate that earns it.</param>
public readonly record struct FPSColor(Color color, float percent);
