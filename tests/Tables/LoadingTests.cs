/*
 * Checks how TableDataSystem reads JSON tables: the forms a value may take, double ids, empty and
 * faulty texts, and when a table is loaded. Each test fills a TestTables with texts by table name
 * and reads rows through the static getters, which load a table at first use. The Errors and
 * Loaded lists then show what was reported and how often a text was fetched. An empty table is
 * remembered as loaded, while a faulty one throws and is tried again.
 */
using System.Numerics;

namespace Zelk.Tables.Tests;

public class LoadingTests
{
    [Fact]
    public void A_row_takes_every_form_a_file_may_write()
    {
        using var tables = new TestTables
        {
            ["Props_Props"] = """
                [{"id": 5, "ItemType": "Equip", "WEAPONTYPE": 2, "BasicAttribute": {"id": 9, "value": 40}, "ItemGet": [1, 2], "Colour": {"r": [1]}}]
                """,
            ["HeroWeaponTableData"] = """[{"ID": 1, "BulletRotateSpeed": {"x": 0, "y": 90.5, "z": 0}, "BulletSpeed": 4}]""",
            ["First_Gift"] = """[{"ID": 1, "Rewards": [[{"id": 1, "count": 100}], [{"id": 2, "count": 5}, {"id": 7, "count": 1}]]}]""",
            ["Equip_Wash"] = """[{"ID": 1, "Random": [{"range": {"min": 0, "max": 0.5}, "weight": 3}]}]""",
            ["HeroBoxTableData"] = """[{"ID": 1, "CallNumReward": [{"id": 10, "value": {"id": 5, "value": 7}}], "Name": null}]""",
            ["ModuleUnlockTableData"] = """[{"ID": 1, "HideWhenLock": true}]""",
        };

        var item = TableDataSystem.GetSingleProps_Props(5)!;
        // An enum may be written as a name or a number, and the case of a column's name doesn't
        // matter: WEAPONTYPE with 2 gives Sword.
        Assert.Equal((ItemType.Equip, WeaponType.Sword, 40, 2), (item.ItemType, item.WeaponType, item.BasicAttribute.value, item.ItemGet.Length));
        // A column that isn't written stays null.
        Assert.Null(item.QualityAttributes);

        var weapon = TableDataSystem.GetSingleHeroWeaponTableData(1)!;
        Assert.Equal((new Vector3(0, 90.5f, 0), 4f), (weapon.BulletRotateSpeed, weapon.BulletSpeed));
        Assert.Equal(7, TableDataSystem.GetSingleFirst_Gift(1)!.Rewards[1][1].id);
        Assert.Equal(0.5f, TableDataSystem.GetSingleEquip_Wash(1)!.Random[0].range.max);
        Assert.Equal(7, TableDataSystem.GetSingleHeroBoxTableData(1)!.CallNumReward[0].value.value);
        Assert.True(TableDataSystem.GetSingleModuleUnlockTableData(1)!.HideWhenLock);
        // Neither the null Name nor the Colour object is reported as an error.
        Assert.Empty(tables.Errors);
    }

    [Fact]
    public void The_first_of_two_rows_with_one_id_counts_and_the_other_is_reported()
    {
        using var tables = new TestTables { ["BuffTableData"] = """[{"ID": 5, "Time": 1}, {"ID": 3}, {"ID": 5, "Time": 2}]""" };

        Assert.Equal(1, TableDataSystem.GetSingleBuffTableData(5)!.Time);
        // The list keeps all three rows in the order of the file, the double one too; only the
        // lookup by id prefers the first. The middle row has no Time and gets 0.
        Assert.Equal([1, 0, 2], TableDataSystem.GetAllBuffTableData().Select(row => row.Time));
        Assert.Equal(["表BuffTableData中存在重复的id:5"], tables.Errors);
        Assert.False(TableDataSystem.TryGetSingleBuffTableData(4, out _));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[]")]
    public void A_table_without_rows_is_reported_once_and_stays_empty(string text)
    {
        using var tables = new TestTables { ["Hero_Hero"] = text };

        Assert.Null(TableDataSystem.GetSingleHero_Hero(1));
        Assert.Empty(TableDataSystem.GetAllHero_Hero());
        // Two reads, yet each message appears once and the text is fetched once. Even a valid
        // empty array counts as a table without rows.
        Assert.Equal(["反序列化Hero_Hero.json文件不成功", "数据集Hero_Hero在赋值时，源数据为空"], tables.Errors);
        Assert.Equal(["Hero_Hero"], tables.Loaded);
    }

    [Theory]
    [InlineData(null, "Hero_Hero")]
    [InlineData("[{\"ID\": 1},\n{\"ID\": \"two\"}]", "two")]
    [InlineData("[{\"ID\": 1},\n{\"ID\": \"two\"}]", "Line 2")]
    [InlineData("[{\"ID\": 1.5}]", "1.5")]
    [InlineData("[{\"ID\": 1}", "Hero_Hero")]
    [InlineData("[{\"ID\": 1}] 2", "Hero_Hero")]
    [InlineData("[null]", "null")]
    [InlineData("{\"ID\": 1}", "Hero_Hero")]
    [InlineData("[{\"ID\": 1, \"UnlockType\": \"ePrayer\"}]", "ePrayer")]
    public void A_faulty_table_tells_where_and_loads_once_it_is_mended(string? text, string told)
    {
        using var tables = new TestTables { ["Hero_Hero"] = text };

        Assert.Contains(told, Assert.Throws<InvalidDataException>(() => TableDataSystem.GetSingleHero_Hero(1)).Message);
        // The field must stay null after a failure, because that is what lets the next access load
        // the mended text.
        Assert.Null(TableDataSystem.Hero_Hero);

        tables["Hero_Hero"] = """[{"ID": 1, "Hp": 90}]""";
        Assert.Equal(90, TableDataSystem.GetSingleHero_Hero(1)!.Hp);
    }

    [Fact]
    public void All_tables_load_in_order_and_each_only_once()
    {
        using var tables = new TestTables();
        foreach (var table in TableCatalogue.All)
            tables[table.Name] = """[{"ID": 7}]""";

        // Loading one table beforehand shows that LoadAllTableData passes over it: the total is
        // still 128, and the rest follow in their fixed order.
        TableDataSystem.GetSingleRingTableData(7);
        TableDataSystem.LoadAllTableData();
        // This number has to change whenever a table is added or removed.
        Assert.Equal(128, tables.Loaded.Count);
        Assert.Equal(["RingTableData", "VipBuyTableData", "VipTableData", "Character_Level"], tables.Loaded.Take(4));
        Assert.Equal("RingStarTableData", tables.Loaded[^1]);
        Assert.All(TableCatalogue.All, table => Assert.Equal(7, Assert.Single(table.Rows()).ID));

        tables["RingTableData"] = """[{"ID": 8}]""";
        TableDataSystem.UnloadAllTableData();
        // The new text has only row 8, so the lookup of 7 proves that the old rows are gone. Just
        // this one table is fetched again, which makes 129.
        Assert.Null(TableDataSystem.GetSingleRingTableData(7));
        Assert.Equal(129, tables.Loaded.Count);
    }
}
