using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class RuneTests : ServerTest
{
    private const int Gold = 1;
    private const int Diamond = 2;

    [Fact]
    public async Task Runes_show_their_new_level_before_the_reply()
    {
        var player = await Player();
        await player.Gain((Gold, 300), (10, 3), (Diamond, 10));
        var slot = (await player.Ask<WeaponSlotOutLevelUpResp>(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = 1 })).WeaponSlot;
        Assert.Equal(slot, player.Pushed<WeaponSlotOutNotify>().WeaponSlotGroup.Single().WeaponSlot.Single());
        Assert.Equal(ErrorCode.TalentLvMax, await player.Code(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = 1 }));

        Assert.Equal(ErrorCode.NoError, await player.Code(new BigTalentLvUpReq { BigTalentId = 20000 }));
        Assert.Equal(1, player.Pushed<BigTalentUpdateNotify>().UserTalent.Level);

        Assert.Equal(1, (await player.Ask<OpenTalentBoxResp>(new OpenTalentBoxReq { IsFree = true })).AwardIndex);
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(new OpenTalentBoxReq { IsFree = true }));
        Assert.Equal(1, (await player.Ask<OpenTalentBoxResp>(new OpenTalentBoxReq())).AwardIndex);
        Assert.Equal(ErrorCode.CostDiamondNotEnough, await player.Code(new OpenTalentBoxReq()));
        Assert.Equal([(13, 2)], (await player.Bag()).Stuffs.Select(stack => (stack.ItemId, (int)stack.Count)));
    }
}
