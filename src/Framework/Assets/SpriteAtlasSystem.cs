/*
 * Finds sprites in atlases that AssetSystem loads by name. The many small getters only build a
 * sprite name from an id, a quality or a table in SpriteName, pick the atlas, and pass both to
 * GetSprite, which loads the atlas if need be and looks the sprite up. The atlases are shared by
 * all getters until Clear drops them, as AssetSystem does when it takes up updated bundles.
 */
using Zelk.Assets;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>Hands out sprites by name and atlas. An atlas is loaded at its first use and kept.</summary>
public static class SpriteAtlasSystem
{
    /// <summary>
    /// A null value records that an atlas was not found. It is not looked for again until Clear,
    /// which spares a search and a log line at each call.
    /// </summary>
    private static readonly Dictionary<string, SpriteAtlas?> atlases = [];

    static SpriteAtlasSystem() => Statics.Register(typeof(SpriteAtlasSystem), Clear);

    /// <returns>None when the atlas or the sprite is missing.</returns>
    public static Sprite? GetSprite(string spriteName, string atlasName)
    {
        // Tests for the key and not for the value, so that a missing atlas is also asked for only
        // once.
        if (!atlases.TryGetValue(atlasName, out var atlas))
            atlases[atlasName] = atlas = AssetSystem.Load<SpriteAtlas>(atlasName);
        return atlas?.Find(spriteName);
    }

    /// <summary>Hands over a whole atlas; it is not kept here.</summary>
    public static void RequestAtlas(string atlasName, Action<SpriteAtlas?> callback) => callback(AssetSystem.Load<SpriteAtlas>(atlasName));

    /// <summary>Has atlases loaded anew at their next use.</summary>
    internal static void Clear() => atlases.Clear();

    public static Sprite? GetHeroAvatar(int id) => GetSprite("hero_" + id, AtlasName.AvatarAtlas);

    public static Sprite? GetPlayerAvatar(int id) => GetSprite("avatar_" + id, AtlasName.AvatarAtlas);

    /// <summary>
    /// Builds the same sprite name as GetHeroQuality but takes it from AvatarAtlas, so the two
    /// pictures can differ.
    /// </summary>
    public static Sprite? GetHeroQualityImage(int quality) => GetSprite("Y_Frame_Hero_BG_" + quality, AtlasName.AvatarAtlas);

    public static Sprite? GetPetAvatar(int id) => GetSprite("pet_" + id, AtlasName.AvatarAtlas);

    public static Sprite? GetPetImage(int id) => GetSprite("pet_image_" + id, AtlasName.AvatarAtlas);

    /// <summary>
    /// Counts from 0: index 0 gives "E_Frame_State_wuqi", and 6 lies past the table's end.
    /// </summary>
    public static Sprite? GetEquipTypeIcon(int typeIndex) => GetSprite(Entry(SpriteName.EquipTypeIcon, typeIndex), AtlasName.EquipAtlas);

    public static Sprite? GetQualityImage(int quality) => GetSprite("Z_Frame_Panel_ZhuangBei_" + quality, AtlasName.ShareAtlas);

    public static Sprite? GetMagicRing(int id) => GetSprite("ring_" + id, AtlasName.MagicRingAtlas);

    /// <summary>
    /// Quality counts from 1 and the table from 0: quality 1 reads entry 0,
    /// "M_Frame_Panel_MoJie_Bai". Quality 0 becomes -1, for which Entry returns an empty name where
    /// plain indexing would throw.
    /// </summary>
    public static Sprite? GetMagicRingBookQualityBG(int quality) =>
        GetSprite(Entry(SpriteName.MagicRingBook_Quality_BG, quality - 1), AtlasName.MagicRingAtlas);

    public static Sprite? GetMagicRingBookQualityEffect(int quality) =>
        GetSprite(Entry(SpriteName.MagicRingBook_Quality_Effect, quality - 1), AtlasName.MagicRingAtlas);

    /// <summary>
    /// The index is a place in the table and not the number in the sprite's name: index 0 gives
    /// "F_Frame_Icon_Skill_ShuXing_3".
    /// </summary>
    public static Sprite? GetRunesWeaponEmptyIcon(int index) => GetSprite(Entry(SpriteName.Runes_EmptyWeapon_Icon, index), AtlasName.RunesAtlas);

    /// <summary>
    /// No underscore before the number here: id 2 gives "A_Icon_Inter_DaiBi2".
    /// </summary>
    public static Sprite? GetRechargeIcon(int id) => GetSprite("A_Icon_Inter_DaiBi" + id, AtlasName.DiamondAtlas);

    public static Sprite? GetDiamondBuyIcon(int id) => GetSprite("A_Icon_Inter_ZuanShi" + id, AtlasName.DiamondAtlas);

    public static Sprite? GetSeasonPass(string id) => GetSprite(id, AtlasName.SeasonPassAtlas);

    public static Sprite? GetProps(int id) => GetSprite("props_" + id, AtlasName.ShareAtlas);

    public static Sprite? GetMonsterIcon(int id) => GetSprite("Common_Icon_guaiwu_TouXiang_" + id, AtlasName.CommonAtlas);

    public static Sprite? GetCommonIcon(string name) => GetSprite(name, AtlasName.CommonAtlas);

    public static Sprite? GetHero(int id) => GetSprite("C_yingxiiong_" + id, AtlasName.IllustrationAtlas);

    public static Sprite? GetHeroQuality(int quality) => GetSprite("Y_Frame_Hero_BG_" + quality, AtlasName.HeroAtlas);

    public static Sprite? GetSkill(int id) => GetSprite("Skill_Icon_" + id, AtlasName.SkillAtlas);

    /// <summary>
    /// The sprite is named by the bare number, while GetHero looks in the same atlas for
    /// "C_yingxiiong_" and the number.
    /// </summary>
    public static Sprite? GetCharacterIllustration(int id) => GetSprite(id.ToString(), AtlasName.IllustrationAtlas);

    public static Sprite? GetPatrolBoxIcon(int id) => GetSprite("X_Button_Key_BaoXiang_" + id, AtlasName.PatrolBoxAtlas);

    public static Sprite? GetEmoji(int id) => GetSprite("Emoji_" + id, AtlasName.ChatAtlas);

    /// <summary>
    /// Green and big give "Button_Green_Big". A style or size not listed, such as an unset 0, falls
    /// back to yellow or small, so ShareAtlas is asked for a regular button name in every case.
    /// </summary>
    public static Sprite? GetButtonByStyle(ButtonStyleType buttonStyleType, ButtonSizeType buttonSizeType)
    {
        var color = buttonStyleType switch
        {
            ButtonStyleType.eGreen => SpriteName.PartGreen,
            ButtonStyleType.eBlue => SpriteName.PartBlue,
            ButtonStyleType.eRed => SpriteName.PartRed,
            _ => SpriteName.PartYellow,
        };
        var size = buttonSizeType switch
        {
            ButtonSizeType.eBig => SpriteName.PartBig,
            ButtonSizeType.eMiddle => SpriteName.PartMiddle,
            _ => SpriteName.PartSmall,
        };
        return GetSprite($"Button_{color}_{size}", AtlasName.ShareAtlas);
    }

    // An id beyond the known ones has no picture.
    private static string Entry(string[] names, int index) => index >= 0 && index < names.Length ? names[index] : "";
}
