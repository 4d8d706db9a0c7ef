/*
 * Feeds the asset lookup small files from memory and checks the names it makes of their paths:
 * folder and ending do not count, and tables/Words.mail.json is one of several files behind the
 * single name Words.
 */
using Zelk.Assets;

namespace Zelk.Tests.Assets;

public sealed class AssetNameTests : EngineTest
{
    [Theory]
    [InlineData("ui/mail/Window.xml", "ui/widgets/Window.xml")]
    [InlineData("effects/Spark.png", "sprites/Spark.jpg")]
    [InlineData("tables/Shop.mail.json", "texts/Shop.json")]
    public void An_asset_that_takes_the_name_of_another_is_refused_with_both_files(string first, string second)
    {
        BuiltInAssets.Files = new MemoryFiles((first, "<Object/>"), (second, "<Object/>"));
        // Window is asked for in each row, so a clash over Spark or Shop must fail the lookup of a
        // different name too.
        var refusal = Assert.Throws<InvalidDataException>(() => AssetLookup.Find("Window", typeof(TextAsset)));
        Assert.StartsWith($"{first} and {second} are both called ", refusal.Message);
    }

    [Fact]
    public void A_table_holds_the_rows_of_all_its_files()
    {
        BuiltInAssets.Files = new MemoryFiles(
            ("tables/Words.mail.json", "[\n{\"ID\":2},\n{\"ID\":3}\n]\n"), ("tables/Words.bag.json", "[{\"ID\":1}]"), ("tables/Words.pets.json", "[\n]\n"));
        // The empty Words.pets.json must add neither a row nor a stray comma.
        Assert.Equal("[\n{\"ID\":1},\n{\"ID\":2},\n{\"ID\":3}\n]\n", AssetLookup.Get<TextAsset>("Words")!.Text);
    }
}
