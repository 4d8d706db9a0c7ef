namespace Zelk.Server.Storage;

/// <summary>What became of a damaged file of the server.</summary>
/// <param name="RestoredFrom">When the state was kept with which all players go on; null when there was none and they begin anew.</param>
/// <param name="KeptAside">Where the damaged file lies now.</param>
public sealed record DataRepair(DateTime? RestoredFrom, string KeptAside);
