/*
 * Plays out what passes between friends: requests, blocking, the limit on friends, gifts of energy
 * and the search for other players. Each test logs in clients, sends their requests and compares
 * reply codes, lists and pushes, so the server is seen only through its messages. Befriend brings
 * two players together and Friends reads a list back from the server. Limits that depend on time
 * are reached by moving the shared clock, not by waiting.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class FriendTests : ServerTest
{
    [Fact]
    public async Task Friends_know_each_other_and_part_on_both_sides()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        await Befriend(ann, ben);
        Assert.Equal([ben.RoleId], await Friends(ann));
        Assert.Equal([ann.RoleId], await Friends(ben));
        // A friend who asks again gets an error, unlike somebody who repeats a request that is
        // still open.
        Assert.Equal(ErrorCode.FriendHadExist, await ann.Code(new FriendApplyReq { PlayerRoleId = ben.RoleId }));

        // Blocking must end the friendship for the blocked side too, which is why ann's list is
        // read.
        await ben.Ask(new FriendAddBlackReq { PlayerRoleId = ann.RoleId });
        Assert.Empty(await Friends(ann));
        // How ann's request is answered does not matter here, only that it does not turn up among
        // ben's.
        await ann.Ask(new FriendApplyReq { PlayerRoleId = ben.RoleId });
        Assert.Empty((await ben.Ask<FriendApplyInfoListResp>(GameProtocolNumber.CmdFriendApplyInfoListReq)).Applys);
    }

    [Fact]
    public async Task Who_asks_again_and_again_is_heard_once()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        for (var i = 0; i < 3; i++)
            Assert.Equal(ErrorCode.NoError, await ann.Code(new FriendApplyReq { PlayerRoleId = ben.RoleId }));
        await ben.Hear<RedSlotNotify>();
        await ben.Listen();
        // Counted after Hear and Listen, so that a second notice would be among the pushes by now.
        Assert.Single(ben.Pushes.OfType<RedSlotNotify>());

        // Nor does anybody know so many people.
        var others = new List<ErrorCode>();
        for (var i = 0; i < 21; i++)
            others.Add(await ann.Code(new FriendApplyReq { PlayerRoleId = (await Player($"other {i}")).RoleId }));
        // Only the ends are pinned: the first of the 21 passes and the last is refused, wherever
        // the limit lies in between.
        Assert.Equal((ErrorCode.NoError, ErrorCode.ChatOnCd), (others[0], others[^1]));
        clock.Pass(TimeSpan.FromMinutes(1));
        // This is the name whose request was just refused, so a minute is enough for the same
        // request to pass.
        Assert.Equal(ErrorCode.NoError, await ann.Code(new FriendApplyReq { PlayerRoleId = (await Player("other 20")).RoleId }));
    }

    [Fact]
    public async Task An_old_request_leads_nobody_to_who_has_blocked_them()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        await ben.Ask(new FriendApplyReq { PlayerRoleId = ann.RoleId });
        await ann.Hear<RedSlotNotify>();
        await ben.Ask(new FriendAddBlackReq { PlayerRoleId = ann.RoleId });
        // Any error will do. The request was still open when ben blocked ann, and accepting it
        // must not undo the block.
        Assert.NotEqual(ErrorCode.NoError, await ann.Code(new FriendAcceptApplyReq { PlayerRoleId = ben.RoleId, Accept = true }));
        Assert.Empty(await Friends(ann));
    }

    [Fact]
    public async Task Nobody_has_more_friends_than_there_is_room_for()
    {
        var ann = await Player("ann");
        // Ann is the one asked, so her own list fills as she accepts: ben and carl fit, dora as
        // the third does not.
        foreach (var name in (string[])["ben", "carl"])
            await Befriend(await Player(name), ann);
        var dora = await Player("dora");
        await dora.Ask(new FriendApplyReq { PlayerRoleId = ann.RoleId });
        Assert.Equal(ErrorCode.FriendNumLimit, await ann.Code(new FriendAcceptApplyReq { PlayerRoleId = dora.RoleId, Accept = true }));
        Assert.Empty(await Friends(dora));
    }

    [Fact]
    public async Task Energy_of_friends_comes_once_a_day_and_up_to_the_limit()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        await Befriend(ann, ben);
        Assert.Equal(ErrorCode.NoError, await ann.Code(new FriendGiftEnergyReq { PlayerRoleId = ben.RoleId }));
        await ann.Ask(new FriendRemoveReq { PlayerRoleId = ben.RoleId });
        await Befriend(ann, ben);
        // The gift is remembered beyond the end of the friendship. Otherwise parting and meeting
        // again would allow a second one on the same day.
        Assert.Equal(ErrorCode.FriendHasEnergy, await ann.Code(new FriendGiftEnergyReq { PlayerRoleId = ben.RoleId }));
        Assert.Equal(1, (await ben.Ask<FriendGainGiftEnergyResp>(new FriendGainGiftEnergyReq { PlayerRoleId = ann.RoleId })).GainedEnergyNum);
        Assert.Equal(ErrorCode.FriendEnergyNotFound, await ben.Code(new FriendGainGiftEnergyReq { PlayerRoleId = ann.RoleId }));

        for (var day = 0; day < 3; day++)
        {
            clock.Pass(TimeSpan.FromDays(1));
            // Who was silent for so long is taken for gone.
            await ann.EnterGame();
            await ben.EnterGame();
            await ann.Ask(GameProtocolNumber.CmdFriendGiftEnergyOnceReq);
        }
        await ben.Ask(GameProtocolNumber.CmdFriendGainOnceGiftEnergyReq);
        var gifts = await ben.Ask<FriendGiftEnergyInfoListResp>(GameProtocolNumber.CmdFriendGiftEnergyInfoListReq);
        // Three days brought three gifts. Two are taken and one is left, so the limit is two a day
        // and the gift gained earlier no longer counts.
        Assert.Equal((2, 1), (gifts.GainedEnergyNum, gifts.GiftEnergies.Count(gift => !gift.IsReceived)));
    }

    [Fact]
    public async Task Players_are_found_by_part_of_their_name_and_by_number()
    {
        var (ann, ben) = (await Player("ann"), await Player("ben"));
        // The accented letter makes sure that case is ignored beyond plain ASCII: FÉRN% has to
        // find Old_Férn%.
        await ben.Ask(new UpdateNickNameReq { NickName = "Old_Férn%" });
        foreach (var text in (string[])["FÉRN%", $"{ben.RoleId}"])
            Assert.Equal(ben.RoleId, Assert.Single((await ann.Ask<FriendSearchOtherPlayerResp>(new FriendSearchOtherPlayerReq { PlayerCharacteristic = text })).PlayerShowInfo).RoleId);
        Assert.Empty((await ann.Ask<FriendSearchOtherPlayerResp>(new FriendSearchOtherPlayerReq { PlayerCharacteristic = "x' OR 1=1" })).PlayerShowInfo);
    }

    /// <summary>
    /// The order matters to tests about limits: the second player is the one who accepts. A refusal
    /// at either step fails the test here.
    /// </summary>
    private static async Task Befriend(TestClient asker, TestClient asked)
    {
        Assert.Equal(ErrorCode.NoError, await asker.Code(new FriendApplyReq { PlayerRoleId = asked.RoleId }));
        Assert.Equal(ErrorCode.NoError, await asked.Code(new FriendAcceptApplyReq { PlayerRoleId = asker.RoleId, Accept = true }));
    }

    private static async Task<List<long>> Friends(TestClient player) =>
        [.. (await player.Ask<FriendInfoListResp>(GameProtocolNumber.CmdFriendInfoListReq)).Friends.Select(friend => friend.PlayerShowInfo.RoleId)];
}
