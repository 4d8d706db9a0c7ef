/*
 * Follows letters from their arrival to their removal. The headers come with the login in
 * MailInitNotify, and later changes come as MailUpdateNotify or MailDelNotify, of which Pushed
 * gives the latest. To let letters or seasons run out, a test moves the clock and calls EnterGame
 * again for a fresh list.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class MailTests : ServerTest
{
    private const int Diamond = 2;
    private const int Feather = 20;
    private const int Coin = 25;

    [Fact]
    public async Task A_letter_gives_what_lies_in_it_once()
    {
        var player = await Player();
        var letter = Assert.Single(player.Pushed<MailInitNotify>().MailHeader);
        Assert.Equal("${102}", (await player.Ask<MailReadResp>(new MailReadReq { MailId = letter.MailId })).MailBody.Content);
        var before = player.Pushed<UserDataNotify>().CurrencyInfo.First(entry => entry.CurrencyId == Diamond).Count;

        Assert.Equal(ErrorCode.NoError, await player.Code(new MailReceiveReq { MailId = letter.MailId }));
        Assert.Equal(ErrorCode.MailNotHasReward, await player.Code(new MailReceiveReq { MailId = letter.MailId }));
        // Taking everything after the letter was emptied must add nothing, so the wallet grows by
        // 30 and not by 60.
        await player.Ask(GameProtocolNumber.CmdMailReceiveAllReq);
        Assert.Equal(before + 30, player.Amount(Diamond));
        Assert.True(player.Pushed<MailUpdateNotify>().MailHeader is { HasRead: true, HasReceive: true });
    }

    [Fact]
    public async Task Tidying_up_keeps_what_is_unread_or_still_full()
    {
        var player = await Player();
        await player.Ask(new GMCommandReq { Command = "mail write 2" });
        await player.Ask(new GMCommandReq { Command = "mail write 2" });
        // The latest update belongs to the second letter. Ids follow one another, so the first has
        // the id before it, and that one alone is read and then deleted.
        var unread = player.Pushed<MailUpdateNotify>().MailHeader.MailId;
        var read = unread - 1;
        await player.Ask(new MailReadReq { MailId = read });
        await player.Ask(GameProtocolNumber.CmdMailDelAllReq);
        Assert.Equal([read], player.Pushed<MailDelNotify>().MailId);

        await player.Ask(GameProtocolNumber.CmdMailReceiveAllReq);
        clock.Pass(TimeSpan.FromDays(30));
        await player.EnterGame();
        // Only ids up to the second letter must be gone, as newer letters may have come in during
        // the 30 days.
        Assert.DoesNotContain(player.Pushed<MailInitNotify>().MailHeader, letter => letter.MailId <= unread);
    }

    [Fact]
    public async Task What_was_reached_and_not_taken_comes_by_mail_when_it_ends()
    {
        // Level 2 and a box of a bought path, of which one reward is taken; and a calendar of two days.
        var player = await Player();
        await player.Gain((Coin, 980), (Feather, 300));
        await player.Ask(GameProtocolNumber.CmdBattlePassBuyReq);
        // Reward ids are the season's order times 1000 plus a step: order 7 would give 7001 for
        // the first.
        var season = (await player.Ask<BattlePassInitResp>(GameProtocolNumber.CmdBattlePassInitReq)).BattlePassOrder * 1000;
        Assert.Equal(ErrorCode.NoError, await player.Code(new BattlePassRewardReq { Id = season + 1, Type = 3 }));
        clock.Pass(TimeSpan.FromDays(1));
        await player.EnterGame();
        Assert.Equal(ErrorCode.NoError, await player.Code(new SignReceiveRewardReq { AwardSignId = 101 }));

        clock.Pass(TimeSpan.FromDays(27));
        // The second login finds the same letters and no further ones. Single allows one item in
        // each letter, and the one-element lists allow one letter for each title, with 16 and 10
        // as the sums.
        for (var login = 0; login < 2; login++)
        {
            await player.EnterGame();
            var letters = player.Pushed<MailInitNotify>().MailHeader.ToLookup(letter => letter.Title, letter => letter.Item.Single().ItemCount);
            Assert.Equal([1 + 1 + 3 + 11], letters["${105}"]);
            Assert.Equal([2 + 8], letters["${107}"]);
        }
    }

    [Fact]
    public async Task A_gift_code_brings_each_player_one_letter()
    {
        var player = await Player();
        Assert.Equal(ErrorCode.CodeUseFail, await player.Code(new CodeReq { Code = "FERN" }));
        // Spaces around the code and its case don't count, so "MOSS" is then the same code,
        // already used by this player but still open to another.
        Assert.Equal(ErrorCode.NoError, await player.Code(new CodeReq { Code = " moss " }));
        Assert.Equal(ErrorCode.CodeHadUse, await player.Code(new CodeReq { Code = "MOSS" }));
        Assert.Single(player.Pushes.OfType<MailUpdateNotify>());
        Assert.Equal(ErrorCode.NoError, await (await Player("|||c|d|")).Code(new CodeReq { Code = "MOSS" }));
    }
}
