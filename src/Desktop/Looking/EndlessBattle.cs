/*
 * Leaves nearly every battle event without effect: just the start room, the door check and the
 * hero's death are given behaviour, and that death leads straight to a rebirth.
 */
using GameFramework;

namespace Zelk.Desktop.Looking;

/// <summary>A battle that nobody wins, and in which the hero never falls for good.</summary>
public class EndlessBattle : BattleHandler
{
    public override void OnConfirmBackToHome() { }

    public override void OnEnterRoom(Room room) { }

    public override void OnExitRoom(Room room) { }

    public override void OnRoomGenerateEnterDoor(Room room, bool completeStage) { }

    /// <summary>
    /// The null check comes first: without mode data the door stays shut and the room isn't asked.
    /// </summary>
    public override bool CheckCanOpenDoor() =>
        BattleManager.BattleModeData != null && BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(true) && !MapCreator.HasMapEventEntity;

    public override Room GetStartRoom(int stageId) => new(stageId);

    public override void OnCreateEntityHero(EntityHero hero) { }

    public override void OnHeroDeadFinish(EntityHero hero) => hero.Reborn();

    public override void OnGiveUpReborn() { }

    public override void OnReborn(EntityHero hero) { }

    public override void OnMonsterDead(EntityMonsterBase monster) { }

    public override void RecordKillMonster(EntityMonsterBase monster) { }
}
