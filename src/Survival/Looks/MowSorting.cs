namespace GameFramework;

/// <summary>Each kind of soldier is drawn as a layer of its own: so kinds don't flicker through each other, and a kind is one drawing.</summary>
public static class MowSorting
{
    public const int UnitOrderInit = 1000;

    /// <summary>Of what lies on the ground to be picked up.</summary>
    public const int ItemOrder = 500;

    private static readonly Dictionary<string, int> UnitOrderDict = [];

    static MowSorting() => Statics.Register(typeof(MowSorting), static () =>
    {
        UnitOrderDict.Clear();
        Reset();
    });

    public static int UnitOrder { get; private set; } = UnitOrderInit;

    public static int GetUnitOrder(string monsterName) =>
        UnitOrderDict.TryGetValue(monsterName, out var order) ? order : UnitOrderDict[monsterName] = ++UnitOrder;

    public static void Reset() => UnitOrder = UnitOrderInit;
}
