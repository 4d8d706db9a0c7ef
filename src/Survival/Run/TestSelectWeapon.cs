using Zelk.Platform;

namespace GameFramework;

/// <summary>Chooses a weapon and a chapter before anything asks for them, to try them out.</summary>
public sealed class TestSelectWeapon : Component
{
    [Authored] public Weapons Weapon { get; set; } = Weapons.Arch;

    [Authored] public int ChapterId { get; set; } = 1001;

    protected override void OnCreated()
    {
        Preferences.Set(ConstManager.MowSelectWeaponKey, (int)Weapon);
        Preferences.Set(ConstManager.MowChapterIdSelect, ChapterId);
    }
}
