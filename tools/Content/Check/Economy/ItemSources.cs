/*
 * Builds, in the constructor, a set of item ids for each module, which `Gives` and `IsGiven` then
 * query. Columns that hold items go through `ColumnIds`, columns that hold drop ids are first
 * resolved to the items of those drops, and a few currencies are named directly. All of them end
 * in the one `Add` that also opens boxes. Combined items come last, because they depend on what
 * the other sources give.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Which feature gives which items. Who adds a table with rewards names it here.</summary>
public sealed class ItemSources
{
    private const int PrizeBox = 1047;

    private readonly GameContent content;
    private readonly Dictionary<ModuleName, HashSet<int>> given = [];

    public ItemSources(GameContent content)
    {
        this.content = content;

        Add<MainStageTableData>(ModuleName.MainStageNormal, row => row.AdTurn);
        Add<Stage_Award>(ModuleName.MainStageNormal, row => row.Award);
        // For all other rows the result is null, in which `ColumnIds` finds no ids.
        Add<Drop_NewDrop>(ModuleName.MainStageNormal, row => row.ID == PrizeBox ? row.Item : null);
        // These columns hold ids of drops, not of items; passed to `Add`, they would be recorded
        // as items with the same numbers.
        AddDrops<MonsterTableData>(ModuleName.MainStageNormal, row => [row.GoldDrop, .. row.DropList]);
        // Battles count these themselves.
        Add(ModuleName.MainStageNormal, [(int)Currency.PlayerExp, (int)Currency.BattleExp, (int)Currency.Cup]);
        Add<DailyDungeonTableData>(ModuleName.SecretDaily, row => row.Reward);
        Add(ModuleName.MowTalent, [(int)Currency.MowTalentPoint]);
        AddDrops<PatrolBoxTableData>(ModuleName.PatrolBox, row => [row.DropID]);

        Add<DaliyTaskTableData>(ModuleName.Task, row => row.Reward);
        Add<DaliyTaskActiveTableData>(ModuleName.Task, row => row.Reward);
        Add<MainTaskTableData>(ModuleName.Task, row => row.Reward);
        Add<AchievementTableData>(ModuleName.Task, row => row.Reward);
        Add<BattlePassQuestTableData>(ModuleName.BattlePassport, row => row.ActivityExp);
        // The array joins three columns into one value, and `ColumnIds` walks through it however
        // deep the rewards nest.
        Add<BattlePassRewardTableData>(ModuleName.BattlePassport, row => new[] { row.RewardFree, row.RewardAD, row.RewardBP });
        Add<Award_Sign>(ModuleName.Welfare, row => row.ItemID);
        Add<Login_Gift>(ModuleName.Welfare, row => row.Reward);
        Add<Object_Task>(ModuleName.Welfare, row => row.Reward);
        Add<Object_Active>(ModuleName.Welfare, row => row.Reward);

        AddDrops<HeroBoxTableData>(ModuleName.HeroBox, row => [row.Drop1]);
        Add<HeroBoxTableData>(ModuleName.HeroBox, row => row.CallNumReward);
        AddDrops<EquipBoxTableData>(ModuleName.EquipBox, row => [row.Drop1]);
        Add<RingBoxTableData>(ModuleName.RingBox, row => row.Reward);
        Add<Rune_Box>(ModuleName.RunesBox, row => row.RewardItem);

        // The row's content doesn't matter here: gold is given as soon as the table has a row.
        Add<Coin_Double>(ModuleName.GoldTouch, row => (int)Currency.Gold);
        Add<ShopPickTableData>(ModuleName.DailySelect, row => row.ProductId);
        Add<ShopWarTableData>(ModuleName.DailySelect, row => row.ProductId);
        Add<AdvBoxTableData>(ModuleName.DailyMovie, row => row.Award);
        Add<Gift_Gift>(ModuleName.VevozTreasury, row => row.GiftProps);
        Add<First_Gift>(ModuleName.VevozTreasury, row => row.Rewards);
        Add<MonthCardTableData>(ModuleName.VevozTreasury, row => row.FreeGoods);
        Add<MonthBuyTableData>(ModuleName.VevozTreasury, row => row.BuyGoods);
        Add<AdventureFundTableData>(ModuleName.VevozTreasury, row => row.FreeReward.Concat(row.UnlockReward));
        Add<SignFundTableData>(ModuleName.VevozTreasury, row => row.UnlockReward);
        Add<Zero_Gift>(ModuleName.VevozTreasury, row => row.Content);
        // Bought for money, for diamonds and for star coins.
        Add(ModuleName.VevozTreasury, [(int)Currency.Coin, (int)Currency.VIPExp, (int)Currency.Diamond]);

        // Earned where no tip leads: with pets, and with the player's level.
        Add<Pet_Task>(ModuleName.None, row => (int)Currency.PetHandbookExp);
        Add<AvatarTableData>(ModuleName.None, row => row.ItemID);
        Add<Character_Level>(ModuleName.None, row => row.Rewards);

        // Must stay below all other sources: `Combine` asks `IsGiven`, which sees only what has
        // been added so far.
        Combine(ModuleName.Smelter1006, ItemType.Equip);
        Combine(ModuleName.PropsCombine1010, ItemType.Gem);
    }

    public bool Gives(ModuleName module, int item) => given.GetValueOrDefault(module)?.Contains(item) == true;

    /// <summary>
    /// Counts items under `ModuleName.None` as well, so an item can be given although no feature
    /// leads to it.
    /// </summary>
    public bool IsGiven(int item) => given.Values.Any(items => items.Contains(item));

    /// <summary>
    /// `rewards` may return one id, a record, a list or null, since `ColumnIds` accepts them all.
    /// </summary>
    private void Add<T>(ModuleName module, Func<T, object?> rewards) where T : TableDataBase =>
        Add(module, content.Rows<T>().SelectMany(row => ColumnIds.In(rewards(row))));

    private void AddDrops<T>(ModuleName module, Func<T, IEnumerable<int>> drops) where T : TableDataBase =>
        Add(module, content.Rows<T>().SelectMany(drops).SelectMany(Contents));

    private void Add(ModuleName module, IEnumerable<int> items)
    {
        if (!given.TryGetValue(module, out var known))
            given.Add(module, known = []);
        // `known.Add` is false for an item that the module already has, which also ends the
        // recursion when boxes contain each other. The check is made for each module, so a box
        // given by two modules is opened for both.
        foreach (var item in items)
            // A box gives what lies in it too.
            if (known.Add(item) && TableDataSystem.GetSingleProps_Props(item) is { } row)
                Add(module, [.. Contents(row.DropID), .. ColumnIds.In(row.SelectedID)]);
    }

    // Three of a kind make one of the next.
    private void Combine(ModuleName module, ItemType kind)
    {
        // One pass in table order: if A makes B and B makes C, the row for B must come before the
        // row for C, or C is missed. A result of another kind is skipped, and so is one whose
        // material nobody gives.
        foreach (var row in content.Rows<PropsCombineTableData>())
            if (IsGiven(row.ComId) && TableDataSystem.GetSingleProps_Props(row.ObjectId)?.ItemType == kind)
                Add(module, [row.ObjectId]);
    }

    /// <summary>
    /// Weights play no part, so an item counts however rarely it drops. A drop without a row gives
    /// nothing.
    /// </summary>
    private static IEnumerable<int> Contents(int drop) => TableDataSystem.GetSingleDrop_NewDrop(drop)?.Item ?? [];
}
