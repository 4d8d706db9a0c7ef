/*
 * Asks for nicknames and compares the codes that come back: for a name wanted by many at once, for
 * one that differs from a taken name only in case, and for signs that could mislead the eye.
 * Options sets the signs a name may use, and the rows of the last test rely on that list.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class NameTests : ServerTest
{
    private protected override LocalServerOptions Options => base.Options with { Signs = " ABMDabcdefghijklmnopqrstuvwxyz月灯\u0410\u0430\u0391" };

    [Fact]
    public async Task One_of_many_who_want_a_name_at_once_gets_it()
    {
        var players = await Task.WhenAll(Enumerable.Range(0, 12).Select(i => TestClient.Playing(Server.Address, $"player {i}")));
        // WhenAll starts all twelve requests before it waits for an answer, so they compete for
        // the name. One gets it and eleven hear NameRepeat.
        var codes = await Task.WhenAll(players.Select(async player => (await player.Ask(new UpdateNickNameReq { NickName = "Moss" })).responseCode));
        Assert.Single(codes, (int)ErrorCode.NoError);
        Assert.All(codes, static code => Assert.True(code is (int)ErrorCode.NoError or (int)ErrorCode.NameRepeat));
        foreach (var player in players)
            player.Dispose();
    }

    /// <summary>
    /// The second row does the same with Cyrillic letters, so the comparison of case must reach
    /// beyond ASCII.
    /// </summary>
    [Theory]
    [InlineData("Dam", "dam", "DAM")]
    [InlineData("\u0410\u0430", "\u0410\u0410", "\u0430\u0430")]
    public async Task A_name_is_taken_in_capitals_too_but_not_for_who_has_it(string name, string other, string another)
    {
        var (owner, stranger) = (await Player(), await Player("stranger"));
        await Take(owner, name, ErrorCode.NoError);
        await Take(stranger, other, ErrorCode.NameRepeat);
        clock.Pass(TimeSpan.FromDays(365));
        await Take(owner, another, ErrorCode.NoError);

        static async Task Take(TestClient player, string name, ErrorCode code) =>
            Assert.Equal((int)code, (await player.Ask(new UpdateNickNameReq { NickName = name })).responseCode);
    }

    /// <summary>
    /// The signs of "mudfoot" are all allowed, as are M and D, so it is the word that is refused,
    /// in any case. Cyrillic mixed with Latin or Greek is refused though each letter is allowed,
    /// while Cyrillic beside a Chinese sign passes. The blank, invisible and Thai signs aren't in
    /// Signs.
    /// </summary>
    [Theory]
    [InlineData("Ann of Moss", ErrorCode.NoError)]
    [InlineData("月灯", ErrorCode.NoError)]
    [InlineData("\u3164\u3164", ErrorCode.HasDirtyWord)]
    [InlineData("mudfoot", ErrorCode.HasDirtyWord)]
    [InlineData("MuDfoot", ErrorCode.HasDirtyWord)]
    [InlineData("Ann\u0E01", ErrorCode.HasDirtyWord)]
    [InlineData("Ann\u200B", ErrorCode.HasDirtyWord)]
    [InlineData("\u202EnnA", ErrorCode.HasDirtyWord)]
    [InlineData("Ann\u00A0B", ErrorCode.HasDirtyWord)]
    [InlineData("\u0410nn", ErrorCode.HasDirtyWord)]
    [InlineData("\u0391\u0410", ErrorCode.HasDirtyWord)]
    [InlineData("\u0410\u0410月", ErrorCode.NoError)]
    public async Task A_name_shows_as_what_it_is(string name, ErrorCode code) =>
        Assert.Equal((int)code, (await (await Player()).Ask(new UpdateNickNameReq { NickName = name })).responseCode);
}
