/*
 * Exercises the toasts, the list of gained items and the flying icons by stepping the engine a set
 * number of frames and then looking at which objects run. The constructor puts four items in the
 * item table and starts the assets before the UI, whose template loader draws on them. Gain turns
 * a short text into item messages for TipsUIManager, and Shown reads the rows back as id:count, so
 * most tests alternate the two with frame steps between.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Game.Tests.Items;

/// <summary>Toasts, gained items and flying icons, with the templates that the game has.</summary>
public sealed class FeedbackTests : UITest
{
    public FeedbackTests()
    {
        // Item 999 is not among these rows, so the case that gains it expects no row for it.
        Table("Props_Props", """[{"ID":1,"ItemType":1},{"ID":3,"ItemType":8},{"ID":1001,"ItemType":3},{"ID":4001,"ItemType":6}]""", "\"BasicAttribute\":{\"id\":0,\"value\":0},\"QualityAttributes\":[],\"Skills\":[]");
        AssetSystem.Initialize();
        UISystem.Initialize(static name => AssetSystem.Load<SceneObject>(name));
    }

    [Fact]
    public void Toasts_that_made_way_for_a_number_can_be_used_again()
    {
        for (var i = 0; i < 3; i++)
            TipsUIManager.Show("rising");
        Engine.StepFrames(20);
        TipsUIManager.RollNumber(null, 0, 5);
        Assert.Single(All<TipsUICtrl>.Running);
        // Long enough for every motion to end.
        Engine.StepFrames(300);
        Assert.Empty(All<TipsUICtrl>.Running);
        // Five toasts must be five different objects. One that was given back twice, by the number
        // and again by its own motion, would be handed out twice and lower the distinct count.
        for (var i = 0; i < 5; i++)
            TipsUIManager.Show("new");
        Assert.Equal(5, All<TipsUICtrl>.Running.Distinct().Count());
    }

    [Fact]
    public void Rewards_outlast_the_second_tap_on_the_button_that_brought_them()
    {
        Gain("0/1/5");
        // This tap comes in the frame of opening and must be ignored; the same tap 30 frames later
        // closes the panel.
        Tap();
        Assert.Equal("1:5", Shown());
        Engine.StepFrames(30);
        Tap();
        Assert.False(UISystem.IsOpen<GetItemTipsUI>());

        static void Tap() => UISystem.Get<GetItemTipsUI>()!.SceneObject.FindInTree("closeButton")!.GetComponent<Button>()!.OnClick.Invoke();
    }

    // Each is instance/item/amount.
    [Theory]
    [InlineData("0/1001/3 0/1001/4", "1001:7")]
    [InlineData("5/1001/1 6/1001/1", "1001:1 1001:1")]
    [InlineData("1001/4001/1 0/1001/2", "4001:1 1001:2")]
    [InlineData("0/1/5000000000 0/1/5000000000", "1:10000000000")]
    [InlineData("0/999/1 0/1/5", "1:5")]
    public void Gained_items_of_a_kind_are_shown_as_one(string items, string expected)
    {
        // Instance 0 merges by item id, so 3 + 4 gives 7, while other instances keep a row each,
        // even where an instance number equals an item id. Twice 5000000000 is beyond 32 bits, so
        // the sum has to be a long.
        Gain(items);
        Assert.Equal(expected, Shown());
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(24, true)]
    public void Rewards_that_have_to_be_scrolled_wait_for_a_tap(int count, bool wait)
    {
        // Each item has an instance number of its own, so nothing merges and count is the number
        // of rows.
        Gain(string.Join(' ', Enumerable.Range(1, count).Select(static i => $"{i}/1001/1")));
        Engine.StepFrames(190);
        Assert.Equal(wait, UISystem.IsOpen<GetItemTipsUI>());
    }

    [Fact]
    public void Rewards_that_come_later_wait_until_the_first_were_seen()
    {
        Gain("0/1/5");
        Engine.StepFrames(6);
        Gain("0/1001/1");
        Assert.Equal("1:5 1001:1", Shown());
        Engine.StepFrames(30);
        // The panel has been open for 36 frames and takes no more rows. This gain and the next
        // wait and later share one panel.
        Gain("0/3/2");
        Engine.StepFrames(6);
        Gain("0/4001/1");
        Assert.Equal("1:5 1001:1", Shown());
        // It closes by itself after three seconds.
        Engine.StepFrames(150);
        Assert.Equal("3:2 4001:1", Shown());
        Engine.StepFrames(190);
        Assert.False(UISystem.IsOpen<GetItemTipsUI>());
    }

    [Fact]
    public void Rewards_that_wait_come_back_neither_by_themselves_nor_for_another_player()
    {
        Gain("0/1/5");
        Engine.StepFrames(30);
        Gain("0/3/2");
        UISystem.HideAll();
        Engine.StepFrames(30);
        Assert.False(UISystem.IsOpen<GetItemTipsUI>());
        Gain("0/1001/1");
        // The oldest waiting gain comes first, and 1001 stays behind it. Clearing the account
        // below must drop that one too, or it would show before 4001.
        Assert.Equal("3:2", Shown());

        UISystem.HideAll();
        Statics.ClearAccount();
        Gain("0/4001/1");
        Assert.Equal("4001:1", Shown());
    }

    [Theory]
    [InlineData(1, 0, "0")]
    [InlineData(1, 2, "1 1")]
    [InlineData(1, 25, "8 8 9")]
    [InlineData(1, 100, "25 25 25 25")]
    [InlineData(3, 12, "4 4 4")]
    [InlineData(3, 0, "")]
    public void Flying_icons_bring_the_whole_amount_also_in_a_pause(int item, int count, string expected)
    {
        TipFlyManager.Init();
        GameLogic.SetPause(true);
        TipFlyManager.PlayMultipleFly(item, count, default, new(0, 500, 0), TipFlyType.UIToUI, message => Log.Add(message.count.ToString()));
        Engine.StepFrames(100);
        // Icons may land in any order, so the amounts are sorted. The parts add up to the whole,
        // as 25 = 8 + 8 + 9; a count of 0 still sends one message for item 1 and none for item 3.
        Assert.Equal(expected, string.Join(' ', Log.Order()));
        Assert.Empty(All<TipFlyUI>.Running);
    }

    private static void Gain(string items) => TipsUIManager.SetTipsItemDatas(items.Split(' ').Select(item => item.Split('/').Select(long.Parse).ToArray())
        .Select(numbers => new ItemProtocol { InstanceId = numbers[0], ItemId = (int)numbers[1], ItemCount = numbers[2] }));

    private static string Shown() => string.Join(' ', All<GetPropsTipsItem>.Running.Select(item => $"{item.Data!.id}:{item.Data.count}"));
}
