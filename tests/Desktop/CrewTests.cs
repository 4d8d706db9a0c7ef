/*
 * Checks that a crew whose jobs all throw still begins every job and hands the failure to whoever
 * waits, in a second round as well as in the first.
 */
using System.Collections.Concurrent;
using Zelk.Desktop.Painting;

namespace Zelk.Desktop.Tests;

public class CrewTests
{
    [Fact]
    public void Work_that_always_fails_holds_up_nobody_who_waits_for_a_part_of_it()
    {
        var stage = new FailingStage();
        var crew = new Crew(2, stage);
        for (var round = 1; round <= 2; round++)
        {
            crew.Start();
            Assert.Throws<InvalidOperationException>(crew.Wait);
            // The bag is never emptied: 5 jobs after round one, 10 after two.
            Assert.Equal(stage.Jobs * round, stage.Begun.Count);
        }
    }

    private sealed class FailingStage : IStage
    {
        public ConcurrentBag<int> Begun { get; } = [];

        public int Jobs => 5;

        public void Do(int worker, int job)
        {
            Begun.Add(job);
            throw new InvalidOperationException();
        }
    }
}
