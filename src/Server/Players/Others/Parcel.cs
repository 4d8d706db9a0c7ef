namespace Zelk.Server.Players;

/// <summary>Something that one player sent another.</summary>
/// <param name="Id">0 until it is written.</param>
/// <param name="Kind">The name of the message that it holds.</param>
internal sealed record Parcel(long Id, long RoleId, string Kind, byte[] Content);
