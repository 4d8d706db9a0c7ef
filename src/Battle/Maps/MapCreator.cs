namespace GameFramework;


/// <summary>Builds rooms from their maps, and makes the units in them.</summary>
public static partial class MapCreator
{
    public static EntityBase? CreateUnitEntity(int id, Vector3 pos, bool isDivide, bool isSummoned) => null;

    public static EntityBase? CreateDivideUnitEntity(EntityBase sourceEntity, int id, Vector3 pos) => null;

    public static EntityHero? CreatePlayerEntity() => null;

    public static void RecycleUnitEntity(EntityBase entity) { }
}
