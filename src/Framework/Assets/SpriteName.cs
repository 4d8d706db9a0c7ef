/*
 * Gathers the name parts, patterns and tables from which sprite names are put together, along with
 * the two enums that choose a button's look. SpriteAtlasSystem joins the button parts and indexes
 * the tables, so the text and the order of the entries both matter.
 */
namespace GameFramework;

public enum ButtonStyleType
{
    eYellow = 1,
    eGreen = 2,
    eBlue = 3,
    eRed = 4,
}

public enum ButtonSizeType
{
    eSmall = 1,
    eMiddle = 2,
    eBig = 3,
}

/// <summary>Sprite names, and patterns of names, that several screens share.</summary>
public static class SpriteName
{
    public const float PropsImageSize = 80f;
    public const string ItemPrefix = "Props_";
    /// <summary>
    /// A pattern for string.Format: with 3 it becomes "talent_attr_3".
    /// </summary>
    public const string TalentInActiveIcon = "talent_attr_{0}";
    public const string TalentActiveIcon = "talent_attr_active_{0}";
    public const string RunesGeneralAttr = "general";

    /// <summary>
    /// These parts go into "Button_{color}_{size}"; changing one changes the sprite asked for by
    /// each button that uses it.
    /// </summary>
    public const string PartYellow = "Yellow";
    public const string PartGreen = "Green";
    public const string PartBlue = "Blue";
    public const string PartRed = "Red";
    public const string PartBig = "Big";
    public const string PartMiddle = "Middle";
    public const string PartSmall = "Small";

    /// <summary>By slot, from the weapon on.</summary>
    public static readonly string[] EquipTypeIcon =
    [
        "E_Frame_State_wuqi", "E_Frame_State_toukui", "E_Frame_State_xianglian",
        "E_Frame_State_xiongjia", "E_Frame_State_xiazhuang", "E_Frame_State_xiezi",
    ];

    /// <summary>By quality, from 1 on.</summary>
    public static readonly string[] MagicRingBook_Quality_BG =
    [
        "M_Frame_Panel_MoJie_Bai", "M_Frame_Panel_MoJie_Lv", "M_Frame_Panel_MoJie_Lan",
        "M_Frame_Panel_MoJie_Zi", "M_Frame_Panel_MoJie_Huang", "M_Frame_Panel_MoJie_Hong",
    ];

    /// <summary>By quality, from 1 on.</summary>
    public static readonly string[] MagicRingBook_Quality_Effect =
        ["M_Icon_Trim_Bai", "M_Icon_Trim_Lv", "M_Icon_Trim_Lan", "M_Icon_Trim_Zi", "M_Icon_Trim_Ju", "M_Icon_Trim_Hong"];

    /// <summary>
    /// The position is what callers pass, so the entries must not be sorted by their numbers: index
    /// 3 means "..._2".
    /// </summary>
    public static readonly string[] Runes_EmptyWeapon_Icon =
    [
        "F_Frame_Icon_Skill_ShuXing_3", "F_Frame_Icon_Skill_ShuXing_4", "F_Frame_Icon_Skill_ShuXing_5",
        "F_Frame_Icon_Skill_ShuXing_2", "F_Frame_Icon_Skill_ShuXing_1",
    ];
}
