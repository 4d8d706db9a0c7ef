/*
 * Measures how long a player's attributes take to compute from invented data. Login names the
 * source of the tables, fills the hero, ring and rune models from them, composes a bag and loads
 * it through FillBag. The models are static, so both benchmarks work on the state that Login
 * leaves there.
 */
using BenchmarkDotNet.Attributes;
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;
using EquipType = Zelk.Tables.EquipType;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Benchmarks;

/// <summary>A player with 500 pieces of equipment, all heroes, rings and runes. Aim: under 2 ms for all attributes and the battle power.</summary>
[MemoryDiagnoser, ShortRunJob]
public class ModelBenchmarks
{
    private const int Pieces = 500;
    private const int Level = 20;

    private readonly PropsPack bag = new() { BreakHalolevel = 2, ForgeHaloLevel = 3, WashRefineHaloLevel = 3, InlayGemHaloLevel = 3 };

    [GlobalSetup]
    public void Login()
    {
        // Has to come first, as all the following lines read tables.
        TableDataSystem.Event_OnLoadOneTableData += TableLoadBenchmarks.TableText;
        HeroModel.Init(new() { CurHeroId = 1006, Hero = { TableDataSystem.GetAllHero_Hero().Select(row => new Hero { Id = row.ID, Lv = Level, StartLv = 3 }) } });
        MagicRingModel.Initalize(new() { Ring = { TableDataSystem.GetAllRingTableData().Select(row => new RingProtocol { RingId = row.ID, IsActive = true, Lv = 5, StarLv = 2 }) } });
        // Several rows share a group, so Distinct leaves one talent for each group.
        RunesModel.InitGeneralRuneGameData([.. TableDataSystem.GetAllRune_General().Select(row => row.Group).Distinct().Select(group => new UserTalentProtocol { TalentType = group, Level = 5 })]);
        RunesModel.InitWeaponRuneGameData([new() { WeaponSlotOutGroupId = 1, WeaponSlot = { TableDataSystem.GetAllRunesWeaponTableData().Select(row => new WeaponSlotOutProtocol { WeaponSlotOutId = row.ID, Level = Level }) } }]);

        // The comparison relies on the order of the EquipType values: it takes those up to and
        // including Shoes. At least one row must remain, or the remainder below divides by zero.
        var kinds = TableDataSystem.GetAllProps_Props().Where(row => row.ItemType == ItemType.Equip && row.EquipType <= EquipType.Shoes).ToArray();
        // Add returns true only for the first piece of a type, so one piece of each type gets
        // State 1 and the others 0.
        var filled = new HashSet<EquipType>();
        for (var id = 1; id <= Pieces; id++)
        {
            // Counts from the end and wraps around. With 10 kinds, id 1 takes ^2, the last but
            // one, id 9 takes ^10, the first, and id 10 takes ^1, the last.
            var row = kinds[^(id % kinds.Length + 1)];
            // Gives at most three attributes, fewer if the table has fewer rows for this quality
            // and position.
            var washes = TableDataSystem.GetAllEquip_Wash().Where(wash => wash.Quality == row.Quality && wash.Position == (int)row.EquipType).Take(3);
            bag.Equipments.Add(new ItemEquip
            {
                Id = id, ItemId = row.ID, Count = 1, Level = Level, State = filled.Add(row.EquipType) ? 1 : 0, ForgeRandomAddAttr = 500,
                WashRefineAddAttr = { washes.Select(wash => new ItemAttribute { Id = wash.Type, Val = 3000 }) },
            });
        }
        bag.InlayGems.AddRange(Enumerable.Range(0, 36).Select(_ => new ItemGem { ItemId = 3103 }));
        FillBag();
    }

    /// <summary>After a change that touches everything, such as a halo.</summary>
    [Benchmark]
    public long All_attributes_and_the_battle_power()
    {
        MagicRingModel.CalculateAllRingAttr();
        HeroModel.RefreshHeroPower();
        RunesModel.CalculateAttr(false);
        // The same level as BreakHalolevel in the bag.
        EquipModel.SetEquipBreakLevel(2);
        return UserInfoModel.BattlePower;
    }

    /// <summary>
    /// Also the last step of Login, after the other models are filled.
    /// </summary>
    [Benchmark]
    public void FillBag() => BagModel.Initialize(bag);
}
