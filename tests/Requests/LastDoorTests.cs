/*
 * Plays a battle by bare requests up to its last door, never sends a result, and restarts the
 * client to see that the victory counts. LeaveThroughTheLastDoor does the battle through Ask,
 * which insists on a success; StartAgain then brings the login at which unlocked things are
 * announced. HearNews comes before each battle, so that older announcements are not taken for new
 * ones.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using BattleMode = Com.Zelk.Protocol.BattleMode;

namespace Zelk.Game.Tests.Requests;

/// <summary>Whoever ends the game between a battle's last door and its result has won.</summary>
public sealed class LastDoorTests : PlayTest
{
    [Fact]
    public void The_first_victory_over_the_last_boss_announces_Hard_and_the_second_does_not()
    {
        PlayAsGuest();
        Earn("chapter openAllChapter ");
        Earn("item gain 3 100");
        StartAgain();
        HearNews();

        LeaveThroughTheLastDoor();
        StartAgain();
        Assert.True(IsHardAnnounced);
        HearNews();

        LeaveThroughTheLastDoor();
        StartAgain();
        Assert.False(IsHardAnnounced);
    }

    [Fact]
    public void A_victory_that_opened_a_new_land_leads_there()
    {
        PlayAsGuest();
        // Four commands open the way to the last battle before the second land, and the victory
        // below opens that land.
        for (var battle = 1; battle < 5; battle++)
            Earn("chapter openNextChapter 1");
        StartAgain();
        HearNews();

        LeaveThroughTheLastDoor();
        StartAgain();
        Assert.Equal(2, MainStageModel.UnlockedStageID);
        Assert.NotNull(Find<HomeUI>("enterNextStageButton")());
        Assert.NotEqual(0, UISystem.Get<HomeUI>()!.SceneObject.FindInTree("stageContainer")!.Transform.ChildCount);
    }

    /// <summary>
    /// The news may still be waiting or already be on the screen, depending on the moment.
    /// </summary>
    private static bool IsHardAnnounced => UnlockAnnouncements.HasDifficulty || UISystem.IsOpen<DifficultyUnlockUI>();

    private void LeaveThroughTheLastDoor()
    {
        var place = MainStageModel.UnlockedSubStageGameData!;
        Ask(new StartBattleReq { Mode = BattleMode.Nomal, Stage = place.StageID, SubStage = place.SubStageID, Hp = 100 });
        // Nobody is through sooner.
        Pass(300);
        // One request per room, from 0 to ChapterCount - 1. Ask waits for each answer, so the
        // doors are passed in order.
        for (var room = 0; room < place.ChapterCount; room++)
            Ask(new PassNextRoomReq { Stage = place.StageID, SubStage = place.SubStageID, ChapterId = place.GetChapterID(room), Hp = 100 });
    }

    private void Ask(IMessage request)
    {
        NetworkGameData? answer = null;
        NetworkSystem.Send(request, data => answer = data);
        Until("an answer", () => answer != null);
        Assert.True(answer!.isSucceed, $"{request}: {answer.responseCode}");
    }
}
