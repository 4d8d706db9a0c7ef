/*
 * Checks that opening boxes takes them from the bag and adds their contents, and that bad requests
 * are refused. Each test gains three chests, sends the bad requests first and then a good one, so
 * the final counts also show that the refusals took nothing.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class BoxTests : ServerTest
{
    private const int Honeydrop = 12;
    private const int Gem = 3104;
    private const int Chest = 4002;
    private const int ChoiceChest = 4101;

    [Fact]
    public async Task Boxes_give_what_they_hold_and_are_gone()
    {
        var player = await Player();
        await player.Gain((Chest, 3));
        // Four are asked for and three are held. A refusal must leave all three, or the counts
        // below would not come out.
        Assert.Equal(ErrorCode.BoxNotGet, await player.Code(new OpenItemBoxReq { ItemId = Chest, Count = 4 }));
        Assert.Equal(ErrorCode.RequestParamError, await player.Code(new OpenItemBoxReq { ItemId = Chest, Count = -1 }));
        Assert.Equal(ErrorCode.NoError, await player.Code(new OpenItemBoxReq { ItemId = Chest, Count = 2 }));
        var bag = await player.Bag();
        // Three chests less two leave one, and ten honeydrops make five from each chest opened.
        Assert.Equal((1, 10), (bag.Boxes.Single().Count, bag.Stuffs.Single(item => item.ItemId == Honeydrop).Count));
    }

    [Fact]
    public async Task A_choice_chest_gives_only_what_it_offers_and_one_choice_each()
    {
        var player = await Player();
        await player.Gain((ChoiceChest, 3));
        // In turn: two choices for one chest, an item the chest does not offer, four chests where
        // three are held, and then none and minus one, where choices and count agree but nothing
        // can be opened.
        foreach (var (count, item, wanted) in ((int, int, int)[])[(1, Gem, 2), (1, 1010202, 1), (4, Gem, 4), (0, Gem, 0), (-1, Gem, -1)])
            Assert.NotEqual(ErrorCode.NoError, await player.Code(Choose(count, (item, wanted))));
        Assert.Equal(ErrorCode.NoError, await player.Code(Choose(3, (Gem, 1), (Honeydrop, 2))));
        var bag = await player.Bag();
        // One choice brought one gem and two brought 20 honeydrops, ten for each choice.
        Assert.Equal((1, 20), (bag.Gems.Single().Count, bag.Stuffs.Single(item => item.ItemId == Honeydrop).Count));
        Assert.NotEqual(ErrorCode.NoError, await player.Code(Choose(1, (Gem, 1))));
    }

    private static SelectBoxOpenReq Choose(int count, params (int Item, int Count)[] choices) => new()
    {
        BoxId = ChoiceChest,
        Count = count,
        SelectItems = { choices.Select(choice => new SelectBoxItemProtocal { ItemId = choice.Item, ItemCount = choice.Count }) },
    };
}
