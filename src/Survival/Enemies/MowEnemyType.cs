namespace GameFramework;

public enum MowEnemyType
{
    Soldier = 1,
    Elite = 2,
    Boss = 3,
}

/// <summary>What happens when the time of a wave group has come.</summary>
public enum MowWaveGroupEvent
{
    Start = 0,
    Soldier = 1,
    Elite = 2,
    Boss = 3,
    WaveComing = 4,
    BossComing = 5,
    End = 99,
}
