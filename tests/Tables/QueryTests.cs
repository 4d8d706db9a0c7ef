/*
 * Pins down how TableDataSystem and the types built on it turn table rows and short texts into
 * attributes, drops, hero entries and lookups for a player. A test that reads tables first creates
 * a TestTables, which unloads what earlier tests read, serves the JSON rows given by name and
 * collects logged errors as the host. Since TableDataSystem is static, the `using` must take that
 * loader off again at the end.
 */
namespace Zelk.Tables.Tests;

public class QueryTests
{
    /// <summary>
    /// In the form `9:500` the name and percent sign come from the attribute's row and the amount
    /// is taken as it stands. The form `NAME + AMOUNT` keeps id 0, needs no row and multiplies
    /// percents by 100, so 5 becomes 500. Fractions are cut toward zero: -2.7 gives -2. Yet 1.15
    /// must give 115, though 1.15 * 100 in doubles falls just below it.
    /// </summary>
    [Theory]
    [InlineData("", 0, "", false, 0)]
    [InlineData("9:500", 9, "Attack", false, 500)]
    [InlineData("10:500", 10, "Attack%", true, 500)]
    [InlineData("10:-2.7", 10, "Attack%", true, -2)]
    [InlineData("Attack% + 5", 0, "Attack%", true, 500)]
    [InlineData("Attack% + 1.15", 0, "Attack%", true, 115)]
    [InlineData("HP - 12.9", 0, "HP", false, -12)]
    [InlineData("HP x 30", 0, "HP", false, 0)]
    public void An_attribute_text_is_read(string text, int id, string name, bool isPercent, long value)
    {
        using var tables = WithAttributes();
        var data = TableDataSystem.ParseAttributeData(text);
        Assert.Equal((id, name, isPercent, value), (data.id, data.name, data.isPercent, data.value));
        // Holds for `HP x 30` too: the unknown sign leaves the value 0 without an error.
        Assert.Empty(tables.Errors);
    }

    [Theory]
    [InlineData("9")]
    [InlineData("77:5")]
    [InlineData("HP +")]
    public void A_broken_attribute_text_is_reported_and_harmless(string text)
    {
        using var tables = WithAttributes();
        TableDataSystem.ParseAttributeData(text);
        Assert.Contains(text, Assert.Single(tables.Errors));
    }

    /// <summary>
    /// Case is ignored, and the 1 in `AdM1N` counts as an i. A leading `=` limits an entry to whole
    /// words, so `badminton` stays although it holds `admin`.
    /// </summary>
    [Theory]
    [InlineData("a MudfooT here", "a *** here")]
    [InlineData("Ask an AdM1N, please", "Ask an ***, please")]
    [InlineData("badminton", "badminton")]
    public void A_blocked_word_is_covered_however_it_is_spelt(string text, string covered) =>
        Assert.Equal(covered, new BlockedWords(["mudfoot", "=admin"]).Cut(text));

    [Fact]
    public void An_attribute_knows_its_line_and_its_battle_power()
    {
        using var tables = WithAttributes();
        Assert.Null(AttributeData.GetOne(0, 5));
        // Percents are stored in ten-thousandths: 500 / 10000 is 5.0%. The angle brackets come
        // from the GetText of TestTables.
        Assert.Equal("<1190010> +5.0%", AttributeData.GetOne(10, 500)!.ToString());
        Assert.Equal("<1190009> -3", AttributeData.GetOne(9, -3)!.ToString());

        // 2.3 is rounded up to 3, but the power comes from the unrounded amount: 2.3 * 2 = 4.6
        // gives 5, where 3 * 2 would give 6.
        var attack = AttributeData.GetOne(9, 2.3f)!;
        Assert.Equal((3, 5), (attack.value, attack.battlePower));
        attack.Value = 10;
        Assert.Equal(20, attack.battlePower);
    }

    /// <summary>
    /// A roll adds that many ten-thousandths of Num, rounded up: 1 gives 100.01, so 101. The colour
    /// follows the range that holds the roll; the shared bound 1000 belongs to the first range, and
    /// 9999, outside both, gets the first colour too.
    /// </summary>
    [Theory]
    [InlineData(0, 100, "#D7D7D7")]
    [InlineData(1, 101, "#D7D7D7")]
    [InlineData(1000, 110, "#D7D7D7")]
    [InlineData(2500, 125, "#1FD9A2")]
    [InlineData(9999, 200, "#D7D7D7")]
    public void A_washed_attribute_has_the_colour_of_its_roll(long rolled, long amount, string colour)
    {
        using var tables = WithAttributes();
        // Adding rows this late works because a table is loaded only when it is first asked for.
        tables["Equip_Wash"] = """
            [{"ID": 1, "Type": 9, "Num": 100, "Random": [{"range": {"min": 0, "max": 1000}}, {"range": {"min": 1000, "max": 3000}}]}]
            """;
        var washed = new EquipWashGameData(TableDataSystem.GetSingleEquip_Wash(1)!, rolled);
        Assert.Equal((amount, colour), (washed.AttributeData!.value, washed.AttrColor));
    }

    [Fact]
    public void A_hero_gains_one_entry_for_each_star_but_only_filled_ones_for_levels()
    {
        using var tables = new TestTables
        {
            ["Hero_Upgrade"] = """
                [{"ID": 1, "Group": 3, "Level": 1, "HeroType": 9, "HeroNum": 5, "GlobalType": 11, "GlobalNum": 6}, {"ID": 2, "Group": 3, "Level": 2},
                 {"ID": 3, "Group": 4, "Level": 1, "HeroType": 5, "HeroNum": 1}, {"ID": 4, "Group": 3, "Level": 3, "GlobalType": 11, "GlobalNum": 7}]
                """,
            ["Hero_Grow"] = """
                [{"ID": 1, "Type": 3, "Level": 1, "HeroType": 9, "HeroNum": 5, "GlobalType": 11, "GlobalNum": 6}, {"ID": 2, "Type": 3, "Level": 2},
                 {"ID": 3, "Type": 3, "Level": 3, "HeroType": 9, "HeroNum": 8}]
                """,
        };

        static IEnumerable<(int, int, int, bool)> Entries(IReadOnlyList<HeroUpgradeAttr>? list) =>
            list!.Select(entry => (entry.ID, entry.Level, entry.Value, entry.AllHero));

        // Row 1 fills both pairs of columns: upgrades take the hero's (9, 5), growth the global
        // one (11, 6). The empty row 2 remains as an entry with id 0 here, but growth leaves it
        // out.
        Assert.Equal([(9, 1, 5, false), (0, 2, 0, false), (11, 3, 7, true)], Entries(TableDataSystem.GetHeroUpgradeAttr(3)));
        Assert.Equal([(11, 1, 6, true), (9, 3, 8, false)], Entries(TableDataSystem.GetHeroGrowAttr(3)));
        Assert.Same(TableDataSystem.GetHeroGrowAttr(3), TableDataSystem.GetHeroGrowAttr(3));
        Assert.Null(TableDataSystem.GetHeroGrowAttr(99));
    }

    [Fact]
    public void A_drop_is_drawn_by_its_weights()
    {
        using var tables = new TestTables
        {
            ["Drop_NewDrop"] = """
                [{"ID": 101, "Item": [1, 2, 3], "Num": [10, 20, 30], "Weight": [3, 0, 2], "Prob": 5000},
                 {"ID": 102, "Item": [1, 2], "Num": [10], "Weight": [1, 1], "Prob": 10000}]
                """,
        };

        var picker = TableDataSystem.GetDropWeightRandom(101);
        // Weights 3, 0 and 2 make five places: 0 to 2 hold item 1, 3 and 4 hold item 3. Place 5
        // equals the sum and throws.
        Assert.Equal([1, 1, 1, 3, 3], Enumerable.Range(0, 5).Select(place => picker.GetResult(place).data.id));
        Assert.Equal((0.5f, 0.6f, 30), (picker.Prob, picker.DataList[0].Prob, picker.GetResult(4).data.count));
        Assert.Throws<InvalidOperationException>(() => picker.GetResult(5));
        Assert.Empty(tables.Errors);

        // Lists of unequal length are reported, but item 1, which has a Num, can still be drawn. A
        // missing row gives a picker whose check fails, not null.
        Assert.Equal(1, TableDataSystem.GetDropWeightRandom(102).GetID());
        Assert.False(TableDataSystem.GetDropWeightRandom(103).DoProbCheck());
        Assert.Equal(["Drop_NewDrop id 102 数据表错误: Item/Num/Weight数量不一致", "Drop_NewDrop lacks the row 103."], tables.Errors);
    }

    [Fact]
    public void A_player_finds_the_rows_of_their_language_level_and_season()
    {
        using var tables = new TestTables
        {
            CurrentSeasonPassOrder = 2,
            ["LanguageTableData"] = """
                [{"ID": 1, "name": "Chinese", "aliasNames": ["zh-Hans", "zh-CN"]}, {"ID": 3, "name": "English", "aliasNames": ["en"]}]
                """,
            ["BattlePassRewardTableData"] = """
                [{"ID": 1, "BelongBP": 1, "Lv": 0}, {"ID": 2, "BelongBP": 2, "Lv": 0}, {"ID": 3, "BelongBP": 2, "Lv": 1}, {"ID": 4, "BelongBP": 3, "Lv": 9}]
                """,
            ["Character_Level"] = """[{"ID": 1, "Exp": 50}, {"ID": 2, "Exp": 80}]""",
            ["RechargeTableData"] = """[{"ID": 1, "ProductID": "a"}, {"ID": 2, "ProductID": "b"}, {"ID": 3}, {"ID": 4, "ProductID": "d"}]""",
        };

        // `zh-Hans-CN` is found by the alias it begins with. Unknown languages fall back to
        // English, and so does `chinese`, because names are compared with their case.
        Assert.Equal(1, TableDataSystem.GetSingleLanguageTableDataByDeviceLanguage("zh-Hans-CN")!.ID);
        Assert.Equal(3, TableDataSystem.GetSingleLanguageTableDataByDeviceLanguage("fr-FR")!.ID);
        Assert.Equal(3, TableDataSystem.GetSingleLanguageTableDataByLanguage("chinese")!.ID);

        Assert.Equal(3, TableDataSystem.GetCurLevelPassRewardTableData(1)!.ID);
        Assert.Equal([2, 3], TableDataSystem.GetCurPassportRewardTableData().Select(row => row.ID));
        Assert.Equal(9, TableDataSystem.GetCurPassportMaxLevel());

        Assert.Equal((80, 1), (TableDataSystem.GetCharacterLevelExp(2), TableDataSystem.GetCharacterLevelExp(3)));
        Assert.Equal((false, true), (TableDataSystem.IsFullLevel(1), TableDataSystem.IsFullLevel(2)));

        // Row 3 has no ProductID but keeps an empty place, so positions still match the rows.
        Assert.Equal("a,b,,d", TableDataSystem.GetProductList());
        Assert.Equal(4, Assert.Single(TableDataSystem.GetSpecialRecharge_Collect(true)).ID);
    }

    /// <summary>
    /// HP and id 77 have no row here, and the tests of attribute texts rely on that.
    /// </summary>
    private static TestTables WithAttributes() => new()
    {
        ["AttributeTableData"] = """[{"ID": 9, "Name": "Attack", "Power": 2}, {"ID": 10, "Name": "Attack%"}]""",
    };
}
