/*
 * Kills the client during battles and checks that the next start takes up the battle as last
 * reported. The first test keeps a list of standings, fed by events for doors, deaths and
 * revivals, and compares the resumed battle with it over twenty rounds. The other two look at
 * single things: shield and health spent, and a hero who has fallen. Standing is the snapshot that
 * makes two moments comparable.
 */
using GameFramework;
using Zelk.Frames;

namespace Zelk.Game.Tests.Requests;

public sealed class InterruptionTests : CampaignTest
{
    /// <summary>
    /// A fixed seed, so that the waiting times before the crashes follow the same sequence in each
    /// run.
    /// </summary>
    private readonly Random random = new(7);
    // Since the door before the last one.
    private readonly List<Standing> told = [];

    [Fact]
    public void A_battle_that_was_cut_off_goes_on_as_it_stood_at_the_last_door()
    {
        var (wasCutOff, resumed) = (false, 0);
        for (var crash = 0; crash < 20; crash++)
        {
            PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate.CurrentRoom != null);
            // Before its first door a battle begins anew.
            if (wasCutOff && told[^1].Room > 0)
            {
                // What was told in the last moment may not have arrived.
                var now = Standing.Now(BattleManager.HeroEntity!.entityData.CurrentHP);
                // An exact match with the newest standing counts as resumed. An older one in the
                // list is tolerated, as is a battle back in room 0.
                if (now == told[^1]) resumed++;
                else Assert.True(told.Contains(now) || now.Room == 0, $"{now} after {string.Join(", ", told)}");
            }
            told.Clear();
            told.Add(Standing.Now(BattleManager.HeroEntity!.entityData.CurrentHP));
            void Hear(Room room)
            {
                // Keeps the newest entry and drops the rest: [a, b, c] becomes [c], then [c, d]. A
                // crash right after a door may thus still resume from before it.
                told.RemoveRange(0, told.Count - 1);
                told.Add(Standing.Now(BattleManager.HeroEntity!.entityData.CurrentHP));
            }
            BattleManager.Event_OnEnterRoom += Hear;
            // Deaths and revivals are kept, too.
            BattleManager.HeroEntity.Event_OnHPChanged += (health, _, _, change) =>
            {
                // Health equal to the change means it rose from 0, a revival: 0 to 300 reports 300
                // for both. Ordinary wounds are not noted.
                if (health == 0 || health == change) told.Add(told[^1] with { Health = health });
            };
            // Crashes after 5 to 59 seconds of game time, unless the result comes first; such a
            // round leaves nothing to resume.
            var end = Clock.Time + random.Next(5, 60);
            PlayUntil("a crash", () => Clock.Time > end || UISystem.IsOpen<BattleSettlementUI>());
            wasCutOff = !UISystem.IsOpen<BattleSettlementUI>();
            // Each round adds its own handler, so leaving this one would add standings twice.
            BattleManager.Event_OnEnterRoom -= Hear;
            if (wasCutOff) Crash();
            else PlayUntil("the lobby", static () => IsInLobby);
        }
        // Guards against passing by tolerance alone. The first round has no crash behind it, so 19
        // is the highest possible count.
        Assert.True(resumed >= 10, $"Only {resumed} went on");
    }

    [Fact]
    public void What_was_spent_before_a_battle_was_cut_off_stays_spent()
    {
        const int ThreeFeathers = 5049;
        const int AngelsGift = 5100;
        PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate.CurrentRoom != null);
        var hero = BattleManager.HeroEntity!;
        hero.AddSkill(ThreeFeathers);
        hero.AddSkill(AngelsGift);
        hero.entityData.PayHealth(2000);
        GameLogic.SendHit_Skill(hero, -1);
        hero.entityData.GetShieldHitValue(20);
        var told = (0, 0L, 0L);
        // Noted at the door, which is the state the resumed battle is expected to have.
        BattleManager.Event_OnEnterRoom += _ => told = Spent();
        PlayUntil("the next room", static () => BattleManager.RoomGenerate.ChapterIndex > 0);
        // What was told in the last moment may not have arrived.
        Pass(1);

        Crash();
        PlayUntil("the battle again", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate.CurrentRoom != null);

        // Zeros on both sides would be equal too, so something must really have been spent.
        Assert.True(told is { Item1: > 0, Item2: > 0 }, $"{told}");
        Assert.Equal(told, Spent());

        static (int, long, long) Spent()
        {
            var data = BattleManager.HeroEntity!.entityData;
            return (data.UsedShieldCount, data.UsedShieldValue, data.MaxHP);
        }
    }

    [Fact]
    public void Who_fell_before_a_battle_was_cut_off_has_still_fallen()
    {
        // Goes past the first door, since before it a battle would begin anew and the death would
        // be forgotten.
        PlayUntil("the second room", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate is { CurrentRoom: not null, ChapterIndex: > 0 });
        var hero = BattleManager.HeroEntity!;
        hero.ChangeHP(null, -hero.entityData.MaxHP);
        Until("the offer of a revival", static () => UISystem.IsOpen<BattleRebornUI>());
        // What was told in the last moment may not have arrived.
        Pass(1);

        Crash();
        PlayUntil("the battle again", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate.CurrentRoom != null);

        Assert.Equal(0, BattleManager.HeroEntity!.entityData.CurrentHP);
    }

    /// <summary>
    /// Records compare by value, but a list inside would compare by reference; the skills are
    /// therefore joined into one text, in the order learned.
    /// </summary>
    private sealed record Standing(int Stage, int SubStage, int Room, long Health, int Gold, string Skills)
    {
        public static Standing Now(long health) => new(MainStageModel.CurrentStageID, MainStageModel.CurrentSubStageID, BattleManager.RoomGenerate.ChapterIndex, health,
            BattleModel.RewardGold, string.Join(' ', BattleManager.HeroEntity!.learnSkillList));
    }
}
