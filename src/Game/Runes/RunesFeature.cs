using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The runes.</summary>
internal sealed class RunesFeature : GameFeature
{
    public override void Register()
    {
        OnPush<WeaponSlotOutNotify>(static message => RunesModel.InitWeaponRuneGameData(message.WeaponSlotGroup));
        OnPush<BigTalentUpdateNotify>(RunesModel.GeneralRuneUpgrade);
        OnPush<TalentAwardPoolNotify>(RunesModel.InitAwardPool);
    }
}
