/*
 * Ends an elite's life in one step: a puff, Recycle, both kill counters, and three drops spread
 * around the place of death.
 */
namespace GameFramework;

/// <summary>A strong enemy that leaves a wheel, a meal and coins.</summary>
public sealed class MowEnemyElite : MowEnemyFigure
{
    protected override void OnDead()
    {
        // Kept before Recycle, because the drops still need the place afterwards.
        var place = Transform.Position;
        MowPuffs.Show(place);
        Recycle();
        MowManager.Data.KillAllMonsterCount.Value++;
        MowManager.Data.KillMonsterCount.Value++;
        CalmDown();
        Drop(nameof(MowWheelSkill), place + new Vector3(-0.4f, 0, 0));
        Drop(nameof(MowHealth), place + new Vector3(0.4f, 0, 0));
        Drop(nameof(MowCoin), place + new Vector3(0, -0.3f, 0))?.GetComponent<MowCoin>()?.OnInit(MowCoinDropType.Elite);
    }
}
