using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The boxes that videos open, one after the other: how many of each kind were taken today.</summary>
public static class AdBoxModel
{
    static AdBoxModel() => Statics.Register(typeof(AdBoxModel), AdvBoxDict.Clear, isOfAccount: true);

    public static event Action? Event_AdBoxUpdate;

    public static Dictionary<AdvBoxType, AdvBoxProtocol> AdvBoxDict { get; } = [];

    public static void InitAdBoxData(AdvBoxNotify data)
    {
        foreach (var box in data.AdvBox)
            AdvBoxDict[box.BoxType] = box;
        Event_AdBoxUpdate.Raise();
    }

    public static void UpdateAdBoxData(AdvBoxUpdateNotify data)
    {
        if (data.AdvBox is not { } box) return;
        AdvBoxDict[box.BoxType] = box;
        Event_AdBoxUpdate.Raise();
    }

    public static AdvBoxProtocol? GetAdBoxDataFromBoxType(AdvBoxType type) => AdvBoxDict.GetValueOrDefault(type);

    /// <returns>How many boxes of a kind there are a day.</returns>
    public static int GetAllAdvBoxTableDataCountFromType(AdvBoxType type) => Rows(type).Count();

    /// <returns>How many of them are doubled before the first plain one.</returns>
    public static int GetDoubleCountFromType(AdvBoxType type) => Rows(type).TakeWhile(static row => row.Multiple != 1).Count();

    /// <param name="num">The box's place, from 1.</param>
    public static AdvBoxTableData? GetAdvBoxTableDataFromTypeAndNum(AdvBoxType type, int num) => Rows(type).FirstOrDefault(row => row.Num == num);

    private static IEnumerable<AdvBoxTableData> Rows(AdvBoxType type) => TableDataSystem.GetAllAdvBoxTableData().Where(row => row.Type == (int)type);
}
