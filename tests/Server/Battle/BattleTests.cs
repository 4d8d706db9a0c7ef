using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class BattleTests : ServerTest
{
    private const int Gold = 1;
    private const int Diamond = 2;

    [Fact]
    public async Task An_interrupted_battle_can_go_on_once_the_heros_health_is_known()
    {
        var player = await Player();
        Assert.Equal(ErrorCode.ChapterModeLock, await player.Code(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2 }));
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openAllChapter " });
        Assert.Equal(3, (await player.Ask<CurrentChapterResp>(new CurrentChapterReq { Mode = 1 })).MaxChapterId);
        var start = await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2 });
        Assert.Equal(2, start.TodayReliveLeftCount);
        Assert.Null((await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data);

        var left = new PassNextRoomReq
        {
            Stage = 1, SubStage = 2, ChapterId = 1, RoomName = "Yard", Hp = 77, Level = 2, SkillIds = { 5 },
            ItemList = { Loot(Gold, 5000), Loot(12, 3), Loot(Diamond, 1), Loot(12, -9) },
        };
        Assert.Equal(ErrorCode.ChapterBattleDataError, await player.Code(left));
        left.ChapterId = 3;
        Assert.Equal(ErrorCode.NoError, await player.Code(left));
        await player.EnterGame();
        var battle = (await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data;
        Assert.Equal((BattleMode.Nomal, 3, 77, 5), (battle.Mode, battle.ChapterId, battle.Hp, battle.SkillIds.Single()));
        // Only what the sub-stage can drop.
        Assert.Equal([Loot(Gold, 100), Loot(12, 3)], battle.ItemList);
        await player.Ask(GameProtocolNumber.CmdAbandonLastBattleReq);
        Assert.Null((await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data);

        // Interrupted in its first room, it begins there again.
        await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2, Hp = 99 });
        battle = (await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data;
        Assert.Equal((0, 99), (battle.ChapterId, battle.Hp));

        // No way leads back.
        left.ChapterId = 4;
        Assert.Equal(ErrorCode.NoError, await player.Code(left));
        left.ChapterId = 3;
        Assert.Equal(ErrorCode.ChapterBattleDataError, await player.Code(left));

        static ItemProtocol Loot(int item, int count) => new() { ItemId = item, ItemCount = count };
    }
}
