/*
 * Keeps the unitID of each monster reported dead, in order and with repeats.
 */
using GameFramework;
using Zelk.Desktop.Looking;

namespace Zelk.Battle.Tests;

/// <summary>Notes who fell.</summary>
public sealed class SampleRules : EndlessBattle
{
    public List<int> Dead { get; } = [];

    public override void OnMonsterDead(EntityMonsterBase monster) => Dead.Add(monster.unitID);
}
