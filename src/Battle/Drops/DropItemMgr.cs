namespace GameFramework;


/// <summary>Throws drops onto free cells, and has them fly to the hero.</summary>
public static class DropItemMgr
{
    public static bool absorbEnabled { get; set; }

    public static void Init() { }

    public static void DeInit() { }

    /// <param name="radius">In cells.</param>
    public static void StartDrop(Vector3 startPosition, List<DropItemGameData> drops, int radius) { }

    public static bool IsAllDropItemAbsorbed() => true;

    public static void RecycleDropItem(DropItem item) { }
}
