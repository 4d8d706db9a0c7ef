/*
 * Holds the names under which SpriteAtlasSystem has atlases loaded. Each value is used both as the
 * asset name for AssetSystem and as the key of the kept atlas, so it must match the asset exactly.
 * Callers see only the constant's name, which may be spelled differently: MainAltas stands for
 * "MainAtlas" and HomeAltas for "HomeAtlas".
 */
namespace GameFramework;

/// <summary>The atlases by name.</summary>
public static class AtlasName
{
    public const string AvatarAtlas = "AvatarAtlas";
    public const string HeroAtlas = "HeroAtlas";
    public const string MainAltas = "MainAtlas";
    public const string MagicRingAtlas = "MagicRingAtlas";
    public const string HomeAltas = "HomeAtlas";
    public const string EquipAtlas = "EquipAtlas";
    public const string ShareAtlas = "ShareAtlas";
    public const string SkillAtlas = "SkillAtlas";
    public const string PetUIAtlas = "PetUIAtlas";
    public const string IllustrationAtlas = "IllustrationAtlas";
    public const string PatrolBoxAtlas = "PatrolBoxAtlas";
    public const string MowAtlas = "MowAtlas";
    public const string RunesAtlas = "RunesAtlas";
    public const string FirstRechargeAtlas = "FirstRechargeAtlas";
    public const string ActiveWelfareAtlas = "ActiveWelfareAtlas";
    public const string ChatAtlas = "ChatAtlas";
    public const string WorldMapAtlas = "WorldMapAtlas";
    public const string DiamondAtlas = "DiamondAtlas";
    public const string CommonAtlas = "CommonAtlas";
    public const string SeasonPassAtlas = "SeasonPassAtlas";
    public const string DaliyDungeonAtlas = "DaliyDungeonAtlas";
    public const string LoginAtlas = "LoginAtlas";
}
