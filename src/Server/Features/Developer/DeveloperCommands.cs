using System.Globalization;
using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Features.Survival;
using Zelk.Server.Players;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Features.Developer;

/// <summary>Commands that give a developer what a player has to earn. Only a server started with them understands them.</summary>
internal sealed class DeveloperCommands : Feature
{
    private const long MostPieces = 100;

    private static readonly GMCommandProtocol[] book =
    [
        Command("item", "gain", "Gives an item or a currency.", "id", "count"),
        Command("chapter", "openAllChapter", "Opens all main stages."),
        Command("chapter", "openNextChapter", "Opens the next sub-stage of a difficulty, 1 to 3.", "difficulty"),
        Command("mow", "openAllChapter", "Opens all survival chapters."),
        Command("mow", "openNextChapter", "Opens the next survival chapter."),
    ];

    [Answers(GameProtocolNumber.CmdGmcommandBookReq)]
    public static Answer ShowBook(Player player) => Answer.With(new GMCommandBookResp { CommandList = { book } });

    [Answers(GameProtocolNumber.CmdGmcommandReq)]
    public static Answer Run(Player player, GMCommandReq request)
    {
        string[] words = request.Command.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words)
        {
            case ["item", "gain", var id, var count]
                when Number(id) is > 0 and <= int.MaxValue and var item && Number(count) is > 0 and var amount:
                var kind = Player.KindOf((int)item);
                if (kind == ItemType.None)
                    return ErrorCode.NoConfig;
                player.GainAndShow(((int)item, kind == ItemType.Equip ? Math.Min(amount, MostPieces) : amount));
                break;
            case ["chapter", "openAllChapter"]:
                foreach (var position in player.State<StageState>().Stages.ToList())
                    StageFeature.Advance(player, (BattleMode)position.Mode, toTheEnd: true);
                break;
            case ["chapter", "openNextChapter", var difficulty] when Number(difficulty) is >= 1 and <= 3 and var mode:
                StageFeature.Advance(player, (BattleMode)mode);
                break;
            case ["mow", "openAllChapter"]:
                while (SurvivalFeature.OpenNext(player))
                {
                }
                break;
            case ["mow", "openNextChapter"]:
                SurvivalFeature.OpenNext(player);
                break;
            default:
                return ErrorCode.RequestParamError;
        }
        return Answer.With(new GMCommandResp());
    }

    private static long Number(string word) =>
        long.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static GMCommandProtocol Command(string group, string command, string note, params string[] parameters) =>
        new() { Group = group, Command = command, Note = note, CommandParamTypeList = { parameters } };
}
