/*
 * Tests how dropped items appear, lie and fly to the hero. Throw hands a list of items to
 * DropItemMgr, Run lets them come out and move, and what is left in DropItemMgr.Drops shows which
 * were absorbed. A living monster keeps the room from counting as cleared, which decides both the
 * pace of the drops and whether they are drawn in.
 */
using System.Numerics;
using GameFramework;

namespace Zelk.Battle.Tests;

public class DropTests : BattleTest
{
    private static readonly Vector3 Place = new(3, 1, 2);

    [Fact]
    public void Drops_come_one_by_one_while_others_fight_and_quickly_in_a_cleared_room()
    {
        BattleManager.RoomGenerate.CurrentRoom!.IsCreated = true;
        var other = Monster(3001, -6, 5);
        Throw(DropItemType.Gold, DropItemType.Gold, DropItemType.Gold, DropItemType.Gold, DropItemType.Gold);
        Run(6 / 60f);
        // Six frames bring out only two of five while the monster lives. Once it is gone, three
        // frames are enough for the other three.
        Assert.Equal(2, DropItemMgr.Drops.Count);

        other.DeInit();
        Run(3 / 60f);
        Assert.Equal(5, DropItemMgr.Drops.Count);
    }

    [Fact]
    public void Health_flies_to_the_hero_at_once_and_gold_when_it_may()
    {
        Monster(3001, -6, 5);
        Throw(DropItemType.Gold, DropItemType.HP);
        Run(4);
        Assert.Equal(DropItemType.Gold, Assert.Single(DropItemMgr.Drops).Data.type);
        Assert.False(DropItemMgr.IsAllDropItemAbsorbed());

        // Read before absorbing is enabled, so that the difference is the 7 that Throw gives to
        // each item.
        var gold = BattleModel.RewardGoldInFirstRoom;
        DropItemMgr.absorbEnabled = true;
        Run(2);
        Assert.True(DropItemMgr.IsAllDropItemAbsorbed());
        Assert.Equal(gold + 7, BattleModel.RewardGoldInFirstRoom);
    }

    [Fact]
    public void Gold_comes_in_before_the_next_wave_and_experience_waits_for_the_last()
    {
        Monster(3001, -6, 5);
        Throw(DropItemType.Gold, DropItemType.Exp, DropItemType.Gold);
        Run(4);

        // Draws in gold alone although the monster still lives and absorbEnabled was not set here.
        DropItemMgr.DrawInGold();
        Run(2);

        Assert.Equal(DropItemType.Exp, Assert.Single(DropItemMgr.Drops).Data.type);
    }

    [Fact]
    public void A_drop_taken_away_in_its_flight_does_not_pull_at_its_next_use()
    {
        Monster(3001, -6, 5);
        Throw(DropItemType.Gold);
        Run(0.5f);
        // Ends the first drop half a second into its flight. If its movement lived on, it would
        // drag along the next drop that uses the same object.
        DropItemMgr.DeInit();
        DropItemMgr.Init();

        Throw(DropItemType.Gold);
        Run(3);
        var rest = Assert.Single(DropItemMgr.Drops).Transform.Position;
        Run(1);
        // The comparison is exact, so any remaining pull shows. Y must be 0, on the floor,
        // although the throw starts at a height of 1.
        Assert.Equal(rest, DropItemMgr.Drops[0].Transform.Position);
        Assert.Equal(0, rest.Y);
    }

    private static void Throw(params DropItemType[] kinds) =>
        DropItemMgr.StartDrop(Place, [.. kinds.Select(kind => new DropItemCountData(kind, 7))], 1);
}
