namespace Zelk.Server.Storage;

/// <summary>What became of a damaged file of the server.</summary>
/// <param name="RestoredFrom">When the state was kept with which players go on; null when there was none.</param>
/// <param name="KeptAside">Where the damaged file lies now.</param>
/// <param name="IsMended">Without a state to go back to, whether players go on with what could be read; otherwise they begin anew.</param>
public sealed record DataRepair(DateTime? RestoredFrom, string KeptAside, bool IsMended = false);
