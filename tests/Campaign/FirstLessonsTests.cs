/*
 * Plays a new game up to the guide section Rune while the server cuts its connections once at each
 * guide step, and checks that no lesson is skipped.
 */
using GameFramework;

namespace Zelk.Game.Tests.Campaign;

public sealed class FirstLessonsTests : CampaignTest
{
    [Fact]
    public void A_new_player_learns_to_fight_and_hears_the_story_although_the_line_breaks_at_every_step()
    {
        var cut = new HashSet<int>();
        PlayUntil("the lesson after the story", () =>
        {
            // Add comes last, so a step counts as cut only if the connection was open.
            if (GuideSystem.CurrentStep > 0 && NetworkSystem.IsOpen && cut.Add(GuideSystem.CurrentStep)) Server.CutConnections();
            return GuideSystem.CurrentGuideData?.name == GuideSection.Rune;
        });
        Assert.Superset(new HashSet<int> { 1000, 1001, 1002, 2000 }, cut);
        Assert.DoesNotContain(Log, static line => line.Contains("引导跳过"));
    }
}
