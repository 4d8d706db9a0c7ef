/*
 * Checks that the Welfare lesson of the guide ends, and reports its end once, when the gifts it
 * teaches about were collected earlier. The test loads the stage gifts as received, prepares
 * GuideSystem with a Blackboard that shows nothing, and takes one step.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Player.Tests.Tutorial;

public sealed class LessonEndTests : GameTest
{
    [Fact]
    public void A_lesson_whose_gifts_were_taken_before_ends_once()
    {
        Table("MainStageTableData", """[{"ID":1,"StageID":1,"SubStageID":1,"Mode":1},{"ID":2,"StageID":1,"SubStageID":2,"Mode":1}]""", """ "DropItem":[] """);
        Table("TaskConditionTableData", """[{"ID":1004}]""");
        Table("Stage_Award", """[{"ID":1},{"ID":2}]""", """ "AwardType":1004,"GetCondition":{"id":0,"count":0},"Award":[] """);
        MainStageModel.MainStageInitTcs.TrySetResult();
        // Both gifts of the table are received, so the lesson has none left to wait for.
        ActivityModel.InitStageGiftReceiveList(new()
        {
            ChapterAwardReceive = { new ChapterAwardReceive { ChapterAwardId = 1, Receive = true }, new ChapterAwardReceive { ChapterAwardId = 2, Receive = true } },
        });
        var learnt = new List<string>();
        GuideSystem.Event_OnSectionCompleted += learnt.Add;
        GuideSystem.Stage = new Blackboard();
        GuideSystem.LoadServerData("");
        // Ends the other lessons first, so that Welfare is the one Check can start.
        GuideSystem.SkipAllGuide();
        GuideSystem.UnlockGuide(GuideSection.Welfare, true);
        GuideSystem.Check();

        GuideSystem.NextStep();

        Assert.True(GuideSystem.IsGuideEnd(GuideSection.Welfare));
        // The list would hold Welfare twice if the end were reported by both the check and the
        // step.
        Assert.Equal([GuideSection.Welfare], learnt);
    }

    /// <summary>
    /// Agrees to teach any section and draws nothing, so the lesson runs without a user interface.
    /// </summary>
    private sealed class Blackboard : IGuideStage
    {
        public bool IsOpen => false;

        public bool Teaches(GuideServerDataItem section) => true;

        public void Begin(GuideServerDataItem section) { }

        public void ShowStep(int step) { }

        public void Hide() { }
    }
}
