/*
 * Compares weapons, heroes and skills by simulated fights and prints a table for each. The
 * arguments choose what is compared and with how many seeds; one Trial then runs all the
 * comparisons, so that outcomes it already knows are used again. Arguments it can't follow end it
 * with exit code 2.
 */
using GameFramework;
using Zelk.Duel;
using Zelk.Platform;
using Zelk.Tables;

const int UsualSeeds = 20;

var (wanted, skills, seeds) = (new List<string>(), new List<int>(), UsualSeeds);
for (var i = 0; i < args.Length; i++)
{
    // With --seeds the number after it is skipped too, or the next round would take it for a
    // skill's id.
    if (args[i] is "weapons" or "heroes" or "skills") wanted.Add(args[i]);
    else if (args[i] == "--seeds" && i + 1 < args.Length && int.TryParse(args[i + 1], out seeds) && seeds > 0) i++;
    else if (int.TryParse(args[i], out var skill)) skills.Add(skill);
    else
    {
        Console.WriteLine($"{args[i]} is neither weapons, heroes, skills, a skill's id nor --seeds N.");
        return 2;
    }
}
if (wanted.Count + skills.Count == 0) wanted.AddRange(["weapons", "heroes", "skills"]);

var data = Directory.CreateTempSubdirectory("zelk-duel-");
// Set before the Trial is made, because its Arena starts the services.
DataFolder.Path = data.FullName;
var trial = new Trial(seeds);
if (skills.Exists(static id => TableDataSystem.GetSingleSkillTableData(id) == null))
{
    Console.WriteLine("There is no such skill.");
    return 2;
}
// Quality 1 only picks the rows; Build.Equip puts its own quality behind the number in Different,
// so 10101 is fought with as 1010104.
if (wanted.Contains("weapons"))
    trial.Compare("Weapon", TableDataSystem.GetAllProps_Props().Where(static row => row.WeaponType != WeaponType.NoWeapon && row.Quality == 1 && row.ItemType == ItemType.Equip).Select(static row =>
        (TextSystem.GetText(row.NameTextID), Build.Usual with { Weapon = row.Different }, Build.Usual)));
if (wanted.Contains("heroes"))
    trial.CompareByRoom("Hero", [.. TableDataSystem.GetAllHero_Hero().Select(static row => (TextSystem.GetText(row.NameTextID), Build.Usual with { Hero = row.ID }))]);
// Takes the place of any ids given singly.
if (wanted.Contains("skills")) skills = [.. TableDataSystem.GetAllLevelUpSkillTableData().Select(static row => row.ID)];
if (skills.Count > 0)
    trial.Compare("Skill", skills.Select(static id => ($"{id} {TextSystem.GetText(TableDataSystem.GetSingleSkillTableData(id)!.Name)}", Build.Suiting(id).Learn(id), Build.Suiting(id))));
data.Delete(recursive: true);
return 0;
