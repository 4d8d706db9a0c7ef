namespace GameFramework;


/// <summary>All units of the room, and who is near whom.</summary>
public static class EntityManager
{
    private static readonly List<EntityBase> heroList = [];
    private static readonly List<EntityBase> monsterList = [];

    static EntityManager() => Statics.Register(typeof(EntityManager), static () =>
    {
        heroList.Clear();
        monsterList.Clear();
    });

    public static event Action<EntityBase>? Event_OnRemoveMonster;

    public static event Action<EntityBase>? Event_OnAddMonster;

    public static List<EntityBase> MonsterList => monsterList;

    public static void AddHero(EntityBase hero) => heroList.Add(hero);

    public static void RemoveHero(EntityBase hero) => heroList.Remove(hero);

    public static void AddMonster(EntityBase entity)
    {
        monsterList.Add(entity);
        Event_OnAddMonster.Raise(entity);
    }

    public static void RemoveMonster(EntityBase entity)
    {
        monsterList.Remove(entity);
        Event_OnRemoveMonster.Raise(entity);
    }

    public static void AddTower(EntityTowerBase tower) { }

    public static void RemoveTower(EntityTowerBase tower) { }

    public static void AddPet(EntityBabyBase pet) { }

    public static void RemoveBaby(EntityBabyBase baby) { }

    public static void AddPartBody(EntityPartBodyBase partbody) { }

    public static void RemovePartBody(EntityPartBodyBase partbody, bool gotonextroom) { }

    public static void DeInit() { }

    public static int GetAliveEntityCount() => 0;

    public static List<EntityBase> GetTargetList(EntityBase self, bool isSameTeam) => monsterList;

    public static EntityBase? FindCanAttackRandom(EntityBase self) => null;

    public static EntityBase? FindEjectTarget(EntityBase entity, HashSet<EntityBase> ejectedList) => null;

    public static List<EntityBase> GetRoundEntities(EntityBase entity, float range, bool haveself) => [];

    public static List<EntityBase> GetRoundSelfEntities(EntityBase self, float range, bool sameteam) => [];

    public static EntityBase? GetNearEntity(EntityBase self, float range, bool sameteam) => null;

    public static EntityBase? GetClosestEnemy(EntityBase attacker) => null;

    public static EntityBase? FindTargetInCamera() => null;
}
