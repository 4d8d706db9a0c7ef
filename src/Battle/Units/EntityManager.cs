using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>All units of the room, and the kills that the room's report will tell.</summary>
public static partial class EntityManager
{
    private const int OrdinaryMonster = 1;
    private const int BossMonster = 2;

    private static readonly List<EntityBase> heroList = [];
    private static readonly List<EntityBase> monsterList = [];
    private static readonly Dictionary<int, List<EntityBase>> monsterDict = [];
    private static readonly List<EntityTowerBase> towerList = [];
    private static readonly List<EntityBabyBase> petList = [];
    private static readonly List<EntityPartBodyBase> partBodyList = [];

    static EntityManager() => Statics.Register(typeof(EntityManager), static () =>
    {
        heroList.Clear();
        monsterList.Clear();
        monsterDict.Clear();
        towerList.Clear();
        petList.Clear();
        partBodyList.Clear();
        ResetKills();
    });

    public static event Action<EntityBase>? Event_OnRemoveMonster;

    public static event Action<EntityBase>? Event_OnAddMonster;

    public static List<EntityBase> MonsterList => monsterList;

    /// <summary>Monsters that fell since the room was entered.</summary>
    public static int killNumber { get; private set; }

    /// <summary>The same by unit.</summary>
    public static Dictionary<int, KillMonsterProtocal> killMonsterDic { get; } = [];

    public static void ResetKills()
    {
        killNumber = 0;
        killMonsterDic.Clear();
    }

    public static void AddHero(EntityBase hero) => heroList.Add(hero);

    public static void RemoveHero(EntityBase hero) => heroList.Remove(hero);

    public static void AddMonster(EntityBase entity)
    {
        monsterList.Add(entity);
        if (!monsterDict.TryGetValue(entity.unitID, out var kind)) monsterDict[entity.unitID] = kind = [];
        kind.Add(entity);
        Event_OnAddMonster.Raise(entity);
    }

    /// <summary>Counts a monster as soon as it falls: the hero may be through the door before it is taken away.</summary>
    public static void CountKill(EntityBase entity)
    {
        killNumber++;
        var id = entity.unitTableData.ID;
        if (!killMonsterDic.TryGetValue(id, out var record))
            killMonsterDic[id] = record = new KillMonsterProtocal { MonsterId = id, MonsterType = entity.IsBoss ? BossMonster : OrdinaryMonster };
        record.MonsterCount++;
    }

    public static void RemoveMonster(EntityBase entity)
    {
        if (monsterDict.TryGetValue(entity.unitID, out var kind) && kind.Remove(entity)) monsterList.Remove(entity);
        Event_OnRemoveMonster.Raise(entity);
    }

    public static void AddTower(EntityTowerBase tower) => towerList.Add(tower);

    public static void RemoveTower(EntityTowerBase tower) => towerList.Remove(tower);

    public static void AddPet(EntityBabyBase pet) => petList.Add(pet);

    public static void RemoveBaby(EntityBabyBase baby)
    {
        if (petList.Remove(baby)) baby.DeInit();
    }

    public static void AddPartBody(EntityPartBodyBase partbody) => partBodyList.Add(partbody);

    /// <param name="partbody">One that has gone already is ignored.</param>
    /// <param name="gotonextroom">Whether the next room is the reason; changes nothing.</param>
    public static void RemovePartBody(EntityPartBodyBase partbody, bool gotonextroom)
    {
        if (partBodyList.Remove(partbody)) partbody.DeInit();
    }

    /// <summary>Tells the crowd where everybody is: since it last heard, walls may have pushed some back.</summary>
    public static void TellCrowd()
    {
        foreach (var hero in heroList)
            hero.RVOSetPosition();
        foreach (var monster in monsterList)
            monster.RVOSetPosition();
    }

    /// <summary>Empties the room. Companions go on with the hero.</summary>
    public static void LeaveRoom()
    {
        DeInit(monsterList);
        monsterDict.Clear();
        DeInit(towerList);
        DeInit(partBodyList);
    }

    /// <summary>At the end of a battle its companions go, too.</summary>
    public static void DeInit()
    {
        LeaveRoom();
        DeInit(petList);
    }

    // They take themselves off the lists on the way.
    private static void DeInit<T>(List<T> units) where T : EntityBase
    {
        foreach (var unit in units.ToArray())
            if (unit.IsAlive())
                unit.DeInit();
        units.Clear();
    }
}
