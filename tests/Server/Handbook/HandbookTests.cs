/*
 * Follows one handbook entry through its two rounds: battles add defeated monsters to its
 * progress, and each round can be claimed once when the progress reaches its mark. Defeat fights
 * and reports one battle, so the claims between the calls show what each one changed.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class HandbookTests : ServerTest
{
    private const int Mossling = 3001;
    private const int Elder = 4001;
    private const int Diamond = 2;

    [Fact]
    public async Task Each_round_of_an_entry_pays_once_and_elders_count_for_their_kind()
    {
        var player = await Player();
        var claim = new AdvHandbookRewardReq { GroupId = Mossling };
        await Defeat(Mossling, 2);
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(claim));
        // The elder counts for the Mossling entry: 2 and 1 make 3, the mark of the first round.
        await Defeat(Elder, 1);
        Assert.Equal(ErrorCode.NoError, await player.Code(claim));
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(claim));
        await Defeat(Mossling, 2);
        Assert.Equal(ErrorCode.NoError, await player.Code(claim));
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(claim));
        Assert.Equal(25, player.Amount(Diamond));
        // Progress is not set back by a claim: 2, 1 and 2 add up to 5.
        Assert.Equal(new AdvHandbookGroupProtocal { Group = Mossling, StarLv = 2, Progress = 5, HasFinished = true }, player.Pushed<AdvHandbookUpdateNotify>().AdvHandbook);

        async Task Defeat(int monster, int count)
        {
            await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1 });
            clock.Pass(TimeSpan.FromSeconds(5));
            await player.Ask(new PassNextRoomReq
            {
                Stage = 1, SubStage = 1, ChapterId = 1, Hp = 1, KillNum = count, KillMonsterRecords = { new KillMonsterProtocal { MonsterId = monster, MonsterCount = count } },
            });
        }
    }
}
