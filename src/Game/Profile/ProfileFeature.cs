/*
 * Feeds the server's pushes about the player into UserInfoModel and ties the profile screens to
 * the lobby. Register only records the handlers; they run later, when their messages arrive. The
 * user data push fills the models as a whole, while the smaller pushes each change a part of
 * UserInfoModel.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Who the player is and what the wallet holds.</summary>
internal sealed class ProfileFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Profile, static () => UISystem.Show<UserInfoUI>());
        Badges(RedDotDefine.Avatar);
        Panel<UserProfileUI>(2210);
        OnPush<UserDataNotify>(static message =>
        {
            UserInfoModel.Initialize(message);
            if (!LoginModel.IsReconnected) UnlockAnnouncements.Load();
            MainStageModel.Initialize(true);
            // Comes last, so that the red dots are set up from models that already hold the new
            // data.
            RedDotManager.InitRedDotData();
        });
        OnPush<UpdateUserExpNotify>(UpdateUserExpNotifyHandler);
        OnPush<CurrencyUpdateNotify>(static message => UserInfoModel.UpdateCurrency(message.CurrencyInfoList));
        OnPush<ItemEnergyUpdateNotify>(static message =>
        {
            UserInfoModel.ChangeActionPoint(message.Energy.Count, message.Energy.NextRefreshTimeMs);
            UserInfoModel.RefreshBuyAPLeftCount(message.EnergyBuyCount, message.EnergyFreeCount);
        });
        OnPush<NickNameChangeNotify>(UserInfoModel.ChangeName);
        OnPush<HeadAndFrameNotify>(static message => UserInfoModel.UpdateOwnedAvatar(message.HeadAndFrame));
        OnPush<HeadAndFrameWearNotify>(static message => UserInfoModel.UpdateAvatar(message.HeadId, message.HeadFrameId));
        OnPush<HeadAndFrameChangeNotify>(static message => UserInfoModel.UpdateAvatar(message.Head));
    }

    private static void UpdateUserExpNotifyHandler(UpdateUserExpNotify message)
    {
        // Compared before SetLevelAndExp stores the new level; afterwards the two would be equal.
        var isNewLevel = message.Level != UserInfoModel.Level;
        if (isNewLevel) UnlockAnnouncements.AddLevel(message.Level, message.Rewards);
        // An Exp of 3,000,000,000 is stored as 2,147,483,647, where a bare cast would wrap to a
        // negative number.
        UserInfoModel.SetLevelAndExp(message.Level, (int)Math.Clamp(message.Exp, 0, int.MaxValue));
        if (isNewLevel) RedDotManager.InitRedDotData();
    }
}
