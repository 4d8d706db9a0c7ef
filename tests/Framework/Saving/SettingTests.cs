/*
 * Checks that settings survive a restart and that a stored language missing from the table is
 * replaced.
 */
using GameFramework;
using Zelk.Frames;
using Zelk.Tables;

namespace Zelk.Framework.Tests.Saving;

public sealed class SettingTests : GameTest
{
    public SettingTests() => Table("LanguageTableData", """[{"ID":2,"name":"CNS","aliasNames":["none"]},{"ID":3,"name":"EN","aliasNames":["none"]}]""");

    [Fact]
    public void Settings_outlast_the_game()
    {
        SettingModel.InitializeLocalData();
        Assert.Equal((3, true, false, 0), (SettingModel.CurrentLanguage!.ID, SettingModel.JoyVisible, SettingModel.HighFrameRate, LocalSaveSystem.LoadSetting()));

        SettingModel.SetLanguage(TableDataSystem.GetSingleLanguageTableData(2)!);
        SettingModel.SetHighFrameRate(true);
        SettingModel.SetJoyVisible(false);
        SettingModel.SetMusicVolume(0);
        // Drops what is held in memory, so the values below must come from the saved data.
        Statics.Reset();
        SettingModel.InitializeLocalData();

        // The low byte is language 2. The digit above it, 0xB or binary 1011, holds switches, one
        // of them off as JoyVisible is.
        Assert.Equal((2, 0xB02, 0f), (SettingModel.CurrentLanguage!.ID, LocalSaveSystem.LoadSetting(), SettingModel.MusicVolume));
        Assert.Equal((true, false, true), (SettingModel.DamageVisible, SettingModel.JoyVisible, SettingModel.HighFrameRate));
    }

    [Fact]
    public void A_language_that_is_gone_gives_way_to_that_of_the_device()
    {
        // Language 9 isn't in the table, so 3 is expected instead; the single switch bit 0x100
        // must still be read, as vibration.
        LocalSaveSystem.SaveSetting(0x109);
        SettingModel.InitializeLocalData();
        Assert.Equal((3, true, false), (SettingModel.CurrentLanguage!.ID, SettingModel.VibrateEnabled, SettingModel.DamageVisible));
    }
}
