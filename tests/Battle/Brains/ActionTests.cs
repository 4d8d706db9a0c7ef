/*
 * Queues a step that throws and a delayed one behind it, then expects one entry from each: the
 * fault neither repeats its step nor blocks the queue.
 */
namespace Zelk.Battle.Tests.Brains;

public sealed class ActionTests : BattleTest
{
    [Fact]
    public void A_step_that_fails_is_done_once_and_the_next_one_follows()
    {
        var done = new List<string>();
        Hero.mAction.AddActionDelegate(() =>
        {
            done.Add("failed");
            throw new InvalidOperationException("as wanted");
        });
        Hero.mAction.AddActionWaitDelegate(0.1f, () => done.Add("went on"));
        Run(1);
        Assert.Equal(["failed", "went on"], done);
    }
}
