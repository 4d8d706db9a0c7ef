/*
 * Turns a typed line into calls of the item, mail, stage and survival features. Run splits the
 * line and matches group, name and number of parameters in one switch, while Some and Number read
 * the parameters. ShowBook sends the list of commands to clients; that list and the switch know
 * nothing of each other, so a new command needs an entry in one and a case in the other.
 */
using System.Globalization;
using Com.Zelk.Protocol;
using Zelk.Server.Features.Items;
using Zelk.Server.Features.Mail;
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
        Command("item", "send", "Gives an item or a currency to another player.", "role", "id", "count"),
        Command("mail", "write", "Writes to you, with a row of the letters.", "row"),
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
        // Repeated spaces do no harm, but words must match in case and number: one too many or too
        // few ends in the default case.
        string[] words = request.Command.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words)
        {
            case ["item", "gain", var id, var count]:
                if (Some(id, count) is not { } gain)
                    return ErrorCode.NoConfig;
                player.GainAndShow(gain);
                break;
            case ["item", "send", var role, var id, var count]:
                if (Some(id, count) is not { } gift)
                    return ErrorCode.NoConfig;
                if (!Gifts.Send(player, Number(role), gift))
                    return ErrorCode.PlayerNotFound;
                break;
            case ["mail", "write", var row]:
                // A plain cast would wrap a number too large for an int and could hit some other
                // row, so it is capped first.
                if (!MailFeature.Send(player, (int)Math.Min(Number(row), int.MaxValue)))
                    return ErrorCode.NoConfig;
                break;
            case ["chapter", "openAllChapter"]:
                // Loops over a copy, so that Advance may change the list meanwhile.
                foreach (var position in player.State<StageState>().Stages.ToList())
                    StageFeature.Advance(player, (BattleMode)position.Mode, toTheEnd: true);
                break;
            // A difficulty outside 1 to 3, or one that is no number, fails the guard and ends in
            // the default case.
            case ["chapter", "openNextChapter", var difficulty] when Number(difficulty) is >= 1 and <= 3 and var mode:
                StageFeature.Advance(player, (BattleMode)mode);
                break;
            case ["mow", "openAllChapter"]:
                // The condition does the work: each call opens one chapter, until the result is no
                // longer positive.
                while (SurvivalFeature.OpenNext(player) > 0)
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

    /// <summary>
    /// Null for an unknown item and for an amount that is zero or unreadable; Run answers both with
    /// NoConfig.
    /// </summary>
    private static Goods? Some(string id, string count)
    {
        var (item, amount) = ((int)Math.Min(Number(id), int.MaxValue), Number(count));
        var kind = Player.KindOf(item);
        if (kind == ItemType.None || amount == 0)
            return null;
        // Equipment is cut to the limit, not refused: 500 pieces become 100. Other kinds keep
        // their amount.
        return new Goods(item, kind == ItemType.Equip ? Math.Min(amount, MostPieces) : amount);
    }

    /// <summary>
    /// NumberStyles.None takes digits only, so "-5", "+5", "1,000" and what exceeds a long all give
    /// 0. No caller ever gets a negative number.
    /// </summary>
    private static long Number(string word) =>
        long.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static GMCommandProtocol Command(string group, string command, string note, params string[] parameters) =>
        new() { Group = group, Command = command, Note = note, CommandParamTypeList = { parameters } };
}
