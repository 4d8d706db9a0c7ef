/*
 * Binds the server's push commands to the models that hold the player's state. Initailize must run
 * before the first push is expected; it registers some handlers itself and leaves the rest to four
 * methods grouped by feature. On wraps a handler so that it gets a decoded message, and only from
 * a push that succeeded. The system hint goes round that wrapper because it matters only on
 * failure. No state is kept here: handlers pass the data on, and two of them also raise a flag in
 * LoginModel.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;

namespace GameFramework;

/// <summary>What becomes of the pushes, by which the server tells the player's whole state at login and every change after it.</summary>
public static class ServerPushMessages
{
    /// <summary>Registers the pushes; those of features that are not there yet are only logged.</summary>
    public static void Initailize()
    {
        On<HeroInfoNotify>(GameProtocolNumber.CmdHeroInfoNotify, static message =>
        {
            HeroModel.Init(message);
            // Raised after HeroModel.Init, so code that sees the flag finds the heroes loaded.
            LoginModel.GetHeroInfo = true;
        });
        On<UserDataNotify>(GameProtocolNumber.CmdUserDataNotify, static message =>
        {
            UserInfoModel.Initialize(message);
            MainStageModel.Initialize(true);
            // Comes after both models are filled, so what it reads from them is already the new
            // state.
            RedDotManager.InitRedDotData();
        });
        On<UpdateUserExpNotify>(GameProtocolNumber.CmdUpdateUserExpNotify, UpdateUserExpNotifyHandler);
        On<RedSlotNotify>(GameProtocolNumber.CmdRedSlotNotify, RedDotManager.ServerNotifyRedDotChangeState);
        On<ClientDataUpdateNotify>(GameProtocolNumber.CmdClientDataUpdateNotify, ClientDataHandler);
        RegisterBag();
        RegisterProfile();
        RegisterGrowth();
        RegisterSession();
    }

    /// <summary>
    /// For gems, boxes and stuff the count in the push goes to SetPropsCount as it is; nothing is
    /// added to an earlier count here.
    /// </summary>
    private static void RegisterBag()
    {
        On<ItemGemUpdateNotify>(GameProtocolNumber.CmdItemGemUpdateNotify,
            static message => BagModel.SetPropsCount(message.Item.Id, message.Item.ItemId, message.Item.Count));
        On<ItemBoxUpdateNotify>(GameProtocolNumber.CmdItemBoxUpdateNotify,
            static message => BagModel.SetPropsCount(message.Item.Id, message.Item.ItemId, message.Item.Count));
        On<ItemStuffUpdateNotify>(GameProtocolNumber.CmdItemStuffUpdateNotify,
            static message => BagModel.SetPropsCount(message.Item.Id, message.Item.ItemId, message.Item.Count));
        On<ItemEquipUpdateNotify>(GameProtocolNumber.CmdItemEquipUpdateNotify, static message =>
        {
            // Equipment has no count in the push, so a piece is either there or not. The one IsAdd
            // flag holds for the whole list: three pieces with IsAdd false set three counts to 0.
            foreach (var piece in message.Item)
                BagModel.SetPropsCount(piece.Id, piece.ItemId, message.IsAdd ? 1 : 0);
        });
        On<SelectBoxNotify>(GameProtocolNumber.CmdSelectBoxNotify, static message => BagModel.InitSelectBoxes(message.SelectBoxes));
        On<SelectBoxUpdateNotify>(GameProtocolNumber.CmdSelectBoxUpdateNotify, static message => BagModel.SetSelectBox(message.SelectBox));
        On<ShowGainItemsNotify>(GameProtocolNumber.CmdShowGainItemsNotify, static message => TipsUIManager.SetTipsItemDatas(message.Item));
        On<OpenEquipBoxNotify>(GameProtocolNumber.CmdOpenEquipBoxNotify, static message => UserInfoModel.InitEquipBoxData(message.EquipBoxes));
    }

    private static void RegisterProfile()
    {
        On<CurrencyUpdateNotify>(GameProtocolNumber.CmdCurrencyUpdateNotify, static message => UserInfoModel.UpdateCurrency(message.CurrencyInfoList));
        On<ItemEnergyUpdateNotify>(GameProtocolNumber.CmdItemEnergyUpdateNotify, static message =>
        {
            // One push carries two separate things: the points with the time of their next
            // refresh, and the counts for buying energy.
            UserInfoModel.ChangeActionPoint(message.Energy.Count, message.Energy.NextRefreshTimeMs);
            UserInfoModel.RefreshBuyAPLeftCount(message.EnergyBuyCount, message.EnergyFreeCount);
        });
        On<NickNameChangeNotify>(GameProtocolNumber.CmdNickNameChangeNotify, UserInfoModel.ChangeName);
        On<HeadAndFrameNotify>(GameProtocolNumber.CmdHeadAndFrameNotify, static message => UserInfoModel.UpdateOwnedAvatar(message.HeadAndFrame));
        On<HeadAndFrameWearNotify>(GameProtocolNumber.CmdHeadAndFrameWearNotify,
            static message => UserInfoModel.UpdateAvatar(message.HeadId, message.HeadFrameId));
        On<HeadAndFrameChangeNotify>(GameProtocolNumber.CmdHeadAndFrameChangeNotify, static message => UserInfoModel.UpdateAvatar(message.Head));
        On<UpdateVipNotify>(GameProtocolNumber.CmdUpdateVipNotify, VipModel.UpdateVipData);
        On<CardNotify>(GameProtocolNumber.CmdCardNotify, MonthCardModel.UpdateMonthCardData);
        On<BattleSweepingNotify>(GameProtocolNumber.CmdBattleSweepingNotify, MainStageModel.RefreshSweepNotify);
    }

    private static void RegisterGrowth()
    {
        On<RingInfoNotify>(GameProtocolNumber.CmdRingInfoNotify, static message =>
        {
            MagicRingModel.Initalize(message);
            // Set last, as with the heroes, so that the flag means the rings can be read.
            LoginModel.GetMagicRingInfo = true;
        });
        On<RingInfoUpdateNotify>(GameProtocolNumber.CmdRingInfoUpdateNotify, MagicRingModel.UpdateRingInfo);
        On<RingBoxNotify>(GameProtocolNumber.CmdRingBoxNotify, MagicRingModel.InitRingBox);
        On<WeaponSlotOutNotify>(GameProtocolNumber.CmdWeaponSlotOutNotify, static message => RunesModel.InitWeaponRuneGameData(message.WeaponSlotGroup));
        On<BigTalentUpdateNotify>(GameProtocolNumber.CmdBigTalentUpdateNotify, RunesModel.GeneralRuneUpgrade);
        On<TalentAwardPoolNotify>(GameProtocolNumber.CmdTalentAwardPoolNotify, RunesModel.InitAwardPool);
    }

    private static void RegisterSession()
    {
        On<LogoutNotify>(GameProtocolNumber.CmdLogoutNotify, LogoutNotifyHandler);
        // This push is no keep-alive: when it arrives the client disconnects, giving as its reason
        // that the server found the heartbeat lost.
        On<HeartBeatNotify>(GameProtocolNumber.CmdHeartBeatNotify, static _ => NetworkSystem.Disconnect("服务端检测心跳断开"));
        // Registered without On, which would drop just the failed pushes that this handler is for.
        // The response code selects the text to show.
        NetworkSystem.RegisterServerPushMessageCallback(GameProtocolNumber.CmdSysHintNotify, static data =>
        {
            if (!data.isSucceed) TipsUIManager.ShowTipsByCodeID(data.responseCode);
        });
    }

    // A push that says that something failed brings no state.
    private static void On<T>(GameProtocolNumber cmd, Action<T> handler) where T : class, IMessage =>
        NetworkSystem.RegisterServerPushMessageCallback(cmd, data =>
        {
            // T alone decides what the payload is decoded as, so a registration must pair a
            // command number with its own message type.
            if (data.isSucceed) handler(data.Message<T>());
        });

    private static void UpdateUserExpNotifyHandler(UpdateUserExpNotify message)
    {
        // Compared before SetLevelAndExp is given the new level; afterwards the difference could
        // no longer be seen. Going from level 7 to 8 gives true, gaining experience within level 7
        // gives false.
        var isNewLevel = message.Level != UserInfoModel.Level;
        if (isNewLevel) UnlockAnnouncements.AddLevel(message.Level, message.Rewards);
        // Clamped before the cast, so that 3,000,000,000 becomes 2,147,483,647 instead of wrapping
        // round to a negative number.
        UserInfoModel.SetLevelAndExp(message.Level, (int)Math.Clamp(message.Exp, 0, int.MaxValue));
        // The dots are worked out again only on a new level, and only once the new level has been
        // set.
        if (isNewLevel) RedDotManager.InitRedDotData();
    }

    private static void ClientDataHandler(ClientDataUpdateNotify message)
    {
        // Entries of other data types are passed over without effect.
        foreach (var entry in message.ClientData)
            if (entry.DataType == ClientDataType.ModuleUnlock)
                ModuleUnlockSystem.LoadServerData(entry.Data);
    }

    /// <summary>
    /// Only types 1 to 3 have a reason. With another type LoginModel isn't called, so a reason it
    /// already has isn't replaced by None.
    /// </summary>
    private static void LogoutNotifyHandler(LogoutNotify message)
    {
        var reason = message.Type switch
        {
            1 => DisconnectReason.Banned,
            2 => DisconnectReason.AccountLoginByAnother,
            3 => DisconnectReason.Kickout,
            _ => DisconnectReason.None,
        };
        if (reason != DisconnectReason.None) LoginModel.SetDisconnectReasaon(reason);
    }
}
