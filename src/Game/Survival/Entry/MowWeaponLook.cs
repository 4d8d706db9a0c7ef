using Zelk.Graphics;

namespace GameFramework;

/// <summary>How the weapons of the night are called and look.</summary>
/// <param name="Name">A text.</param>
/// <param name="Description">A text.</param>
/// <param name="Color">Of the name's lower edge.</param>
/// <param name="Skill">The skill it begins with, whose icon tells the element.</param>
internal sealed record MowWeaponLook(int Name, int Description, string Color, int Skill)
{
    public static readonly Dictionary<Weapons, MowWeaponLook> All = new()
    {
        [Weapons.Arch] = new(1060004, 1060005, "#8BC5E6", 1001),
        [Weapons.Sword] = new(1060010, 1060011, "#A0A0FF", 1002),
        [Weapons.Spear] = new(1060012, 1060013, "#DAC783", 1003),
        [Weapons.Boomerang] = new(1060006, 1060007, "#ABF993", 1004),
        [Weapons.MagicWand] = new(1060008, 1060009, "#FF7B36", 1005),
    };

    public Sprite? Picture => SpriteAtlasSystem.GetProps(MowPlayer.WeaponIDs[(int)All.First(pair => pair.Value == this).Key - 1]);

    public Sprite? Element => SpriteAtlasSystem.GetSprite($"MowSkill_{Skill}", AtlasName.MowAtlas);
}
