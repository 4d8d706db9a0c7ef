namespace Zelk.Server;

/// <summary>Somebody who has played on this server.</summary>
/// <param name="Identity">Signs in as the player: only for the computer's own game.</param>
public sealed record KnownPlayer(string Identity, string Name, int Level);
