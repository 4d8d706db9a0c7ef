/*
 * Takes equipment and gems through their changes by request and compares replies, error codes and
 * the bag. The steps within a test build on one another: materials are given in amounts that just
 * suffice, and a refused request has to leave everything as it was for the next step.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class EquipmentTests : ServerTest
{
    private const int Gold = 1;
    private const int Experience = 4;
    private const int Dew = 14;

    [Fact]
    public async Task Equipment_is_strengthened_and_gives_back_what_it_cost_and_half_of_the_dew()
    {
        var player = await Player();
        var bow = (await player.Bag()).EquipmentWorn.Single();
        await player.Gain((Experience, 10), (Gold, 100), (1001, 2), (13, 3), (Dew, 9), (15, 5), (1010201, 1));
        // The experience brings the player to level 2, and a piece may not pass its owner's level,
        // so the second attempt fails.
        Assert.Equal(2, (await player.Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = bow })).Equip.Level);
        Assert.Equal(ErrorCode.EquipLvThanPlayerLv, await player.Code(new EquipLevelUpReq { Id = bow }));

        Assert.Equal((60, 0), Forged(await player.Ask<EquipForgeResp>(new EquipForgeReq { Id = bow })));
        Assert.Equal((100, 1), Forged(await player.Ask<EquipForgeResp>(new EquipForgeReq { Id = bow })));
        Assert.Equal(ErrorCode.EquipForgeMax, await player.Code(new EquipForgeReq { Id = bow }));

        // 1.05 times 4 attack have a power of 8.4, rounded up: the halo asks for 9.
        var first = await player.Ask<EquipWashResp>(new EquipWashReq { Id = bow });
        Assert.Equal((500, 0, 1), (first.CurWashAttrs.Single().Val, first.NewWashAttrs.Count, first.WashEquipLevel));
        // The first wash takes effect at once, as there was nothing to replace. From the second
        // on, the result waits until it is accepted, and accepting it twice fails because nothing
        // is waiting any more.
        Assert.Single((await player.Ask<EquipWashResp>(new EquipWashReq { Id = bow })).NewWashAttrs);
        Assert.Equal(ErrorCode.NoError, await player.Code(new EquipWashReplaceReq { Id = bow }));
        Assert.Equal(ErrorCode.EquipNoWashAttr, await player.Code(new EquipWashReplaceReq { Id = bow }));
        Assert.Single((await player.Ask<EquipWashResp>(new EquipWashReq { Id = bow })).NewWashAttrs);
        Assert.Equal(1, (await player.Ask<EquipBreakResp>(GameProtocolNumber.CmdEquipBreakReq)).BreakHaloLevel);

        // A worn piece can't be reset, so the sword has to take the bow's place first. The sword
        // was never forged, which is why the halo of forging falls to 0.
        Assert.Equal(ErrorCode.WearEquipStateErrpr, await player.Code(new EquipResetReq { Id = bow }));
        var sword = (await player.Bag()).Equipments.Single(piece => piece.Id != bow);
        Assert.Equal(0, (await player.Ask<WearEquipResp>(new WearEquipReq { Id = sword.Id, Wear = true })).ForgeHaloLevel);
        Assert.Equal([sword.Id], (await player.Bag()).EquipmentWorn);

        var preview = await player.Ask<EquipResetPreviewResp>(new EquipResetPreviewReq { Id = bow });
        // Half of the 9 dew is 4.5, rounded down to 4. The gold comes back in full: 54 were spent,
        // 46 were left, and together they make the 100 from the beginning.
        Assert.Equal([(1001, 2), (Gold, 54), (13, 2), (Dew, 4)], preview.Item.Select(item => (item.ItemId, (int)item.ItemCount)));
        Assert.Equal(1, (await player.Ask<EquipResetResp>(new EquipResetReq { Id = bow })).Equip.Level);
        await player.Listen();
        // The preview has taken or given nothing, or these amounts would be higher. That just 4
        // dew are there means that all 9 had been used.
        Assert.Equal((100, 4), (player.Amount(Gold), (await player.Bag()).Stuffs.Single(stuff => stuff.ItemId == Dew).Count));
        // After the reset the piece is as it was at first, so there is nothing left to undo.
        Assert.Equal(ErrorCode.InitEquipNoReset, await player.Code(new EquipResetReq { Id = bow }));

        static (int, int) Forged(EquipForgeResp reply) => (reply.ForgeRandomAddAttr, reply.ForgeHoleLevel);
    }

    [Fact]
    public async Task What_a_reset_gave_back_counts_again_for_tasks_only()
    {
        var player = await Player();
        // There is a single gem, so the second round can only set it because the first has taken
        // it out again.
        await player.Gain((Experience, 10), (Gold, 100), (1001, 2), (3103, 1), (1010201, 1));
        var sword = (await player.Bag()).Equipments.Single(piece => piece.ItemId == 1010201).Id;
        for (var i = 0; i < 2; i++)
        {
            await player.Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = sword });
            await player.Ask<EquipResetResp>(new EquipResetReq { Id = sword });
            // Operation 1 puts the gem into the socket and operation 2 takes it out.
            foreach (var operation in (int[])[1, 2])
                await player.Ask<InlayGemResp>(new InlayGemReq { Id = 3103, EquipPos = EquipType.Weapon, GemPos = GemPosition.GemOne, OptType = operation });
        }
        await player.Ask(TrialFeature.TellReports);
        // After two rounds each condition has to be reported twice with 1, and not once or with a
        // total of 2.
        foreach (var condition in (ConditionType[])[ConditionType.EquipLvUp1006, ConditionType.GemSetCount1065])
            Assert.Equal(["1", "1"], player.Pushes.OfType<SysHintNotify>().Where(hint => hint.Type == (int)condition).Select(hint => hint.Msg));
    }

    [Fact]
    public async Task Gems_go_into_fitting_sockets_and_come_back()
    {
        var player = await Player();
        await player.Gain((3103, 1));
        // Neither refusal may use up the gem, since the only one there is goes into the right
        // socket afterwards.
        Assert.Equal(ErrorCode.StonePosiNotfitType, await player.Code(Gem(EquipType.Helmet, GemPosition.GemOne, 1)));
        Assert.Equal(ErrorCode.StonePosiNotfitType, await player.Code(Gem(EquipType.Weapon, GemPosition.GemSoul, 1)));
        Assert.Equal(1, (await player.Ask<InlayGemResp>(Gem(EquipType.Weapon, GemPosition.GemOne, 1))).InlayGemHaloLevel);
        // No gem is left by now, yet the error is about the socket: whether it is taken is checked
        // before whether there is a gem. The free socket in the next line shows the other error.
        Assert.Equal(ErrorCode.CurPosiHadUse, await player.Code(Gem(EquipType.Weapon, GemPosition.GemOne, 1)));
        Assert.Equal(ErrorCode.StoneNotEnough, await player.Code(Gem(EquipType.Weapon, GemPosition.GemTwo, 1)));
        Assert.Equal((3103, 0), ((await player.Bag()).InlayGems[1].ItemId, (await player.Bag()).Gems.Count));
        // Taking the gem out ends the halo and puts the gem back into the bag.
        Assert.Equal(0, (await player.Ask<InlayGemResp>(Gem(EquipType.Weapon, GemPosition.GemOne, 2))).InlayGemHaloLevel);
        Assert.Equal(1, (await player.Bag()).Gems.Single().Count);

        static InlayGemReq Gem(EquipType slot, GemPosition socket, int operation) =>
            new() { Id = 3103, EquipPos = slot, GemPos = socket, OptType = operation };
    }
}
