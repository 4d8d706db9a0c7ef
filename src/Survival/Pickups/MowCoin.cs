/*
 * Adds a random number of talent points to the run's count when picked up. Whoever drops the coins
 * calls OnInit first, which takes the range from the selected chapter's row by the kind of
 * dropper.
 */
namespace GameFramework;

/// <summary>Who left the coins, which decides how many there are.</summary>
public enum MowCoinDropType
{
    Box = 1,
    Elite = 2,
    Boss = 3,
}

/// <summary>Talent points of the chapter.</summary>
public sealed class MowCoin : BaseItem
{
    private int min = 20;
    private int max = 40;

    public void OnInit(MowCoinDropType type)
    {
        // Without a row the range stays as it was: 20 to 40, or what an earlier use of this pooled
        // object set.
        if (TableDataSystem.GetSingleMowChapterTableData(MowManager.Data.MowChapterIdSelect.Value) is not { } chapter) return;
        var range = type switch
        {
            MowCoinDropType.Boss => chapter.BossItemRange,
            MowCoinDropType.Elite => chapter.EliteItemRange,
            _ => chapter.BoxItemRange,
        };
        (min, max) = ((int)range.min, (int)range.max);
    }

    protected override void OnItemEvent()
    {
        MowManager.Data.MowCoinCount.Value += Chance.Range(min, max);
        Recycle();
    }
}
