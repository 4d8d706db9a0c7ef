/*
 * Ties the runes to the rest of the game: three server pushes feed RunesModel, and jumps from
 * modules or conditions open RunesUI on the page they need. Weapon slots lead to the weapon page,
 * talents to the general one.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The runes.</summary>
internal sealed class RunesFeature : GameFeature
{
    public override void Register()
    {
        // The handler gets only the slot group, not the whole message.
        OnPush<WeaponSlotOutNotify>(static message => RunesModel.InitWeaponRuneGameData(message.WeaponSlotGroup));
        OnPush<BigTalentUpdateNotify>(RunesModel.GeneralRuneUpgrade);
        OnPush<TalentAwardPoolNotify>(RunesModel.InitAwardPool);
        Serves(ModuleName.Rune, ModuleName.UniversalRune);
        Badges(RedDotDefine.RunesLevelUpBtn);
        Jump(ModuleName.Rune, RunesUI.ShowWeaponRunes);
        Jump(ModuleName.UniversalRune, RunesUI.ShowGeneralRunes);
        Jump(ConditionType.WeaponSlotLvUpCount1039, static _ => RunesUI.ShowWeaponRunes(), ModuleName.Rune);
        Jump(ConditionType.WeaponSlotTotalLv1040, static _ => RunesUI.ShowWeaponRunes(), ModuleName.Rune);
        Jump(ConditionType.TalentTotalLv1042, static _ => RunesUI.ShowGeneralRunes(), ModuleName.UniversalRune);
    }
}
