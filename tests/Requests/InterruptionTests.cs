using GameFramework;
using Zelk.Frames;

namespace Zelk.Game.Tests.Requests;

public sealed class InterruptionTests : CampaignTest
{
    private readonly Random random = new(7);
    private Standing last = null!;
    private Standing before = null!;

    [Fact]
    public void A_battle_that_was_cut_off_goes_on_as_it_stood_at_the_last_door()
    {
        var (wasCutOff, resumed) = (false, 0);
        for (var crash = 0; crash < 20; crash++)
        {
            PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate.CurrentRoom != null);
            // Before its first door a battle begins anew.
            if (wasCutOff && last.Room > 0)
            {
                // What was told in the last moment may not have arrived.
                var now = Standing.Now(BattleManager.HeroEntity!.entityData.CurrentHP);
                if (now == last) resumed++;
                else Assert.True(now == before || now.Room == 0, $"{now} after {last}");
            }
            before = last = Standing.Now(BattleManager.HeroEntity!.entityData.CurrentHP);
            void Hear(Room room) => (before, last) = (last, Standing.Now(BattleManager.HeroEntity!.entityData.CurrentHP));
            BattleManager.Event_OnEnterRoom += Hear;
            // Deaths and revivals are kept, too.
            BattleManager.HeroEntity.Event_OnHPChanged += (before, after, _, _) => last = before <= 0 || after <= 0 ? last with { Health = after } : last;
            var end = Clock.Time + random.Next(5, 60);
            PlayUntil("a crash", () => Clock.Time > end || UISystem.IsOpen<BattleSettlementUI>());
            wasCutOff = !UISystem.IsOpen<BattleSettlementUI>();
            BattleManager.Event_OnEnterRoom -= Hear;
            if (wasCutOff) Crash();
            else PlayUntil("the lobby", static () => IsInLobby);
        }
        Assert.True(resumed >= 10, $"Only {resumed} went on");
    }

    private sealed record Standing(int Stage, int SubStage, int Room, long Health, int Gold, string Skills)
    {
        public static Standing Now(long health) => new(MainStageModel.CurrentStageID, MainStageModel.CurrentSubStageID, BattleManager.RoomGenerate.ChapterIndex, health,
            BattleModel.RewardGold, string.Join(' ', BattleManager.HeroEntity!.learnSkillList));
    }
}
