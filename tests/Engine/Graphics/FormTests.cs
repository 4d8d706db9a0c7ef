/*
 * Checks that waiting for a shared mesh does not block the thread pool's threads, which the making
 * of that mesh needs itself.
 */
using Zelk.Graphics.Models;

namespace Zelk.Tests.Graphics;

public class FormTests
{
    [Fact]
    public void A_shape_that_hundreds_share_is_made_at_once_though_that_takes_several_threads()
    {
        using var isAskedByAll = new ManualResetEventSlim();
        var form = new Form(_ =>
        {
            // Holds the making back until all 500 have asked, so Prepare has to return before the
            // mesh is there.
            isAskedByAll.Wait();
            // This needs a second pool thread; if the 500 callers held or filled the pool, it
            // would not get its turn in time.
            Task.Factory.StartNew(static () => { }, CancellationToken.None, TaskCreationOptions.PreferFairness, TaskScheduler.Default).Wait();
            return Mesh.Empty;
        });
        var all = new Task[500];
        // The game's main thread is none of the pool's, whose own work goes first.
        var main = new Thread(() =>
        {
            for (var i = 0; i < all.Length; i++)
                all[i] = form.Prepare(Detail.Fine);
            isAskedByAll.Set();
        });
        main.Start();
        main.Join();
        Assert.True(Task.WaitAll(all, TimeSpan.FromSeconds(30)));
    }
}
