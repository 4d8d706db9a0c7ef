/*
 * Compares the patron rank texts with the bonuses that patrol rewards really use, so a change to
 * one without the other fails.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Assets;
using Zelk.Game.Tests.Lobby;
using Zelk.Tables;

namespace Zelk.Game.Tests.Patrols;

public sealed class PatronTests : LobbyTest
{
    private const int GoldBox = 1;
    private const int HoneyBox = 2;

    [Fact]
    public void Patrol_boxes_hold_as_much_more_as_a_patron_rank_says()
    {
        Table("VipTableData", AssetSystem.Load<TextAsset>("VipTableData")!.Text);
        SamplePlayer.Begin(1);
        foreach (var rank in TableDataSystem.GetAllVipTableData().Where(static row => row.Level > 0))
        {
            VipModel.UpdateVipData(new UpdateVipNotify { Level = rank.Level });
            // The bonus depends on the rank set just before. Only the start is compared: gold
            // first, then honeydrops, and more may follow.
            Assert.StartsWith(
                $"Patrol boxes hold {PatrolRewardItem.GetBonus(GoldBox)}% more gold|Patrol boxes hold {PatrolRewardItem.GetBonus(HoneyBox)}% more honeydrops|",
                TextSystem.GetText(rank.Des));
        }
    }
}
