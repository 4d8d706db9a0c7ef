/*
 * Follows a battle on the server from its start through rooms, rewards, revivals and the wheel to
 * its end. A battle must be started before anything else is accepted, and the tests let the clock
 * pass 20 seconds before they report rooms or loot. The requests often claim far too much, and the
 * expected lists show how much of it is granted. What a player owns is read from what the server
 * pushed or answered.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class BattleTests : ServerTest
{
    private const int Gold = 1;
    private const int Diamond = 2;
    private const int Cup = 27;

    [Fact]
    public async Task An_interrupted_battle_can_go_on_once_the_heros_health_is_known()
    {
        var player = await Player();
        // Sub-stage 2 is locked for a new player, which is why the tests that fight there send the
        // command to open all chapters first.
        Assert.Equal(ErrorCode.ChapterModeLock, await player.Code(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2 }));
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openAllChapter " });
        Assert.Equal(3, (await player.Ask<CurrentChapterResp>(new CurrentChapterReq { Mode = 1 })).MaxChapterId);
        var start = await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2 });
        Assert.Equal(2, start.TodayReliveLeftCount);
        // This start told no health, so there is nothing to go on with yet. The last start of this
        // test sends 99 and is offered at once.
        Assert.Null((await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data);

        var left = new PassNextRoomReq
        {
            Stage = 1, SubStage = 2, ChapterId = 1, RoomName = "Yard", Hp = 77, Level = 2, SkillIds = { 5 }, KillNum = 4,
            ItemList = { Loot(Gold, 5000), Loot(12, 3), Loot(Diamond, 1), Loot(12, -9) },
        };
        // Without this wait a room is refused with the same error as a wrong chapter, and the next
        // assert would prove nothing.
        clock.Pass(TimeSpan.FromSeconds(20));
        Assert.Equal(ErrorCode.ChapterBattleDataError, await player.Code(left));
        // The first room of this sub-stage is chapter 3. The refused report did not use the room
        // up, so the same request passes once the id is right.
        left.ChapterId = 3;
        Assert.Equal(ErrorCode.NoError, await player.Code(left));
        // Entering again stands for the interruption; the battle is then asked for as a returning
        // player would.
        await player.EnterGame();
        var battle = (await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data;
        Assert.Equal((BattleMode.Nomal, 3, 77, 5), (battle.Mode, battle.ChapterId, battle.Hp, battle.SkillIds.Single()));
        // Only what the sub-stage can drop.
        Assert.Equal([Loot(Gold, 80), Loot(12, 3)], battle.ItemList);
        // Abandoning ends the battle for good, so the next question finds none.
        await player.Ask(GameProtocolNumber.CmdAbandonLastBattleReq);
        Assert.Null((await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data);

        // Interrupted in its first room, it begins there again.
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2, Hp = 99 });
        battle = (await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data;
        // Chapter 0 means that no room was left yet, and the health is the one sent with the
        // start.
        Assert.Equal((0, 99), (battle.ChapterId, battle.Hp));
    }

    [Fact]
    public async Task A_battle_pays_once_what_its_rooms_can_hold()
    {
        // The same claim is sent for two battles: one whose rooms were never left, and one in
        // which both were.
        var player = await Player();
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openAllChapter " });
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2, Hp = 99 });
        await player.Gain((Gold, 1));
        var gold = player.Amount(Gold);
        clock.Pass(TimeSpan.FromSeconds(20));

        // The first room tells its gold as a running total.
        foreach (var total in (int[])[30, 30, 50])
            Assert.Equal(ErrorCode.NoError, await player.Code(new BattleBoxRewardReq { ItemList = { Loot(Gold, total) } }));
        // A win without the rooms is none, and a battle ends once.
        var claim = new EndBattleReq { IsWin = true, ItemList = { Loot(Gold, 5000), Loot(Diamond, 5) } };
        Assert.DoesNotContain((await player.Ask<EndBattleResp>(claim)).ItemList, item => item.ItemId == Cup);
        // The first claim ended the battle even though its win was not believed, so a second finds
        // none running.
        Assert.Equal(ErrorCode.ChapterBattleDataNotStart, await player.Code(claim));
        // The totals 30, 30 and 50 add 50 and not 110, because only the growth since the last
        // report is paid. The 5000 claimed at the end add nothing.
        Assert.Equal(gold + 50, player.Amount(Gold));

        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2, Hp = 99 });
        clock.Pass(TimeSpan.FromSeconds(20));
        foreach (var chapter in (int[])[3, 4])
            Assert.Equal(ErrorCode.NoError, await player.Code(new PassNextRoomReq { Stage = 1, SubStage = 2, ChapterId = chapter, RoomName = "Yard", Hp = 9 }));
        // Now that rooms 3 and 4 were left in order, the win counts and brings ten cups. No kill
        // was reported in this battle, and the claimed gold and diamonds are left out.
        Assert.Equal([Loot(Cup, 10)], (await player.Ask<EndBattleResp>(claim)).ItemList);
    }

    [Fact]
    public async Task A_fallen_hero_rises_once_in_a_battle_and_a_day_has_so_many_free_revivals()
    {
        var player = await Player();
        var revive = new BattleReliveReq { Type = ReliveType.ReliveFree, Hp = 50 };
        Assert.Equal(ErrorCode.ChapterBattleDataNotStart, await player.Code(revive));
        var codes = new List<ErrorCode>();
        // Two battles with two tries each. In the first battle one revival is granted and the
        // second try fails because this battle has had its own. In the second battle the free one
        // of the day is spent, which is what both tries are told.
        for (var i = 0; i < 2; i++)
        {
            await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1, Hp = 99 });
            codes.Add(await player.Code(revive));
            codes.Add(await player.Code(revive));
        }
        Assert.Equal([ErrorCode.NoError, ErrorCode.ReliveNotCount,
            ErrorCode.ChapterBattleFreeReliveCountNotEnough, ErrorCode.ChapterBattleFreeReliveCountNotEnough], codes);
    }

    [Fact]
    public async Task What_the_wheel_gives_is_in_the_bag_at_once()
    {
        var player = await Player();
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openAllChapter " });
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2, Hp = 99 });
        Assert.Equal([Loot(12, 6)], (await player.Ask<BattleRouletteResp>(GameProtocolNumber.CmdBattleRouletteReq)).ItemList);
        // No end of the battle was sent, so the six must have been added by the wheel itself.
        Assert.Equal(6, player.Pushed<ItemStuffUpdateNotify>().Item.Count);
    }

    [Fact]
    public async Task Kills_of_the_room_where_the_hero_falls_count()
    {
        var player = await Player();
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1, Hp = 9 });
        clock.Pass(TimeSpan.FromSeconds(20));

        // No room was reported before, so the three kills are known from this request alone. They
        // cut 5000 gold to 90 and 50 of item 12 to 9, which is 30 and 3 for each kill.
        var end = await player.Ask<EndBattleResp>(new EndBattleReq { KillNum = 3, ItemList = { Loot(Gold, 5000), Loot(12, 50) } });

        Assert.Equal([Loot(Gold, 90), Loot(12, 9)], end.ItemList);
    }

    /// <summary>
    /// Items are compared by their values in the asserts, so expected lists can be built with this
    /// as well as requests.
    /// </summary>
    private static ItemProtocol Loot(int item, int count) => new() { ItemId = item, ItemCount = count };
}
