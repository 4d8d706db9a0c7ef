namespace Zelk.Tables;

/// <summary>The host of programs that set none.</summary>
internal sealed class StandaloneHost : ITableHost;
