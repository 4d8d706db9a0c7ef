namespace GameFramework;

/// <summary>What a mode makes of what happens in a battle. Each battle has its own.</summary>
public abstract class BattleHandler
{
    private readonly List<string> usedMaps = [];

    /// <summary>The player leaves the battle.</summary>
    public abstract void OnConfirmBackToHome();

    public abstract void OnEnterRoom(Room room);

    public abstract void OnExitRoom(Room room);

    /// <param name="room">The room just left.</param>
    /// <param name="completeStage">That was the last one.</param>
    public abstract void OnRoomGenerateEnterDoor(Room room, bool completeStage);

    /// <summary>Asked whenever something may have cleared the room.</summary>
    public abstract bool CheckCanOpenDoor();

    public abstract Room GetStartRoom(int stageId);

    public abstract void OnCreateEntityHero(EntityHero hero);

    /// <summary>The hero lies on the ground.</summary>
    public abstract void OnHeroDeadFinish(EntityHero hero);

    public abstract void OnGiveUpReborn();

    public abstract void OnReborn(EntityHero hero);

    public abstract void OnMonsterDead(EntityMonsterBase monster);

    public abstract void RecordKillMonster(EntityMonsterBase monster);

    /// <summary>Tells the server once more what it could not keep.</summary>
    public virtual void ReportAgain() { }

    /// <returns>A room that this battle hasn't seen, while there is one.</returns>
    public virtual string RandomRoomAssetName(string[] assetNames)
    {
        var candidates = Array.FindAll(assetNames, name => !usedMaps.Contains(name));
        if (candidates.Length == 0) candidates = [assetNames[0]];
        var name = candidates[GameLogic.Random(0, candidates.Length)];
        usedMaps.Add(name);
        return name;
    }
}
