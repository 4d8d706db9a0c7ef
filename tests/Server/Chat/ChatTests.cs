/*
 * Checks the server's chat and the gifts that are shared through it, each with several clients on
 * one server. Say sends to all, or to one player if one is given; Listen reads the public history
 * and Talks the list of whispers. A player who has just spoken must wait, so the tests pass three
 * seconds before the same one speaks again. Gifts come to a player by a push, and are then sent to
 * the chat and received by others under the same id.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class ChatTests : ServerTest
{
    private const int Diamond = 2;

    [Fact]
    public async Task Everybody_hears_what_is_said_once_and_in_order()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        Assert.Equal(ErrorCode.NoError, await Say(ann, "one"));
        // The wait holds for each player alone: ann is refused here, while ben may speak right
        // after her.
        Assert.Equal(ErrorCode.ChatOnCd, await Say(ann, "hurry"));
        Assert.Equal(ErrorCode.NoError, await Say(ben, "two"));
        clock.Pass(TimeSpan.FromSeconds(3));
        // The id of "two", taken before ann speaks again. It marks what ben has heard, so that the
        // next question brings him "three" alone.
        var held = (await Listen(ben, 0))[^1].MsgInsId;
        Assert.Equal(ErrorCode.NoError, await Say(ann, "three"));

        // The refused "hurry" must not appear in the history.
        Assert.Equal(["one", "two", "three"], (await Listen(ann, 0)).Select(message => message.Msg.TextContent));
        var news = Assert.Single(await Listen(ben, held));
        Assert.Equal((ann.RoleId, "three"), (news.SenderId, news.Msg.TextContent));
        Assert.NotNull(news.Msg.RedPack);
    }

    /// <summary>
    /// In turn: spaces, a line break and a sign that turns the writing direction are removed; text
    /// is cut to six characters; sprites are not counted by their letters, so all three stay; a
    /// forbidden word is starred letter by letter; and a space of no width leaves nothing to say.
    /// </summary>
    [Theory]
    [InlineData("  hi\u202E\n ", "hi")]
    [InlineData("much too long", "much t")]
    [InlineData("<sprite=1><sprite=2><sprite=3>", "<sprite=1><sprite=2><sprite=3>")]
    [InlineData("mud!", "***!")]
    [InlineData("\u200B", null)]
    public async Task What_is_said_is_cut_and_can_be_seen(string text, string? heard)
    {
        var player = await Player();
        Assert.Equal(heard == null ? ErrorCode.ChatMsgNull : ErrorCode.NoError, await Say(player, text));
        // With nothing said the history is empty and the left side is null too, so one assert
        // serves both cases.
        Assert.Equal(heard, (await Listen(player, 0)).SingleOrDefault()?.Msg.TextContent);
    }

    [Fact]
    public async Task A_whisper_reaches_one_player_until_they_block_the_other()
    {
        var (ann, ben, carl) = (await Player("ann"), await Player("ben"), await Player("carl"));
        Assert.Equal(ErrorCode.NoError, await Say(ann, "psst", ben));
        // Must come before carl speaks. His whisper then opens no talk, and the single one below
        // is ann's.
        await ben.Ask(new FriendAddBlackReq { PlayerRoleId = carl.RoleId });
        await Say(carl, "buy!", ben);

        var talk = Assert.Single(await Talks(ben));
        Assert.Equal((ann.RoleId, "psst"), (talk.ChannelId, talk.LastMsg.Msg.TextContent));
        // A talk goes by the role id of the other side: ben finds it under ann's id and ann under
        // ben's.
        Assert.Equal(ben.RoleId, Assert.Single(await Talks(ann)).ChannelId);

        // Removing a talk only hides it from the list; it does not block ann, whose next whisper
        // brings it back.
        await ben.Ask(new ChatChannelRemoveReq { ChatType = ChatType.PlayerChat, ChannelId = ann.RoleId });
        Assert.Empty(await Talks(ben));
        clock.Pass(TimeSpan.FromSeconds(3));
        await Say(ann, "still?", ben);
        Assert.Single(await Talks(ben));
    }

    [Fact]
    public async Task A_shared_gift_is_given_whole_however_many_want_it_at_once()
    {
        var giver = await Player("giver");
        await giver.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        var gift = giver.Pushed<RedPackAddNotify>().RedInfos[0];
        Assert.Equal(ErrorCode.NoError, await giver.Code(new RedPackSendReq { RedInsId = gift.RedInsId, ChatType = ChatType.ServerChat }));
        // Sending takes the gift out of the giver's hands, so the same id cannot be sent twice.
        Assert.Equal(ErrorCode.RedPackNotFound, await giver.Code(new RedPackSendReq { RedInsId = gift.RedInsId, ChatType = ChatType.ServerChat }));
        Assert.Equal(gift.RedInsId, Assert.Single(await Listen(giver, 0)).Msg.RedPack.RedPackInsId);

        var takers = await Task.WhenAll(Enumerable.Range(0, 8).Select(i => Player($"taker {i}")));
        foreach (var taker in takers)
            await taker.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        // Starts all eight requests before waiting for any, so that they compete for the three
        // parts.
        var codes = await Task.WhenAll(takers.Select(taker => taker.Code(new RedPackReceiveReq { RedInsId = gift.RedInsId })));
        Assert.Equal(3, codes.Count(code => code == ErrorCode.NoError));
        // Which three win is open, so a winner is looked up by code. The codes stand in the order
        // of the takers, whichever request was answered first.
        var lucky = takers[Array.IndexOf(codes, ErrorCode.NoError)];
        Assert.Equal(ErrorCode.RedPackHadReceive, await lucky.Code(new RedPackReceiveReq { RedInsId = gift.RedInsId }));
        var seen = Assert.Single((await lucky.Ask<RedPackCanReceiveResp>(GameProtocolNumber.CmdRedPackCanReceiveReq)).RedInfos);
        // The parts differ in size, but must add up to the whole 50 diamonds, and none may be
        // empty.
        Assert.Equal(50, seen.History.Sum(part => part.ReceiveCount));
        Assert.All(seen.History, part => Assert.True(part.ReceiveCount > 0));
        Assert.Equal(seen.History.Single(part => part.RoleId == lucky.RoleId).ReceiveCount, lucky.Amount(Diamond));
    }

    [Fact]
    public async Task A_bought_lantern_becomes_a_gift_to_share_once_there_are_any_and_waits_a_month()
    {
        const int lantern = 4201;
        var player = await Player();
        await player.Gain((lantern, 2));
        // Before gifts can be shared, lanterns stay in the bag as they are.
        Assert.Equal(2, (await player.Bag()).Stuffs.Single().Count);
        await player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        await player.Gain((lantern, 1));
        // One more lantern after the chapter is opened turns the two old ones into gifts as well,
        // which empties the bag.
        Assert.Empty((await player.Bag()).Stuffs);

        // The one for a beaten boss is gone by then.
        clock.Pass(TimeSpan.FromDays(29));
        // Entered twice so that two entries see the new date. An expired letter, as ClockTests
        // shows, goes only at the second start.
        await player.EnterGame();
        await player.EnterGame();
        var gifts = player.Pushed<RedPackInfoNotify>().MyRedInfos;
        // The two lanterns that waited and the one gained later.
        Assert.Equal(3, gifts.Count);
        Assert.Equal(ErrorCode.NoError, await player.Code(new RedPackSendReq { RedInsId = gifts[0].RedInsId, ChatType = ChatType.ServerChat }));
    }

    private static Task<ErrorCode> Say(TestClient player, string text, TestClient? to = null) => player.Code(new ChatSendReq
    {
        ChatType = to == null ? ChatType.ServerChat : ChatType.PlayerChat, ReceiverId = to?.RoleId ?? 0,
        Msg = new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = text },
    });

    /// <summary>
    /// Brings the messages after the one whose id is held; 0 brings the whole history.
    /// </summary>
    private static async Task<IReadOnlyList<ChatProtocal>> Listen(TestClient player, long held) =>
        (await player.Ask<ChatHistoryResp>(new ChatHistoryReq { ChatType = ChatType.ServerChat, ChannelId = 1, LastMsgInsId = held })).Messages;

    private static async Task<List<ChatChannelProtocal>> Talks(TestClient player) =>
        [.. (await player.Ask<ChatChannelResp>(GameProtocolNumber.CmdChatChannelReq)).Channels.Where(channel => channel.ChatType == ChatType.PlayerChat)];
}
