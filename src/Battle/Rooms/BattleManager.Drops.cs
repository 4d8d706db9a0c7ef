/*
 * Turns a killed monster's table row into a list of drops and hands the list to DropItemMgr in one
 * call. GenerateDropItem rolls for everything, GenerateDropExp takes only the experience. Gold and
 * chests are drawn through DoDropRandom, cut to what LeftCount still allows, and booked on the
 * current sub-stage; gold in room 0 skips both the cut and the booking.
 */
namespace GameFramework;

/// <summary>What a killed monster leaves.</summary>
public static partial class BattleManager
{
    private const int Gold = 1;

    public static void GenerateDropItem(Vector3 startPosition, MonsterTableData monster)
    {
        var drops = new List<DropItemGameData>();
        DropExp(drops, monster);
        // HPDrop acts as a percentage: at 25, a roll below 25 on the scale of 0 to 100 adds one
        // health item.
        if (GameLogic.Random(0f, 100f) < monster.HPDrop) drops.Add(new DropItemCountData(DropItemType.HP, 1));
        RandomGold(drops, monster.GoldDrop);
        // Each entry is drawn on its own, so one kill can leave several chests.
        foreach (var drop in monster.DropList)
            RandomEquipChest(drops, drop);
        Drop(startPosition, drops, monster);
    }

    public static void GenerateDropExp(Vector3 startPosition, MonsterTableData monster)
    {
        var drops = new List<DropItemGameData>();
        DropExp(drops, monster);
        Drop(startPosition, drops, monster);
    }

    /// <summary>Parts gold into pieces; the last takes what doesn't come out even.</summary>
    internal static void GenerateGold(List<DropItemGameData> drops, int amount)
    {
        // For 53 there are 5 pieces: 53 / 5 is 10 with 3 over, so four pieces hold 10 and the last
        // 13. The sum stays the amount.
        var pieces = amount switch
        {
            <= 50 => 3,
            <= 100 => 5,
            _ => 9,
        };
        for (var i = 1; i <= pieces; i++)
            drops.Add(new DropItemCountData(DropItemType.Gold, i < pieces ? amount / pieces : amount / pieces + amount % pieces));
    }

    private static void Drop(Vector3 startPosition, List<DropItemGameData> drops, MonsterTableData monster)
    {
        if (drops.Count > 0) DropItemMgr.StartDrop(startPosition, drops, monster.DropRadius);
    }

    private static void DropExp(List<DropItemGameData> drops, MonsterTableData monster)
    {
        if (monster.ExpDrop >= 1) drops.Add(new DropItemCountData(DropItemType.Exp, ChapterMapAttributeData.Current.ScaleExp(monster.ExpDrop)));
    }

    // The first room is free of the sub-stage's limits.
    private static void RandomGold(List<DropItemGameData> drops, int dropID)
    {
        if (DoDropRandom(dropID) is not { } drawn) return;
        // The bonus is a fraction on top of 1: at 0.5, with 15 drawn and a stage factor of 1, 22.5
        // is cut to 22.
        var amount = (int)((ChapterMapAttributeData.Current.GoldDropPercent.Value + 1) * drawn.count * GameConfig.GetStageDropGoldAddonCoeff());
        if (RoomGenerate.ChapterIndex != 0)
        {
            amount = Math.Min(amount, LeftCount(Gold));
            if (amount < 1) return;
            MainStageModel.CurrentSubStageGameData?.AddDropItemInfo(drawn.id, amount);
        }
        GenerateGold(drops, amount);
    }

    private static void RandomEquipChest(List<DropItemGameData> drops, int dropID)
    {
        if (DoDropRandom(dropID) is not { } drawn) return;
        var count = Math.Min(drawn.count, LeftCount(drawn.id));
        if (count <= 0) return;
        drops.Add(new DropItemPropsData(DropItemType.EquipChest, drawn.id, count));
        MainStageModel.CurrentSubStageGameData?.AddDropItemInfo(drawn.id, count);
    }

    /// <summary>
    /// Without a current sub-stage nothing is left, so no chest drops, and gold drops only in room
    /// 0.
    /// </summary>
    private static int LeftCount(int item) => MainStageModel.CurrentSubStageGameData?.LeftDropItemCount(item) ?? 0;

    private static IDCount? DoDropRandom(int dropID)
    {
        if (dropID <= 0) return null;
        var picker = TableDataSystem.GetDropWeightRandom(dropID);
        // Null means no drop: the table has no weight to draw from, or the picker's own chance
        // failed.
        return picker.WeightSum > 0 && picker.DoProbCheck() ? picker.GetResult().data : null;
    }
}
