/*
 * Checks how a player grows: levels, heroes, equipment, gems, rings, runes and progress in
 * battles, with the price of each step. A test first gives its player exact amounts with Gain,
 * then sends requests. Code yields the error code of a reply and Ask the reply itself, while new
 * amounts and states are read from the pushes that the client has collected. Steps build on each
 * other within a test, since what one request spends decides how the next is answered. Where a
 * push need not precede its reply, Listen comes before the pushes are read.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class GrowthTests : ServerTest
{
    /// <summary>
    /// These numbers name items in Gain and in loot, and Gold and Diamond also name currencies in
    /// Total.
    /// </summary>
    private const int Gold = 1;
    private const int Diamond = 2;
    private const int Experience = 4;

    [Fact]
    public async Task Experience_becomes_levels_with_their_rewards()
    {
        var player = await Player();
        await player.Gain((Experience, 35));
        var push = player.Pushed<UpdateUserExpNotify>();
        // Of 35 experience, 30 went into reaching level 3 and 5 remain.
        Assert.Equal((3, 5), (push.Level, push.Exp));
        // The whole climb is paid with one entry in the push. The 5 is the player's total of
        // diamonds afterwards, not the count of that entry.
        Assert.Equal((Diamond, 5), (Assert.Single(push.Rewards).ItemId, Total(player, Diamond)));

        // A single gain far beyond what the next level needs must still settle: 5 and 1000 end as
        // level 4 with 40.
        await player.Gain((Experience, 1000));
        Assert.Equal((4, 40), (player.Pushed<UpdateUserExpNotify>().Level, player.Pushed<UpdateUserExpNotify>().Exp));
    }

    [Fact]
    public async Task Heroes_grow_for_their_price()
    {
        var player = await Player();
        await player.Gain((Experience, 10), (Gold, 600), (12, 3), (1106, 2), (11, 5));
        // Screens draw the new amounts as soon as the reply comes.
        Assert.Equal(2, (await player.Ask<HeroLvUpResp>(new HeroLvUpReq { Id = 1006 })).Level);
        // The level cost 50 of the 600 gold. There is no Listen before this, because the push has
        // to be there when the reply is.
        Assert.Equal(550, Total(player, Gold));
        Assert.Equal((12, 0), Stack(player.Pushed<ItemStuffUpdateNotify>()));

        // Two steps make a star: the first only raises the count to 1, the second turns it into
        // star 1 and sets the count back to 0.
        var step = await player.Ask<HeroStarLvUpResp>(new HeroStarLvUpReq { Id = 1006 });
        Assert.Equal((0, 1), (step.StarLv, step.StarLvUpCount));
        var star = await player.Ask<HeroStarLvUpResp>(new HeroStarLvUpReq { Id = 1006 });
        Assert.Equal((1, 0), (star.StarLv, star.StarLvUpCount));
        Assert.Equal(ErrorCode.HadMaxLv, await player.Code(new HeroStarLvUpReq { Id = 1006 }));

        // Order matters: a hero has to be unlocked before it can be chosen, so the same change is
        // refused here and passes further down.
        Assert.Equal(ErrorCode.HeroNoGet, await player.Code(new HeroChangeReq { Id = 1001 }));
        Assert.Equal(1001, (await player.Ask<HeroUnlockResp>(new HeroUnlockReq { Id = 1001 })).Hero.Id);
        Assert.Equal(ErrorCode.HeroNoOpen, await player.Code(new HeroUnlockReq { Id = 1002 }));
        Assert.Equal(ErrorCode.NoError, await player.Code(new HeroChangeReq { Id = 1001 }));
        // Entering again brings a fresh HeroInfoNotify, which shows that the choice was kept and
        // not merely confirmed.
        await player.EnterGame();
        Assert.Equal(1001, player.Pushed<HeroInfoNotify>().CurHeroId);
    }

    [Fact]
    public async Task Equipment_is_strengthened_and_gives_back_what_it_cost()
    {
        var player = await Player();
        // A new player wears exactly one piece, and the list holds ids, so this is the id that all
        // later requests name.
        var bow = (await player.Bag()).EquipmentWorn.Single();
        await player.Gain((Experience, 10), (Gold, 100), (1001, 2), (13, 3), (14, 4), (15, 5), (1010201, 1));
        Assert.Equal(2, (await player.Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = bow })).Equip.Level);
        // A piece cannot outgrow its player: the first step to level 2 passed, the next one is
        // refused although nothing else has changed.
        Assert.Equal(ErrorCode.EquipLvThanPlayerLv, await player.Code(new EquipLevelUpReq { Id = bow }));

        // Forging goes from 60 to 100, and only the full 100 raises the hole level to 1. After
        // that there is nothing left to forge.
        Assert.Equal((60, 0), Forged(await player.Ask<EquipForgeResp>(new EquipForgeReq { Id = bow })));
        Assert.Equal((100, 1), Forged(await player.Ask<EquipForgeResp>(new EquipForgeReq { Id = bow })));
        Assert.Equal(ErrorCode.EquipForgeMax, await player.Code(new EquipForgeReq { Id = bow }));

        // 1.05 times 4 attack have a power of 8.4, rounded up: the halo asks for 9.
        var first = await player.Ask<EquipWashResp>(new EquipWashReq { Id = bow });
        // The first wash has nothing to replace, so its attribute counts at once and none is
        // waiting.
        Assert.Equal((500, 0, 1), (first.CurWashAttrs.Single().Val, first.NewWashAttrs.Count, first.WashEquipLevel));
        // From the second wash on, the result waits beside the current attribute until it is taken
        // over.
        Assert.Single((await player.Ask<EquipWashResp>(new EquipWashReq { Id = bow })).NewWashAttrs);
        Assert.Equal(ErrorCode.NoError, await player.Code(new EquipWashReplaceReq { Id = bow }));
        // Taking over uses up the waiting attribute, so a second request finds none.
        Assert.Equal(ErrorCode.EquipNoWashAttr, await player.Code(new EquipWashReplaceReq { Id = bow }));
        Assert.Equal(1, (await player.Ask<EquipBreakResp>(GameProtocolNumber.CmdEquipBreakReq)).BreakHaloLevel);

        // A worn piece cannot be reset, which is why the sword has to take the bow's place first.
        Assert.Equal(ErrorCode.WearEquipStateErrpr, await player.Code(new EquipResetReq { Id = bow }));
        var sword = (await player.Bag()).Equipments.Single(piece => piece.Id != bow);
        // The halo follows what is worn: the sword was never forged, so the level that the bow had
        // earned is gone.
        Assert.Equal(0, (await player.Ask<WearEquipResp>(new WearEquipReq { Id = sword.Id, Wear = true })).ForgeHaloLevel);
        Assert.Equal([sword.Id], (await player.Bag()).EquipmentWorn);

        var preview = await player.Ask<EquipResetPreviewResp>(new EquipResetPreviewReq { Id = bow });
        // The order of the entries is part of the check. Gold stands at 46 of 100 by now, as the
        // bow took 54.
        Assert.Equal([(1001, 2), (Gold, 54), (13, 2)], preview.Item.Select(item => (item.ItemId, (int)item.ItemCount)));
        Assert.Equal(1, (await player.Ask<EquipResetResp>(new EquipResetReq { Id = bow })).Equip.Level);
        // The returned gold is read from a push, which may come after the reply.
        await player.Listen();
        Assert.Equal(100, Total(player, Gold));
        // A piece that is back in its first state has nothing more to give, or resetting it would
        // pay twice.
        Assert.Equal(ErrorCode.InitEquipNoReset, await player.Code(new EquipResetReq { Id = bow }));

        static (int, int) Forged(EquipForgeResp reply) => (reply.ForgeRandomAddAttr, reply.ForgeHoleLevel);
    }

    [Fact]
    public async Task Gems_go_into_fitting_sockets_and_come_back()
    {
        var player = await Player();
        await player.Gain((3103, 1));
        // Both halves of the place have to fit: this gem is refused by the helmet as well as by
        // the weapon's GemSoul socket.
        Assert.Equal(ErrorCode.StonePosiNotfitType, await player.Code(Gem(EquipType.Helmet, GemPosition.GemOne, 1)));
        Assert.Equal(ErrorCode.StonePosiNotfitType, await player.Code(Gem(EquipType.Weapon, GemPosition.GemSoul, 1)));
        Assert.Equal(1, (await player.Ask<InlayGemResp>(Gem(EquipType.Weapon, GemPosition.GemOne, 1))).InlayGemHaloLevel);
        // The only gem is already set, yet the answer is about the socket, so a taken socket is
        // reported before a missing gem. The free socket in the next check brings out the missing
        // gem.
        Assert.Equal(ErrorCode.CurPosiHadUse, await player.Code(Gem(EquipType.Weapon, GemPosition.GemOne, 1)));
        Assert.Equal(ErrorCode.StoneNotEnough, await player.Code(Gem(EquipType.Weapon, GemPosition.GemTwo, 1)));
        Assert.Equal((3103, 0), ((await player.Bag()).InlayGems[1].ItemId, (await player.Bag()).Gems.Count));
        // Taking the gem out lowers the halo to 0 again and puts the gem back into the bag.
        Assert.Equal(0, (await player.Ask<InlayGemResp>(Gem(EquipType.Weapon, GemPosition.GemOne, 2))).InlayGemHaloLevel);
        Assert.Equal(1, (await player.Bag()).Gems.Single().Count);

        // Operation 1 sets the gem into the socket, 2 takes it out.
        static InlayGemReq Gem(EquipType slot, GemPosition socket, int operation) =>
            new() { Id = 3103, EquipPos = slot, GemPos = socket, OptType = operation };
    }

    [Fact]
    public async Task Rings_are_activated_strengthened_and_raised()
    {
        var player = await Player();
        await player.Gain((2101, 11), (Gold, 25), (17, 9), (18, 2));
        Assert.Equal(ErrorCode.RingNotActive, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingActiveLvNotEnough, await player.Code(new RingActiveReq { RingId = 102 }));
        Assert.Equal((0, 0, 0), await Ring(new RingActiveReq { RingId = 101 }));

        // Spends as much as the gold allows: 25 pay for two points of experience but not for a
        // third, as the next request shows.
        Assert.Equal((0, 2, 0), await Ring(new RingAddExpMaxReq { RingId = 101 }));
        Assert.Equal(ErrorCode.CostCoinNotEnough, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingExpNotArrive, await player.Code(new RingBreakLvUpReq { RingId = 101 }));
        await player.Gain((Gold, 100));
        // One request adds one point. With 3 the ring is full, so it takes no more until it has
        // broken through to the next level.
        Assert.Equal((0, 3, 0), await Ring(new RingLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingExpHadEnough, await player.Code(new RingLvUpReq { RingId = 101 }));
        // A star needs a level first. The same request passes once the ring has reached level 1.
        Assert.Equal(ErrorCode.RingLevelNotArrive, await player.Code(new RingStarLvUpReq { RingId = 101 }));
        Assert.Equal((1, 0, 0), await Ring(new RingBreakLvUpReq { RingId = 101 }));
        Assert.Equal(ErrorCode.RingHadMaxLv, await player.Code(new RingLvUpReq { RingId = 101 }));
        Assert.Equal((1, 0, 1), await Ring(new RingStarLvUpReq { RingId = 101 }));

        // Reads level, experience and star from the push, not from the reply, so it has to listen
        // first. A refused request fails the test here, before an older push could be mistaken for
        // its result.
        async Task<(int, int, int)> Ring(Google.Protobuf.IMessage request)
        {
            Assert.Equal(ErrorCode.NoError, await player.Code(request));
            await player.Listen();
            var ring = player.Pushed<RingInfoUpdateNotify>().Ring;
            return (ring.Lv, ring.Exp, ring.StarLv);
        }
    }

    [Fact]
    public async Task The_ring_box_gives_each_prize_of_a_round_once_and_starts_anew_on_monday()
    {
        var player = await Player();
        await player.Gain((5, 1), (Diamond, 20));
        // Without kills there are no free draws, whatever the player could pay.
        Assert.Equal(ErrorCode.RingDrawFreeNoCount, await player.Code(new RingDrawAwardReq { IsFree = true }));
        var first = (await player.Ask<RingDrawAwardResp>(new RingDrawAwardReq())).Position;
        await player.Listen();
        // A drawn prize is listed as 100 plus its position in this first round, so position 2
        // appears as 102.
        Assert.Equal([100 + first], player.Pushed<RingBoxNotify>().Position);

        var rest = await player.Ask<RingDrawAwardTenResp>(GameProtocolNumber.CmdRingDrawAwardTenReq);
        // The round has the positions 1 and 2, so the other one is 3 minus the first. Drawing ten
        // gives only this one, as no more are left in the round.
        Assert.Equal([3 - first], rest.Position);
        await player.Listen();
        var box = player.Pushed<RingBoxNotify>();
        // Emptying the round opens the second one with nothing drawn. Both draws together took 10
        // of the 20 diamonds.
        Assert.Equal((2, 0, 10), (box.CurRound, box.Position.Count, Total(player, Diamond)));

        await player.Ask<RingDrawAwardResp>(new RingDrawAwardReq());
        // The second round is the last and holds one prize, so the box is over.
        Assert.Equal(ErrorCode.RingDrawOver, await player.Code(new RingDrawAwardReq()));
        // Seven days pass a Monday on whatever day the clock began.
        clock.Pass(TimeSpan.FromDays(7));
        await player.EnterGame();
        Assert.Equal(1, player.Pushed<RingBoxNotify>().CurRound);
    }

    [Fact]
    public async Task Kills_earn_the_free_ring_draws_of_a_day()
    {
        var player = await Player();
        // The room is reported twice with 99 kills and must count once: 198 would already have
        // earned a draw.
        Assert.Equal([0], await FreeDrawsAfter(99));
        // 99 and 60 make 159, enough for one draw. Kills add up over battles.
        Assert.Equal([1, 0], await FreeDrawsAfter(60));
        // No room holds more than 100.
        Assert.Equal([1, 0], await FreeDrawsAfter(int.MaxValue));
        Assert.Equal([1, 0], await FreeDrawsAfter(int.MaxValue));
        // 359 kills have earned three draws so far. Another 100 earn none, so three is the limit
        // of a day.
        Assert.Equal([0], await FreeDrawsAfter(int.MaxValue));
        clock.Pass(TimeSpan.FromDays(1));
        await player.EnterGame();
        // Yesterday's surplus is gone; with it, 99 more kills would have earned a draw.
        Assert.Equal([0], await FreeDrawsAfter(99));

        // Fights one battle and then draws until the free draws run out. The list has a 1 for each
        // draw and ends with a 0, so [1, 0] means one draw. A new battle is started each time so
        // that the same room can count again.
        async Task<List<int>> FreeDrawsAfter(int kills)
        {
            await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 1 });
            for (var report = 0; report < 2; report++)
                Assert.Equal(ErrorCode.NoError, await player.Code(new PassNextRoomReq { Stage = 1, SubStage = 1, ChapterId = 1, Hp = 1, KillNum = kills }));
            var draws = new List<int>();
            do draws.Add(await player.Code(new RingDrawAwardReq { IsFree = true }) == ErrorCode.RingDrawFreeNoCount ? 0 : 1);
            while (draws[^1] != 0);
            return draws;
        }
    }

    [Fact]
    public async Task Runes_show_their_new_level_before_the_reply()
    {
        var player = await Player();
        await player.Gain((Gold, 300), (10, 3), (Diamond, 10));
        var slot = (await player.Ask<WeaponSlotOutLevelUpResp>(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = 1 })).WeaponSlot;
        // Protocol messages compare by value, so the push has to carry the very slot of the reply.
        // It is read without listening, since it must have come first.
        Assert.Equal(slot, player.Pushed<WeaponSlotOutNotify>().WeaponSlotGroup.Single().WeaponSlot.Single());
        Assert.Equal(ErrorCode.TalentLvMax, await player.Code(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = 1 }));

        Assert.Equal(ErrorCode.NoError, await player.Code(new BigTalentLvUpReq { BigTalentId = 20000 }));
        Assert.Equal(1, player.Pushed<BigTalentUpdateNotify>().UserTalent.Level);

        Assert.Equal(1, (await player.Ask<OpenTalentBoxResp>(new OpenTalentBoxReq { IsFree = true })).AwardIndex);
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(new OpenTalentBoxReq { IsFree = true }));
        Assert.Equal(1, (await player.Ask<OpenTalentBoxResp>(new OpenTalentBoxReq())).AwardIndex);
        // The 10 diamonds paid for exactly one box.
        Assert.Equal(ErrorCode.CostDiamondNotEnough, await player.Code(new OpenTalentBoxReq()));
        // The two boxes left one stack of two, and the three pieces of item 10 are spent.
        Assert.Equal([(13, 2)], (await player.Bag()).Stuffs.Select(stack => (stack.ItemId, (int)stack.Count)));
    }

    [Fact]
    public async Task An_interrupted_battle_can_go_on_once_the_heros_health_is_known()
    {
        var player = await Player();
        Assert.Equal(ErrorCode.ChapterModeLock, await player.Code(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2 }));
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openAllChapter " });
        Assert.Equal(3, (await player.Ask<CurrentChapterResp>(new CurrentChapterReq { Mode = 1 })).MaxChapterId);
        var start = await player.Ask<StartBattleResp>(new StartBattleReq { Mode = BattleMode.Nomal, Stage = 1, SubStage = 2 });
        Assert.Equal(2, start.TodayReliveLeftCount);
        // The battle was started without health and no room has been reported, so there is nothing
        // to go on with yet.
        Assert.Null((await player.Ask<UncompletedBattleResp>(GameProtocolNumber.CmdUncompletedBattleReq)).Data);

        // The loot mixes what may be kept with what may not: too much gold, a diamond that does
        // not drop here, and a negative count that must not reduce the three pieces of item 12.
        var left = new PassNextRoomReq
        {
            Stage = 1, SubStage = 2, ChapterId = 4, RoomName = "Yard", Hp = 77, Level = 2, SkillIds = { 5 },
            ItemList = { Loot(Gold, 5000), Loot(12, 3), Loot(Diamond, 1), Loot(12, -9) },
        };
        Assert.Equal(ErrorCode.ChapterBattleDataError, await player.Code(left));
        // Chapter 4 lies beyond the highest chapter, 3. The rest of the report stays as it was, so
        // only the chapter can have been the reason.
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
        // Health sent with the start is enough to make the battle known; chapter 0 stands for no
        // room passed.
        Assert.Equal((0, 99), (battle.ChapterId, battle.Hp));

        static ItemProtocol Loot(int item, int count) => new() { ItemId = item, ItemCount = count };
    }

    [Fact]
    public async Task What_happens_is_heard_and_counted()
    {
        var player = await Player();
        await player.Gain((Experience, 15), (Gold, 600), (12, 3), (10, 3));
        await player.Ask<HeroLvUpResp>(new HeroLvUpReq { Id = 1006 });
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
        await player.Ask(new BigTalentLvUpReq { BigTalentId = 20000 });

        await player.Ask(TrialFeature.TellReports);
        var heard = player.Pushes.OfType<SysHintNotify>()
            .Select(hint => ((ConditionType)hint.Type, hint.Priority, hint.ShowCount, hint.Msg)).ToList();
        Assert.Contains((ConditionType.LoginGame1001, 0, 1, "1"), heard);
        Assert.Contains((ConditionType.PlayerLv1004, 0, 2, "2"), heard);
        Assert.Contains((ConditionType.HeroLvUp1005, 1006, 1, "1"), heard);
        // The count is what this step added and the text is the running total: the hero took 50
        // gold, the talent then 80, which makes 130.
        Assert.Contains((ConditionType.ItemConsumeCount1013, Gold, 50, "50"), heard);
        Assert.Contains((ConditionType.ItemConsumeCount1013, Gold, 80, "130"), heard);
        Assert.Contains((ConditionType.PassNormalChapter1021, 101, 1, "1"), heard);
    }

    /// <summary>
    /// Takes the newest amount that the server told, not a sum of changes. One push may carry
    /// several currencies, so they are flattened in the order of arrival. Throws if the currency
    /// was not pushed yet.
    /// </summary>
    private static long Total(TestClient player, int currency) => player.Pushes.OfType<CurrencyUpdateNotify>()
        .SelectMany(push => push.CurrencyInfoList).Last(entry => entry.CurrencyId == currency).Count;

    private static (int, long) Stack(ItemStuffUpdateNotify push) => (push.Item.ItemId, push.Item.Count);
}
