namespace GameFramework;

/// <param name="argInt">What lines are sorted by.</param>
/// <param name="argStr">The line.</param>
public sealed record ParameterArgs(int argInt, string argStr);
