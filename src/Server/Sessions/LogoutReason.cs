namespace Zelk.Server.Sessions;

/// <summary>Why the server ends a game, as the client knows it.</summary>
internal enum LogoutReason
{
    Banned = 1,
    LoggedInElsewhere = 2,
    Kicked = 3,
}
