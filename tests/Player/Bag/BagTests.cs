/*
 * Fills BagModel through Initialize, SetPropsCount and SetPieces, then reads back its lists, its
 * counts and the changes it tells of. The constructor lays down the item table these ids point to;
 * Unknown has no row there. The last theory stands apart and checks how a remaining time is
 * written.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Bag;

public sealed class BagTests : GameTest
{
    private const int Key = 1;
    private const int Box = 2;
    private const int Gem = 3;
    private const int Ticket = 4;
    private const int Sword = 5;
    private const int Unknown = 99;

    /// <summary>
    /// Overlying 1 gives each Gem an entry of its own; Ticket has BagTabType 0, so it is counted
    /// but not listed.
    /// </summary>
    public BagTests() => Table("Props_Props", """
        [{"ID":1,"ItemType":2,"BagTabType":2,"Overlying":99,"Quality":5},{"ID":2,"ItemType":6,"BagTabType":2,"Overlying":99,"Quality":1},
        {"ID":3,"ItemType":5,"BagTabType":2,"Overlying":1,"Quality":2},{"ID":4,"ItemType":2,"BagTabType":0,"Overlying":99},
        {"ID":5,"ItemType":7,"BagTabType":1,"Overlying":1,"Quality":1,"QualityAttributes":[]}]
        """, """ "Skills":[],"BasicAttribute":{"id":0} """);

    [Fact]
    public void An_item_that_this_client_does_not_know_costs_nothing_else()
    {
        BagModel.Initialize(new()
        {
            Stuffs = { new ItemStuff { Id = 7, ItemId = Unknown, Count = 1 }, new ItemStuff { Id = 8, ItemId = Key, Count = 5 } },
            Equipments = { new ItemEquip { Id = 9, ItemId = Unknown } },
            Boxes = { new ItemBox { Id = 10, ItemId = Box, Count = 2 } },
        });
        BagModel.SetPropsCount(11, Unknown, 3);

        Assert.Equal([Box, Key], BagModel.PropsDataList.Select(entry => entry.id));
        Assert.Equal(5, BagModel.GetPropsCountByID(Key));
    }

    [Fact]
    public void Pushes_change_add_and_take_away()
    {
        BagModel.Initialize(new() { Stuffs = { new ItemStuff { Id = 8, ItemId = Key, Count = 5 } } });
        var told = new List<(int, long)>();
        BagModel.Event_OnPropsCountChanged += (_, id, count) => told.Add((id, count));

        // Three billion does not fit an int, so the count must stay a long all the way to the
        // event.
        BagModel.SetPropsCount(8, Key, 3_000_000_000);
        BagModel.SetPropsCount(0, Ticket, 4);
        BagModel.SetPropsCount(20, Gem, 1);
        BagModel.SetPropsCount(21, Gem, 1);
        Assert.Equal((3_000_000_000, 4, 2), (BagModel.GetPropsCountByID(Key), BagModel.GetPropsCountByID(Ticket), BagModel.GetPropsCountByID(Gem)));
        Assert.DoesNotContain(BagModel.PropsDataList, entry => entry.id == Ticket);

        BagModel.SetPropsCount(20, Gem, 0);
        BagModel.SetPropsCount(21, Gem, 0);
        // Instance 22 was never in the bag, so this removal tells nothing.
        BagModel.SetPropsCount(22, Gem, 0);
        Assert.Null(BagModel.GetPropsByID(Gem));
        Assert.Equal([(Key, 3_000_000_000), (Ticket, 4), (Gem, 1), (Gem, 1), (Gem, 0), (Gem, 0)], told);
    }

    [Fact]
    public void Many_pieces_that_go_together_are_one_change()
    {
        ItemEquip[] pieces = [.. Enumerable.Range(1, 3000).Select(static id => new ItemEquip { Id = id, ItemId = Sword })];
        var told = new List<(int, long)>();
        BagModel.Event_OnPropsCountChanged += (_, id, count) => told.Add((id, count));
        BagModel.SetPieces(pieces, isAdd: true);
        // Takes ids 2 to 3000 in one call; the event tells the 1 that is left, not the 2999 that
        // went.
        BagModel.SetPieces(pieces[1..], isAdd: false);
        Assert.Equal(1, Assert.Single(BagModel.EquipDataList).instanceID);
        Assert.Equal([(Sword, 3000), (Sword, 1)], told);
    }

    /// <summary>
    /// From a day on, the parts are days, hours and minutes: 90061 s is 1 d 1 h 1 min 1 s, and the
    /// last second is dropped. Exactly 60 s still reads as seconds, and 120 days stop at 99.
    /// </summary>
    [Theory]
    [InlineData(90061, "01:01:01")]
    [InlineData(3661, "01:01:01")]
    [InlineData(3600, "01:00:00")]
    [InlineData(61, "01:01")]
    [InlineData(60, "60s")]
    [InlineData(120 * 86400, "99:00:00")]
    public void Time_left_reads_in_its_largest_parts(int seconds, string text) =>
        Assert.Equal(text, GameDataUtil.GetDownTimeString(seconds * 1000L, isColon: true));
}
