/*
 * Takes a boss from its call to its death. CallBoss notes the hero's place, puts domain and sign
 * there, pauses the timetable and clears the field; AdvanceBoss counts the arrival down and then
 * brings the boss to that place. Its death comes back through Event_BossDead to
 * OnMowEnemyBossDead, which removes the domain and lets the waves go on if more bosses are to
 * come.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>A boss clears the field, gets an arena, and holds the timetable until it has fallen.</summary>
public sealed partial class MowEnemySpawner
{
    private const float ArrivalSeconds = 2;

    private SceneObject? mowBossDomain;
    private SceneObject? sign;
    private MowEnemyBoss? boss;
    private MowWaveTableData? awaited;
    private Vector3 bossPlace;
    private float arrival;

    private void CallBoss(MowWaveTableData wave)
    {
        // Must come first: domain, sign and later the boss are put here, even if the hero has
        // walked on by then.
        bossPlace = MowPlayer.Default?.Transform.Position ?? default;
        mowBossDomain = PlaceForBoss(chapterType switch { 1 => "MowBossDomain_Rect", 2 => "MowBossDomain_TopDown", _ => null });
        sign = PlaceForBoss("MowBossSign");
        isPaused = true;
        ToolsUtil.CreateMowBombEffect(bossPlace);
        ToolsUtil.OnKillAllMonster();
        MowInGameModel.IsHaveBoss = true;
        (awaited, arrival) = (wave, ArrivalSeconds);
    }

    private void AdvanceBoss(float seconds)
    {
        if (awaited is not { } wave || (arrival -= seconds) > 0) return;
        awaited = null;
        sign?.Destroy();
        var made = MowManager.Data.GetInstanceFromMonsterId(wave.MonsterId);
        boss = made?.GetComponent<MowEnemyBoss>();
        if (boss == null)
        {
            Debug.LogError($"The boss {wave.MonsterId} can't come");
            // Treated like a boss that fell, so that the domain goes and a later boss can still
            // come.
            OnMowEnemyBossDead();
            return;
        }
        boss.Transform.Position = bossPlace;
        boss.OnInit(wave, MowEnemyType.Boss);
        boss.Event_BossDead += OnMowEnemyBossDead;
        LogArrival("生成BOSS", wave);
    }

    private SceneObject? PlaceForBoss(string? what)
    {
        if (what == null || AssetSystem.Load<SceneObject>(what) is not { } template) return null;
        var placed = template.Clone(GameNode.MowBossDomain);
        placed.Transform.Position = bossPlace;
        return placed;
    }

    private void OnMowEnemyBossDead()
    {
        boss = null;
        MowInGameModel.SetBossID(0);
        // With two bosses counted, the first death leaves 1 and the waves go on; the second leaves
        // 0 and isPaused stays set.
        MowInGameModel.BossCount--;
        mowBossDomain?.Destroy();
        mowBossDomain = null;
        // After the last boss nobody comes any more.
        if (MowInGameModel.BossCount >= 1) isPaused = false;
        MowInGameModel.IsHaveBoss = false;
    }

    private void ForgetBoss()
    {
        // A boss that is still alive when the spawner goes must not call back into it.
        if (boss != null) boss.Event_BossDead -= OnMowEnemyBossDead;
    }
}
