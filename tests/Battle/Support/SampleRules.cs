using GameFramework;

namespace Zelk.Battle.Tests;

/// <summary>A battle without an end, which notes who fell.</summary>
public sealed class SampleRules : BattleHandler
{
    public List<int> Dead { get; } = [];

    public int HeroDeaths { get; private set; }

    public override void OnConfirmBackToHome() { }

    public override void OnEnterRoom(Room room) { }

    public override void OnExitRoom(Room room) { }

    public override void OnRoomGenerateEnterDoor(Room room, bool completeStage) { }

    public override bool CheckCanOpenDoor() => false;

    public override Room GetStartRoom(int stageId) => new(stageId);

    public override void OnCreateEntityHero(EntityHero hero) { }

    public override void OnHeroDeadFinish(EntityHero hero)
    {
        HeroDeaths++;
        hero.Reborn();
    }

    public override void OnGiveUpReborn() { }

    public override void OnReborn(EntityHero hero) { }

    public override void OnMonsterDead(EntityMonsterBase monster) => Dead.Add(monster.unitID);

    public override void RecordKillMonster(EntityMonsterBase monster) { }
}
