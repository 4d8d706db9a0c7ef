/*
 * Plays whole battles while requests fail, and checks that the player gets the gold and progress
 * the battle showed. Server.Switches decides how a request fails: the line is cut, the answer is
 * lost, or the server refuses because its disk is full. PlayUntil drives the game to a named
 * point, and after the battle the game is started again, so the values are also checked against
 * what was kept.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Game.Tests.Requests;

public sealed class BrokenBattleTests : CampaignTest
{
    private const ErrorCode DiskIsFull = (ErrorCode)NetworkSystem.DiskIsFull;

    [Theory]
    [InlineData(false)]
    // Each request is carried out, and its answer gets lost.
    [InlineData(true)]
    public void A_battle_pays_what_it_showed_although_the_line_breaks_at_every_door(bool isDone)
    {
        PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>());
        var gold = UserInfoModel.Gold;
        // A cut request can simply be sent again. One whose answer got lost was already carried
        // out, and repeating it must not pay twice.
        Action<GameProtocolNumber> spoil = isDone ? Server.Switches.LoseAnswerTo : Server.Switches.CutAt;
        foreach (var request in (GameProtocolNumber[])[GameProtocolNumber.CmdBattleBoxRewardReq, GameProtocolNumber.CmdBattleReliveReq, GameProtocolNumber.CmdEndBattleReq])
            spoil(request);
        // No room has this index, so the switch is set for the first room too. It is set again
        // whenever the room changes, so that the line breaks at each door.
        var room = -1;
        PlayUntil("its end", () =>
        {
            if (BattleManager.RoomGenerate.ChapterIndex is var next && next != room)
            {
                room = next;
                spoil(GameProtocolNumber.CmdPassNextRoomReq);
            }
            return UISystem.IsOpen<BattleSettlementUI>();
        });
        // At least four breaks prove that the switches took effect. The upper bound catches a
        // client that keeps losing its connection.
        Assert.InRange(Log.Count(static line => line.Contains("WebSocket断开")), 4, 100);
        AssertPaid(gold);
    }

    [Fact]
    public void What_a_full_disk_could_not_keep_is_told_again_with_the_next_room()
    {
        PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>());
        var gold = UserInfoModel.Gold;
        // The refusal hits the next request of this kind, so the gold of the box has to be told
        // again later.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdBattleBoxRewardReq, DiskIsFull);
        Server.Switches.RefuseNext(GameProtocolNumber.CmdPassNextRoomReq, DiskIsFull);
        PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>());
        AssertPaid(gold);
    }

    [Fact]
    public void A_victory_that_a_full_disk_could_not_keep_is_counted_before_the_next_battle()
    {
        // ChapterIndex counts from 0, so the last room is ChapterCount - 1.
        PlayUntil("the last room", static () => UISystem.IsOpen<BattleUI>() && BattleManager.RoomGenerate.ChapterIndex == MainStageModel.CurrentSubStageGameData!.ChapterCount - 1);
        var gold = UserInfoModel.Gold;
        // Both messages that could report the victory are refused, which leaves the server without
        // any word of it when the battle ends.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdPassNextRoomReq, DiskIsFull);
        Server.Switches.RefuseNext(GameProtocolNumber.CmdEndBattleReq, DiskIsFull);
        PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>());
        Assert.True(BattleManager.IsSubStageComplete);
        // RewardGold is added alone, unlike in AssertPaid, because the gold was read in the last
        // room and not at the start.
        gold += BattleModel.RewardGold;
        Press<ConfirmUI>("cancelButton");
        PlayUntil("another battle", static () => BattleManager.HeroEntity != null && !UISystem.IsOpen<BattleSettlementUI>());
        // Checked in the next battle already: the victory has to be counted before that battle
        // begins, not at the next visit to the lobby.
        Assert.Equal((gold, 2), (UserInfoModel.Gold, MainStageModel.UnlockedSubStageID));
        Start();
        PlayUntil("the lobby again", static () => IsInLobby);
        Assert.Equal((gold, 2), (UserInfoModel.Gold, MainStageModel.UnlockedSubStageID));
    }

    private void AssertPaid(long gold)
    {
        Assert.True(BattleManager.IsSubStageComplete);
        // Read while the finished battle is still there, before the way to the lobby.
        var earned = BattleModel.RewardGoldInFirstRoom + BattleModel.RewardGold;
        PlayUntil("the lobby", static () => IsInLobby);
        Assert.Equal((gold + earned, 1, 2), Standing());

        // The second look follows a new start, so a reward that existed on the client alone would
        // be gone, and one told twice would show as too much.
        Start();
        PlayUntil("the lobby again", static () => IsInLobby);
        Assert.Equal((gold + earned, 1, 2), Standing());

        static (long, int, int) Standing() => (UserInfoModel.Gold, MainStageModel.UnlockedStageID, MainStageModel.UnlockedSubStageID);
    }
}
