namespace GameFramework;

/// <summary>Fights the hero alone in an arena. The last one of a run leaves nothing: its end is the prize.</summary>
public sealed class MowEnemyBoss : MowEnemyFigure
{
    /// <summary>Raised before it leaves anything. Who listens is forgotten with the life.</summary>
    public event Action? Event_BossDead;

    public override void OnInit(MowWaveTableData row, MowEnemyType type)
    {
        base.OnInit(row, type);
        MowInGameModel.InitBossHP(enemyProp.MaxHP, monsterId);
        MowInGameModel.ChangeBossHP(0);
    }

    protected override void OnDamageTaken(int damage)
    {
        base.OnDamageTaken(damage);
        MowInGameModel.ChangeBossHP(-damage);
    }

    protected override void OnDead()
    {
        var place = Transform.Position;
        MowPuffs.Show(place);
        var heard = Event_BossDead;
        Event_BossDead = null;
        heard.Raise();
        if (MowInGameModel.BossCount > 0)
        {
            Drop(nameof(MowWheelSkill), place + new Vector3(-0.4f, 0, 0));
            Drop(nameof(MowHealth), place + new Vector3(0.4f, 0, 0));
            Drop(nameof(MowCoin), place + new Vector3(0, -0.3f, 0))?.GetComponent<MowCoin>()?.OnInit(MowCoinDropType.Boss);
            Drop(nameof(MowMagnet), place + new Vector3(0, 0.3f, 0));
        }
        Recycle();
        MowManager.Data.KillAllMonsterCount.Value++;
        MowManager.Data.KillBossCount.Value++;
        CalmDown();
    }

    protected override void OnDisabled() => Event_BossDead = null;
}
