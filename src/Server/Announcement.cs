namespace Zelk.Server;

/// <summary>News for all players.</summary>
public sealed record Announcement(string Title, string Content);
