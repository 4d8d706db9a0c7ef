using GameFramework;
using Zelk.Content;

namespace Zelk.Road;

/// <summary>What the command line asks for.</summary>
internal sealed class Options
{
    /// <exception cref="FormatException">One is unknown, or its value is none.</exception>
    public Options(string[] args)
    {
        for (var i = 0; i < args.Length; i++)
            switch (args[i])
            {
                case "--write": IsWritten = true; break;
                case "--players": Players = int.Parse(Next(ref i)); break;
                case "--player": Player = int.Parse(Next(ref i)); break;
                case "--from": From = Place.Parse(Next(ref i)); break;
                case "--to": To = Place.Parse(Next(ref i)); break;
                case "--plan": Plan = new(Next(ref i)); break;
                case "--battles": MostBattles = int.Parse(Next(ref i)); break;
                default: throw new FormatException($"Unknown option {args[i]}: docs/economy.md lists them");
            }

        string Next(ref int i) => ++i < args.Length ? args[i] : throw new FormatException($"{args[^1]} lacks its value");
    }

    /// <summary>Puts what came out into docs/economy.md and the recipe of the rankings.</summary>
    public bool IsWritten { get; }

    public string Root { get; } = Path.GetFullPath(Path.Combine(ContentFolder.Find().Root, ".."));

    /// <summary>How many walk beside each other.</summary>
    public int Players { get; } = 4;

    /// <summary>The one that this process plays; 0 for none.</summary>
    public int Player { get; }

    /// <summary>Where an earlier walk came by.</summary>
    public Place? From { get; }

    public Place To { get; } = new(DifficultyLevel.Hard, 2, 1);

    /// <summary>Holds players back, to see how strong they are by then.</summary>
    public Plan? Plan { get; }

    public int MostBattles { get; } = 2000;

    public string FolderOf(int player) => Path.Combine(Root, "artifacts", "road", player.ToString());
}
