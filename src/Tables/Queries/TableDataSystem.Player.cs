namespace Zelk.Tables;

public static partial class TableDataSystem
{
    /// <summary>The language for players whose own isn't there.</summary>
    public static readonly int LanguageID_EN = 3;

    public static bool IsFullLevel(int level) => level >= GetAllCharacter_Level().Count;

    public static int GetCharacterLevelExp(int level) => GetSingleCharacter_Level(level)?.Exp ?? 1;

    /// <returns>The first equipment of the weapon's class.</returns>
    public static Props_Props? GetBaseSameTypeWeapon(int weaponID) =>
        GetSingleProps_Props(weaponID) is { WeaponType: var type }
            ? GetAllProps_Props().FirstOrDefault(row => row.ItemType == ItemType.Equip && row.WeaponType == type)
            : null;

    /// <returns>The language of this name, else the fallback.</returns>
    public static LanguageTableData? GetSingleLanguageTableDataByLanguage(string language) =>
        GetAllLanguageTableData().FirstOrDefault(row => row.name == language)
        ?? GetSingleLanguageTableData(LanguageID_EN);

    /// <returns>The language that the device's code mentions, else the fallback.</returns>
    public static LanguageTableData? GetSingleLanguageTableDataByDeviceLanguage(string deviceLanguage) =>
        GetAllLanguageTableData().FirstOrDefault(row => row.aliasNames.Any(alias => deviceLanguage.Contains(alias)))
        ?? GetSingleLanguageTableData(LanguageID_EN);
}
