using GameFramework;
using Zelk.Content;

namespace Zelk.Road;

/// <summary>What the command line asks for.</summary>
internal sealed class Options
{
    public Options(string[] args)
    {
        IsWritten = args.Contains("--write");
        args = [.. args.Where(static word => word != "--write")];
        for (var i = 0; i < args.Length; i += 2)
            switch (args[i])
            {
                case "--players": Players = int.Parse(args[i + 1]); break;
                case "--player": Player = int.Parse(args[i + 1]); break;
                case "--from": From = Place.Parse(args[i + 1]); break;
                case "--to": To = Place.Parse(args[i + 1]); break;
                case "--battles": MostBattles = int.Parse(args[i + 1]); break;
                default: throw new ArgumentException($"Unknown option {args[i]}");
            }
    }

    /// <summary>Puts what came out into docs/economy.md.</summary>
    public bool IsWritten { get; }

    public string Root { get; } = Path.GetFullPath(Path.Combine(ContentFolder.Find().Root, ".."));

    /// <summary>How many walk beside each other.</summary>
    public int Players { get; } = 3;

    /// <summary>The one that this process plays; 0 for none.</summary>
    public int Player { get; }

    /// <summary>Where an earlier walk came by.</summary>
    public Place? From { get; }

    public Place To { get; } = new(DifficultyLevel.Hard, 2, 1);

    public int MostBattles { get; } = 200;

    public string FolderOf(int player) => Path.Combine(Root, "artifacts", "road", player.ToString());
}
