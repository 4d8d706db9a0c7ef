using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>How strong the player is, all in all.</summary>
public static partial class UserInfoModel
{
    private static bool isBattlePowerHeld;

    /// <summary>Says the old value and the change, which may be 0.</summary>
    public static event Action<long, long>? Event_BattlePowerChanged;

    public static long BattlePower { get; private set; }

    /// <summary>Announces nothing for now: while the data of a login arrives, the models are half old and half new.</summary>
    public static void HoldBattlePower() => isBattlePowerHeld = true;

    /// <summary>Everything is there: announces the whole change at once.</summary>
    public static void ReleaseBattlePower()
    {
        isBattlePowerHeld = false;
        RefreshBattlePower(true);
    }

    /// <summary>Adds up what the models say, and tells the server.</summary>
    public static void RefreshBattlePower(bool isRefreshUI)
    {
        if (isBattlePowerHeld) return;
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
