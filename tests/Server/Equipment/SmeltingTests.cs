/*
 * Covers the ways in which equipment and gems are used up: three pieces combined into a better
 * one, pieces recycled for materials, and gems merged. Each test gives a counted supply, sends
 * requests that must fail and then some that succeed, and works out from what is left that the
 * failures took nothing.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class SmeltingTests : ServerTest
{
    private const int Gold = 1;
    private const int Scroll = 1001;
    private const int Dew = 14;
    private const int Sword = 1010201;
    private const int BetterSword = 1010202;

    [Fact]
    public async Task Three_swords_make_a_better_one_and_give_back_what_they_cost()
    {
        var player = await Player();
        await player.Gain((4, 10), (Gold, 40), (Scroll, 2), (Dew, 3), (Sword, 7));
        var bow = (await player.Bag()).EquipmentWorn.Single();
        var swords = (await player.Bag()).Equipments.Where(piece => piece.ItemId == Sword).Select(piece => piece.Id).ToArray();
        await player.Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = swords[0] });

        // The wrong choices are none, two, one sword named twice, one piece of another kind, and
        // four. All seven swords must still be there afterwards, as the steps below need them.
        foreach (var pieces in (long[][])[[], swords[..2], [swords[0], swords[0], swords[1]], [swords[0], swords[1], bow], swords[..4]])
            Assert.NotEqual(ErrorCode.NoError, await player.Code(new EquipCombineReq { Equips = { pieces } }));
        Assert.Equal(BetterSword, (await player.Ask<EquipCombineResp>(new EquipCombineReq { Equips = { swords[..3] } })).Target.Single().ItemId);
        // The gold is back at 40 although the first sword was strengthened, so its cost was
        // returned when it was used up.
        Assert.Equal(40, player.Amount(Gold));

        // Of the four that are left, three go together by themselves, and never the one that was washed.
        await player.Ask<EquipWashResp>(new EquipWashReq { Id = swords[3] });
        // Seven swords less three leave four. One of them is washed, so the other three are taken
        // and one better sword comes out.
        Assert.Equal(1, (await player.Ask<EquipCombineResp>(new EquipCombineReq { CombType = 1 })).Target.Single().ItemCount);
        // Now one sword and two better ones are left, and no kind has the three pieces it takes.
        Assert.Equal(ErrorCode.EquipCombineCountNotEnough, await player.Code(new EquipCombineReq { CombType = 1 }));
        var left = (await player.Bag()).Equipments.Where(piece => piece.Id != bow).ToList();
        Assert.Equal([Sword, BetterSword, BetterSword], left.Select(piece => piece.ItemId).Order());
        Assert.Contains(left, piece => piece.Id == swords[3]);
    }

    [Fact]
    public async Task Recycling_pays_what_its_preview_says_and_spares_what_is_worn()
    {
        var player = await Player();
        await player.Gain((4, 10), (Gold, 40), (Scroll, 2), (Sword, 2));
        var bow = (await player.Bag()).EquipmentWorn.Single();
        var swords = (await player.Bag()).Equipments.Where(piece => piece.ItemId == Sword).Select(piece => piece.Id).ToArray();
        await player.Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = swords[0] });

        Assert.Equal(ErrorCode.EquipCombineStateErrpr, await player.Code(new EquipResolveReq { Id = { bow } }));
        var preview = await player.Ask<EquipResolvePreviewResp>(new EquipResolvePreviewReq { Id = { swords } });
        // The 100 gold are for both swords together. As the player holds just 100 afterwards, the
        // 40 from the beginning had all gone into strengthening; if these come back, 60 are paid
        // for the swords themselves.
        Assert.Equal([(Gold, 100), (Scroll, 4)], preview.Item.Select(item => (item.ItemId, (int)item.ItemCount)));
        await player.Ask<EquipResolveResp>(new EquipResolveReq { Id = { swords } });
        Assert.Equal(100, player.Amount(Gold));
        // The swords are gone, so the same request can't pay twice.
        Assert.Equal(ErrorCode.EquipNotGet, await player.Code(new EquipResolveReq { Id = { swords } }));
    }

    [Fact]
    public async Task Gems_combine_as_often_as_there_are_enough()
    {
        var player = await Player();
        await player.Gain((3103, 7));
        // Count is the number of gems to be made, at three apiece: 3 would need 9 of the 7, and is
        // refused without making the 2 that are possible. Making 2 uses 6 and leaves 1.
        Assert.Equal(ErrorCode.CostStuffNotEnough, await player.Code(new PropsCombineReq { ItemId = 3103, Count = 3 }));
        Assert.Equal(2, (await player.Ask<PropsCombineResp>(new PropsCombineReq { ItemId = 3103, Count = 2 })).Target.Single().ItemCount);
        Assert.Equal([(3103, 1), (3104, 2)], (await player.Bag()).Gems.Select(gem => (gem.ItemId, (int)gem.Count)));
    }
}
