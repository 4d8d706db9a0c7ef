/*
 * Keeps the entries of both handbooks, passes server records on to them and sets a red dot for
 * each book. InitAdv and InitMow build a list from the tables when it is empty and then apply the
 * records; the update notifications apply one record and raise an event. Both ways end by
 * refreshing the dot from the entries' status, so that must come last. UpdateAdvBook and
 * UpdateMowBook must follow the building of the lists, for they drop records without an entry.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The two handbooks: what was defeated in the stages, in rounds with a star each, and the deeds of the endless night, which go on for ever.</summary>
public static partial class MonsterBookModel
{
    private static readonly List<ItemData> advDataList = new(50);
    private static readonly List<ItemData> mowDataList = new(10);

    /// <summary>
    /// Emptying the lists makes the next InitAdv and InitMow build new entries, so no old progress
    /// is carried over.
    /// </summary>
    static MonsterBookModel() => Statics.Register(typeof(MonsterBookModel), static () =>
    {
        advDataList.Clear();
        mowDataList.Clear();
    }, static () => ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent, isOfAccount: true);

    /// <summary>The server has said something new of an entry.</summary>
    public static event Action<AdvItemData>? UpdateAdvItemEvent;

    public static event Action<MowItemData>? UpdateMowItemEvent;

    /// <summary>What can be taken stands first.</summary>
    public static List<ReceiveAwardStatus> StatusOrderList { get; } =
        [ReceiveAwardStatus.CanReceive, ReceiveAwardStatus.Unlock, ReceiveAwardStatus.Init, ReceiveAwardStatus.Received];

    public static IReadOnlyList<ItemData> AdvDataList => advDataList;

    public static IReadOnlyList<ItemData> MowDataList => mowDataList;

    public static void InitAdv(AdvHandbookNotify initNotify)
    {
        // A filled list is kept, so a repeated notification updates the same objects. Rows of one
        // group make one entry: stars 1, 2 and 3 give a MaxRound of 3 and three ids in table
        // order.
        if (advDataList.Count == 0)
            advDataList.AddRange(TableDataSystem.GetAllAdvHandbookTableData().GroupBy(static row => row.Group)
                .Select(static rows => new AdvItemData(rows.Key, rows.Max(static row => row.Star), [.. rows.Select(static row => row.ID)])));
        foreach (var handbook in initNotify.AdvHandbooks)
            UpdateAdvBook(handbook, fromServer: false);
        RefreshAdvRedDot();
    }

    public static void UpdateAdvBookNotify(AdvHandbookUpdateNotify updateNotify)
    {
        if (updateNotify.AdvHandbook == null) return;
        UpdateAdvBook(updateNotify.AdvHandbook, fromServer: true);
        RefreshAdvRedDot();
    }

    /// <summary>
    /// Leaves the red dot alone; a caller has to refresh it afterwards, as InitAdv does once after
    /// its loop.
    /// </summary>
    public static void UpdateAdvBook(AdvHandbookGroupProtocal handbook, bool fromServer)
    {
        if (advDataList.Find(entry => entry.Id == handbook.Group) is not AdvItemData item) return;
        item.Take(handbook);
        if (fromServer) UpdateAdvItemEvent.Raise(item);
    }

    public static void RefreshAdvRedDot() => RedDotManager.SetValid(RedDotDefine.AdvMonsterBook, IsOpen && advDataList.Exists(CanReceive), false);

    public static void InitMow(MowHandbookNotify notify)
    {
        // Each row is an entry of its own here, since one row serves all rounds.
        if (mowDataList.Count == 0) mowDataList.AddRange(TableDataSystem.GetAllMowHandbookTableData().Select(static row => new MowItemData(row.ID)));
        foreach (var handbook in notify.MowHandbooks)
            UpdateMowBook(handbook, fromServer: false);
        RefreshMowRedDot();
    }

    public static void UpdateMowBookNotify(MowHandbookUpdateNotify notify)
    {
        if (notify.MowHandbook == null) return;
        UpdateMowBook(notify.MowHandbook, fromServer: true);
        RefreshMowRedDot();
    }

    public static void UpdateMowBook(MowHandbookProtocal handbook, bool fromServer)
    {
        if (mowDataList.Find(entry => entry.Id == handbook.Id) is not MowItemData item) return;
        item.Take(handbook);
        if (fromServer) UpdateMowItemEvent.Raise(item);
    }

    public static void RefreshMowRedDot() => RedDotManager.SetValid(RedDotDefine.MowMonsterBook, IsOpen && mowDataList.Exists(CanReceive), false);

    // A locked book promises nothing.
    private static bool IsOpen => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.MonsterBook);

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        // The opening changes no entry, but the dots were held back by IsOpen until now and have
        // to be worked out again.
        if (module != ModuleName.MonsterBook) return;
        RefreshAdvRedDot();
        RefreshMowRedDot();
    }

    private static bool CanReceive(ItemData item) => item.Status == ReceiveAwardStatus.CanReceive;
}
