/*
 * Checks the game's tables, texts and rooms, first as shipped and then in copies that are broken
 * on purpose. The shipped content must pass the content check and agree with its recipes. The
 * other tests build a small copy in a temporary folder, change it, run the same checks on it and
 * compare the messages word for word. The copies are deleted before the results are asserted, so a
 * wrong message leaves no folder behind.
 */
using System.Text.Json.Nodes;
using Zelk.Content.Checks;
using Zelk.Content.Rooms;
using Zelk.Content.Rows;

namespace Zelk.Content.Tests;

public sealed class TableTests
{
    /// <summary>
    /// The docs folder is reached from here through the parent folder, so it has to lie beside the
    /// content.
    /// </summary>
    private static readonly string Shipped = ContentFolder.Find().Root;

    /// <summary>
    /// Only findings without a folder count here; those that name one are let pass.
    /// </summary>
    [Fact]
    public void The_shipped_tables_fit_together() =>
        Assert.DoesNotContain(ContentCheck.Run(Shipped), finding => finding.Folder == null);

    [Fact]
    public void The_shipped_tables_and_rooms_are_those_that_the_recipes_describe()
    {
        var content = ContentFolder.Find();

        // Both lists must be empty: the first compares the tables with rows built from the
        // recipes, the second does so for the room maps.
        Assert.Empty(TableFiles.Stale(content, new RowBook(content.Recipes)));
        Assert.Empty(RoomMaps.Stale(content));
    }

    [Fact]
    public void Another_heading_in_the_docs_changes_no_table_and_is_found()
    {
        // The copy repeats the layout of tools/Content, docs and content side by side. The row
        // book and the game content are each given only their own folder, yet the expected finding
        // names a file in docs.
        var (content, repository) = (ContentFolder.Find(), Directory.CreateTempSubdirectory("repository"));
        foreach (var folder in (string[])["Tables", "Texts"])
        {
            var copy = repository.CreateSubdirectory("tools/Content/" + folder).FullName;
            foreach (var file in Directory.GetFiles(Path.Combine(content.Recipes, folder))) File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }
        var book = Path.Combine(repository.CreateSubdirectory("docs").FullName, "economy.md");
        // Renames one heading. If the shipped document no longer had it, nothing would be replaced
        // and the last assertion would fail.
        File.WriteAllText(book, File.ReadAllText(Path.Combine(Shipped, "..", "docs", "economy.md")).Replace("| On the road |", "| Along the road |"));
        var tables = repository.CreateSubdirectory("content/tables").FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(Shipped, "tables"))) File.Copy(file, Path.Combine(tables, Path.GetFileName(file)));

        // The recipes come from the copy with the renamed heading, while the tables they are
        // compared with are the shipped ones.
        var stale = TableFiles.Stale(content, new RowBook(Path.Combine(repository.FullName, "tools", "Content")));
        using var game = new GameContent(Path.Combine(repository.FullName, "content"));
        // ToList runs the check to its end before the folder is deleted.
        var found = new FairnessRule().Check(game).Select(finding => finding.Problem).ToList();
        repository.Delete(true);

        Assert.Empty(stale);
        Assert.Equal(["docs/economy.md has no table 'On the road' any more that tells everybody's Health and Attack"], found);
    }

    [Theory]
    [InlineData("ids 100-199", "100 | Mail | 邮件", "ids 199-299", "mail.txt:1: 199-299 overlaps 100-199 of bag.txt.")]
    [InlineData("ids 100-199", "200 | Mail | 邮件", "ids 200-299", "bag.txt:2: Text 200 is outside the file's own ids.")]
    [InlineData("ids 100-199", "100 | Mail | 邮件", "// Mail", "mail.txt:1: The first line gives the file's own ids, such as 'ids 1925000-1925999'.")]
    public void Two_features_never_use_one_text_id(string bagIds, string bagText, string mailIds, string expected)
    {
        var folder = Directory.CreateTempSubdirectory("texts").FullName;
        File.WriteAllLines(Path.Combine(folder, "bag.txt"), [bagIds, bagText]);
        File.WriteAllLines(Path.Combine(folder, "mail.txt"), [mailIds]);
        // One book reads both files, since it can notice an overlap only if it remembers the
        // ranges of earlier files.
        var book = new TextBook();

        // Both reads stand inside, because either of them may be the one that refuses.
        var refusal = Assert.Throws<RecipeException>(() =>
        {
            book.Read(Path.Combine(folder, "bag.txt"));
            book.Read(Path.Combine(folder, "mail.txt"));
        });

        Directory.Delete(folder, true);
        Assert.Equal(expected, refusal.Message);
    }

    /// <summary>
    /// Makes many independent faults in one copy and runs the check a single time, so a check that
    /// stopped at its first fault would fail here.
    /// </summary>
    [Fact]
    public void Every_fault_of_broken_tables_is_found_at_once()
    {
        var root = Directory.CreateTempSubdirectory("tables");
        var tables = root.CreateSubdirectory("tables").FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(Shipped, "tables")))
            File.Copy(file, Path.Combine(tables, Path.GetFileName(file)));

        // Each call changes one row, found by the ID it has at that moment. A row whose ID was
        // changed can't be found by its old one afterwards.
        Break("Props_Props", 1010101, row => row["BasicAttribute"]!["id"] = 99999);
        Break("Hero_Hero", 1006, row => row["NameTextID"] = 7);
        Break("Hero_Hero", 1001, row => row["GrowID"] = 99999);
        Break("SkillTableData", 5001, row => row["Attributes"] = new JsonArray("much attack"));
        // A single number no longer matches the longer list of items beside it.
        Break("Drop_NewDrop", 1047, row => row["Num"] = new JsonArray(1));
        Break("Drop_NewDrop", 1000, row => row.Remove("Weight"));
        // One change brings two findings: the ID 4 now occurs twice, and 4 stands in the place of
        // 5.
        Break("Character_Level", 5, row => row["ID"] = 4);
        Break("ModuleUnlockTableData", 1101, row => row["ID"] = 1100);
        Break("SkillTableData", 8217, row => row["ID"] = 8216);
        Break("MainTaskTableData", 1, row => row["Condition"]!["id"] = 3);
        Break("MainTaskTableData", 30, row => row["Condition"]!["value"] = 10);
        Break("DaliyTaskTableData", 10, row => row["Condition"] = 1039);
        Break("BattlePassQuestTableData", 307, row => row["Condition"] = 1041);
        Break("ShopPickTableData", 1401, row => row["Price"] = 3);
        Break("Marked_Words", 1001, row => row["ID"] = 2);
        Break("Gift_Gift", 2001, row => row["GiftProps"] = new JsonArray());
        Break("FundCollectionTableData", 2000, row => row["OfferNum"] = 1200);
        Break("MonthCardTableData", 1000, row => row["SaleValue"] = 550);
        // This offer promises too much, and so does 5001 below, though by far less: 180% against
        // 156%. Both must be noticed.
        Break("Gift_Gift", 5012, row => row["Double_Value"] = 700);
        Break("Gift_Gift", 5001, row => row["Double_Value"] = 180);
        Break("ShopPickTableData", 1206, row => (row["ProductNum"], row["Discount"]) = (2, "-50%"));
        Break("BattlePassQuestTableData", 311, row => row["Condition"] = 1056);
        Break("Props_Props", 1040107, row => row["QualityAttributes"] = new JsonArray(new JsonObject { ["id"] = 6, ["value"] = 500 }));
        Break("Hero_Hero", 1003, row => row["UnlockType"] = "eDiamond");
        Break("First_Gift", 3000, row => row["Rewards"] = new JsonArray());
        Break("MowChapterTableData", 1000, row => row["ItemLimit"] = -1_000_000);
        Break("MowHandbookTableData", 7, row => row["DefaultNum"]!["id"] = 2);
        Break("MowSkillTableData", 11062, row => row["Des"] = 45211061);
        // The new Chinese text has no place for a value, unlike the first language.
        Break("TextTableData.common", 1000200, row => row["dataDic"]!["CNS"] = "不足");

        // A hundred cells without width or height, so the room is read as 0 x 0.
        var crowd = string.Concat(Enumerable.Repeat("5001, ", 100));
        // The copy has only the two rooms written here. This is also why the foe 3002 is reported
        // to be in no room.
        var rooms = root.CreateSubdirectory("maps/rooms").FullName;
        File.WriteAllText(Path.Combine(rooms, "firstroom.xml"), $"<map><layer>{crowd}</layer></map>");
        // The first row is 3001, 1001 and 15 zeros, which makes 17 cells. The next begins with
        // 1001 and, with 220 zeros, fills the other 13 rows: 17 + 221 = 238 = 17 x 14. So 3001
        // sits in the corner with 1001 to its right and below it.
        var walledIn = $"3001, 1001, {Zeros(15)} 1001, {Zeros(220)}";
        File.WriteAllText(Path.Combine(rooms, "Boss_S_1_9.xml"), $"""<map width="17" height="14"><layer>{walledIn}</layer></map>""");

        var found = ContentCheck.Run(root.FullName).Select(finding => finding.ToString()).ToList();
        root.Delete(true);

        // A finding may name a row that was left alone: First_Gift 2000 is reported although only
        // 3000 was changed.
        string[] expected =
        [
            "Props_Props 1010101 BasicAttribute: AttributeTableData has no ID 99999",
            "Hero_Hero 1006 NameTextID: there is no text 7",
            "Hero_Hero 1001 GrowID: Hero_Grow has no Type 99999",
            "SkillTableData 5001 Attributes: \"much attack\" is no attribute.",
            "Drop_NewDrop 1047 Item: Item, Num and Weight differ in length",
            "Drop_NewDrop 1000 Weight: is missing",
            "Character_Level: 表Character_Level中存在重复的id:4",
            "Character_Level 4 level: 4 stands where 5 belongs",
            "ModuleUnlockTableData: 表ModuleUnlockTableData中存在重复的id:1100",
            "SkillTableData: 表SkillTableData中存在重复的id:8216",
            "MainTaskTableData 1 Condition: MainStageChapterTableData has no ID 3",
            "MainTaskTableData 30 Condition: can't be done after 13 battles, at level 9: 2 can be reached",
            "DaliyTaskTableData 10 Condition: comes back, but can't be done any more within a year",
            "BattlePassQuestTableData 307 Condition: comes back, but can't be done any more within a year",
            "ShopPickTableData 1401 Price: costs fewer diamonds than what it is exchanged for",
            "Marked_Words 1001 ID: this row is missing",
            "Props_Props 26 ItemGet: nothing gives this item",
            "FundCollectionTableData 2000 OfferNum: promises 1200%, but gives 429%",
            "MonthCardTableData 1000 SaleValue: promises 550%, but gives 523%",
            "Gift_Gift 5012 Double_Value: promises 700%, but gives 264%",
            "Gift_Gift 5001 Double_Value: promises 180%, but gives 156%",
            "ShopPickTableData 1206 Discount: says -50%, but doesn't cost so much more elsewhere",
            "BattlePassQuestTableData 311 Condition: its text 43321056 doesn't say how much it asks for",
            "Props_Props 1040107 QualityAttributes: 6 is a percentage of an attribute that the piece doesn't have",
            "Props_Props 1103 DesTextID: Kip doesn't open with it",
            "First_Gift 2000 RewardTextID: what it holds doesn't bring Kip",
            "First_Gift 3000 RewardTextID: what it holds doesn't bring Oda",
            "MowHandbookTableData 7 DefaultNum: no run begins with the weapon 2",
            "AdvHandbookTableData 30021 Num: the foe 3002 is in no room",
            "MowSkillTableData 11062 Des: reads in EN as at another level",
            "TextTableData 1000200 CNS: takes other values than the first language",
            "firstroom: is 0 x 0 cells, but a room of size S has 17 x 14",
            "Boss_S_1_9: has something before its boss, which the game would take for the boss",
            "Boss_S_1_9: has 3001 at 0, 0, where no blade reaches it",
        ];
        // Asks only that each expected finding is there, since one fault may cause further ones.
        Assert.All(expected, finding => Assert.Contains(finding, found));
        // These messages go on with figures that aren't fixed here, so only parts of them are
        // compared.
        Assert.Contains(found, finding => finding.StartsWith("MowTalentTableData: all talents cost"));
        Assert.Contains(found, finding => finding.StartsWith("economy: Normal 1 pays") && finding.Contains("of the gold"));

        static string Zeros(int count) => string.Concat(Enumerable.Repeat("0, ", count));

        // Reads and writes the whole file each time, so several changes to one table add up. An ID
        // that isn't there makes First throw, which shows that a shipped row has gone.
        void Break(string table, int id, Action<JsonObject> change)
        {
            var path = Path.Combine(tables, table + ".json");
            var rows = JsonNode.Parse(File.ReadAllText(path))!.AsArray();
            change(rows.First(row => (int)row!["ID"]! == id)!.AsObject());
            File.WriteAllText(path, rows.ToJsonString());
        }
    }
}
