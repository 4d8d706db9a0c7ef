using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>How strong the player is, all in all.</summary>
public static partial class UserInfoModel
{
    /// <summary>Says the old value and the change, which may be 0.</summary>
    public static event Action<long, long>? Event_BattlePowerChanged;

    public static long BattlePower { get; private set; }

    /// <summary>Adds up what the models say, and tells the server.</summary>
    public static void RefreshBattlePower(bool isRefreshUI)
    {
        var old = BattlePower;
        BattlePower = EquipModel.BattlePower + HeroModel.BattlePower + MagicRingModel.BattlePower + RunesModel.BattlePower;
        CommitPlayerPowerRecord();
        if (isRefreshUI) Event_BattlePowerChanged.Raise(old, BattlePower - old);
    }

    public static void CommitPlayerPowerRecord()
    {
        if (NetworkSystem.IsOpen) NetworkSystem.Send(new RecordPlayerPowerReq { Power = BattlePower });
    }
}
