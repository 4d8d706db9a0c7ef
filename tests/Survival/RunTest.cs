/*
 * Prepares each test with the game's own tables and a fixed seed, and gives it short ways to start
 * and advance a run. Derived tests call Begin before they touch Hero, then Run to let time pass.
 */
using Zelk.Assets;

namespace Zelk.Survival.Tests;

/// <summary>A test that plays runs with the game's own content, without screens and without a server.</summary>
public abstract class RunTest : GameTest
{
    private static readonly string[] Tables =
    [
        "MowChapterTableData", "MowHeroTableData", "MowMonsterTableData", "MowSkillTableData", "MowSkillSetTableData", "MowTalentTableData",
        "MowWaveGroupTableData", "MowWaveTableData", "Match_HeroExp", "ConstValueTableData", "HeroWeaponTableData", "Props_Props",
    ];

    protected RunTest()
    {
        foreach (var name in Tables)
            Table(name, BuiltInAssets.Load<TextAsset>("tables/" + name)!.Text);
        // Tables already read would hide the new texts. Unloading makes the next access read them
        // again.
        TableDataSystem.UnloadAllTableData();
        AssetSystem.Initialize();
        Chance.Seed(7);
    }

    protected static MowPlayer Hero => MowPlayer.Default!;

    protected static DataManager Data => MowManager.Data;

    protected static void Begin(int chapter = 1000, Weapons weapon = Weapons.Arch)
    {
        // Chapter and weapon must be chosen before the game starts, since the start takes no
        // arguments.
        Data.MowChapterIdSelect.Value = chapter;
        Data.MowWeaponType.Value = (int)weapon;
        MowManager.Instance.StartMowGame();
        Engine.StepFrames(1);
    }

    /// <summary>
    /// Time is counted at 60 frames a second. Rounding keeps a float error from losing a frame.
    /// </summary>
    protected static void Run(float seconds) => Engine.StepFrames((int)MathF.Round(seconds * 60));
}
