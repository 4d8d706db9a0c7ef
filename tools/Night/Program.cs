/*
 * Checks the arguments, connects tables and texts to the built-in assets, and prints the table
 * asked for, with 3 tries unless told otherwise.
 */
using System.Globalization;
using GameFramework;
using Zelk.Assets;
using Zelk.Night;
using Zelk.Tables;

// Measures the endless night with a scripted player: its chapters, or what each skill is worth.
var (what, times) = (args.ElementAtOrDefault(0) ?? "", args.ElementAtOrDefault(1) ?? "3");
// NumberStyles.None refuses signs and spaces, which leaves only 0 to rule out.
if (what is not ("chapters" or "skills") || !int.TryParse(times, NumberStyles.None, CultureInfo.InvariantCulture, out var tries) || tries == 0)
{
    Console.WriteLine("Say what to measure, \"chapters\" or \"skills\", and how many times.");
    return 2;
}
Debug.ConsoleSink = static (_, _) => { };
// Both loaders are attached before anything below asks for a table or a text.
TableDataSystem.Event_OnLoadOneTableData += static name => BuiltInAssets.Load<TextAsset>("tables/" + name)?.Text;
TextTableMgr.Event_OnLoadOneTableData += static name => BuiltInAssets.Load<TextAsset>($"tables/{name}.survival")?.Text;
AssetSystem.Initialize();
SettingModel.InitializeLocalData();

if (what == "chapters") CampaignTable.Print(tries);
else SkillTable.Print(tries);
return 0;
