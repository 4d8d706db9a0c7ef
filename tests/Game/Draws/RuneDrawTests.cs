/*
 * Checks that the prizes named after ten runes are those that reached the bag, also when prizes
 * run out during the draw. The limits in the rune table are lowered to 1 for this, and as the
 * table is shared with other tests, the constructor remembers them and Dispose puts them back.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Draws;

public sealed class RuneDrawTests : PlayTest
{
    private const int Series = 3;

    private readonly Dictionary<Rune_Box, int> prizes;

    public RuneDrawTests() => prizes = TableDataSystem.GetAllRune_Box().ToDictionary(static row => row, static row => row.Limit);

    public override void Dispose()
    {
        foreach (var (row, limit) in prizes) row.Limit = limit;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void Ten_runes_name_what_came_also_when_a_prize_is_won_out_among_them()
    {
        // Lowered before signing in, so that the whole game is played with these limits.
        foreach (var row in prizes.Keys) row.Limit = 1;
        PlayAsGuest();
        Earn("item gain 4 8000");
        Earn("item gain 2 10000");
        // Several rows may give the same thing, so each id is counted once; diamonds are left out.
        int[] things = [.. prizes.Keys.Select(static row => row.RewardItem.id).Where(static id => id != (int)Currency.Diamond).Distinct()];
        for (var i = 0; i < Series; i++)
        {
            var before = things.ToDictionary(static id => id, BagModel.GetPropsCountByID);
            UISystem.Show<RunesBoxUI>();
            UISystem.Get<RunesBoxUI>()!.SceneObject.FindInTree("jumpAniToggle")!.GetComponent<ToggleButton>()!.IsOn = true;
            Press<RunesBoxUI>("roundManyButton");
            Until("the prizes", static () => UISystem.IsOpen<GetItemTipsUI>());
            var shown = new List<GetPropsTipsItem>();
            UISystem.Get<GetItemTipsUI>()!.SceneObject.GetComponentsInTree(shown);
            var named = shown.ToLookup(static prize => prize.Data!.id, static prize => prize.Data!.count);
            // A thing that wasn't named has an empty group with the sum 0, so it must not have
            // grown either.
            Assert.All(things, id => Assert.Equal(BagModel.GetPropsCountByID(id) - before[id], named[id].Sum()));
            UISystem.Hide<GetItemTipsUI>();
            UISystem.Hide<RunesBoxUI>();
        }
    }
}
