namespace Zelk.Server;

/// <summary>How a local server runs.</summary>
public sealed record LocalServerOptions
{
    public const int DefaultPort = 8079;

    /// <summary>0 takes any free one.</summary>
    public int Port { get; init; } = DefaultPort;

    /// <summary>Where accounts and roles are kept; null forgets them at the end.</summary>
    public required string? DataFolder { get; init; }

    /// <summary>The maps of the rooms, which tell what a battle can pay.</summary>
    public required string MapFolder { get; init; }

    /// <summary>Asset bundles that clients of <see cref="AppVersion"/> update themselves with; null updates nobody.</summary>
    public string? BundleFolder { get; init; }

    public string AppVersion { get; init; } = "1.0.0";

    /// <summary>Older apps are sent to <see cref="UpdateUrl"/>.</summary>
    public string MinVersion { get; init; } = "1.0.0";

    public string UpdateUrl { get; init; } = "";

    /// <summary>The app version that signs in by account and password.</summary>
    public string ReviewVersion { get; init; } = "";

    public string ServerName { get; init; } = "Zelk";

    public bool AllowsDeveloperCommands { get; init; }

    /// <summary>Puts the game's own people into the rankings, for somebody who plays alone.</summary>
    public bool HasNeighbours { get; init; }

    /// <summary>
    /// For play without a store: a stand-in gives receipts and takes no money, and packs priced in money cost nothing. Elsewhere nothing
    /// is given without a receipt of a real store.
    /// </summary>
    public bool TakesPlayMoney { get; init; }

    /// <summary>Covered in what players say, and refused in their names.</summary>
    public IEnumerable<string> BlockedWords { get; init; } = [];

    /// <summary>The signs that all players' fonts have, and names may hold; none allows all.</summary>
    public string Signs { get; init; } = "";

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Makes all that luck decides come out the same again.</summary>
    public int? Seed { get; init; }

    public Action<string> Log { get; init; } = _ => { };
}
