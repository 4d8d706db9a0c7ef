using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's own profile, wallet and strength. The server says every amount; the screens hear of each change.</summary>
public static partial class UserInfoModel
{
    static UserInfoModel() => Statics.Register(typeof(UserInfoModel), Clear, Connect, isOfAccount: true);

    public static event Action? Event_NameChanged;

    /// <summary>An item came into the game otherwise than through the bag.</summary>
    public static event Action<int, int>? Event_PropsChanged;

    /// <summary>Ends when the profile has first arrived.</summary>
    public static TaskCompletionSource UserInfoModelInitTcs { get; private set; } = new();

    /// <summary>The player's card, as others see it.</summary>
    public static UserBaseInfo? PlayerBaseInfo { get; set; }

    public static long UUID { get; private set; }

    public static long RoleID { get; private set; }

    /// <summary>The account's password, which binding it to a store needs. Never shown, logged or stored.</summary>
    public static string Password { get; private set; } = "";

    /// <summary>Lets the player order purchases. Never shown, logged or stored.</summary>
    public static string RechargeToken { get; private set; } = "";

    public static string Name { get; private set; } = "";

    public static int RenameCount { get; private set; }

    public static long LastRenameTimestamp { get; private set; }

    /// <summary>
    /// When the player was born, beside their number: every server numbers its players alike, but no two of them were born in the same moment.
    /// </summary>
    public static long BornMs => PlayerBaseInfo?.CreateTimeMs ?? 0;

    public static void SetUUID(long uuid) => UUID = uuid;

    public static void SetID(long uuid, long roleID) => (UUID, RoleID) = (uuid, roleID);

    public static void SetPasswordAndRechargeToken(string password, string rechargeToken) => (Password, RechargeToken) = (password, rechargeToken);

    /// <summary>The key of a value that belongs to this player alone, whatever server the account is on next.</summary>
    public static string GetPlayerKey(string key) => LocalSaveSystem.GetAccountKey($"{key}{RoleID}-{BornMs}");

    /// <summary>Takes over what the server says at login.</summary>
    public static void Initialize(UserDataNotify message)
    {
        if (message.UserInfo is { } info)
        {
            PlayerBaseInfo = info;
            (RoleID, Name) = (info.RoleId, info.Name);
            // Nothing opens or celebrates because a login says what was reached before.
            if (Level == 0) (Level, LevelExp) = (info.Level, info.LevelExp);
            (VIPLevel, VIPExp) = (info.VipLevel, info.VipExp);
            (currentAvatarID, currentAvatarFrameID) = (info.HeadId, info.HeadFrameId);
        }
        UpdateCurrency(message.CurrencyInfo.Where(static entry => entry.CurrencyId != (int)Zelk.Tables.Currency.PlayerExp));
        RunesModel.InitGeneralRuneGameData(message.UserTalent);
        RunesModel.InitWeaponRuneGameData(message.WeaponSlotGroup);
        (RenameCount, LastRenameTimestamp) = (message.RenameCount, message.RenameTimeMs);
        if (message.Energy is { } energy) ChangeActionPoint(energy.Count, energy.NextRefreshTimeMs);
        RefreshBattlePower(true);
        // What was reached while the line was broken is news.
        if (message.UserInfo is { } current) SetLevelAndExp(current.Level, current.LevelExp);
        UserInfoModelInitTcs.TrySetResult();
    }

    public static void ChangeName(NickNameChangeNotify message)
    {
        (Name, RenameCount, LastRenameTimestamp) = (message.NickName, message.RenameCount, message.RenameTimeMs);
        if (PlayerBaseInfo != null) PlayerBaseInfo.Name = Name;
        TipsUIManager.ShowByTextID(1160059);
        Event_NameChanged.Raise();
    }

    public static void ChangePropsInfo(int id, int count) => Event_PropsChanged.Raise(id, count);

    private static void Clear()
    {
        UserInfoModelInitTcs = UserInfoModelInitTcs.Renew();
        PlayerBaseInfo = null;
        (UUID, RoleID, Password, RechargeToken) = (0, 0, "", "");
        (Name, RenameCount, LastRenameTimestamp) = ("", 0, 0);
        ClearWallet();
        (Level, LevelExp, VIPLevel, VIPExp) = (0, 0, 0, 0);
        ClearAvatars();
        ClearBoxes();
        (BattlePower, isBattlePowerHeld) = (0, false);
    }

    private static void Connect()
    {
        UserInfoModelInitTcs = new();
        ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent;
        BagModel.Event_OnPropsCountChanged += OnPropsCountChangedHandler;
        RedDotManager.Event_Refresh += static () =>
        {
            foreach (var box in EquipBoxGameDatas.Values)
                box.RefreshRedDot();
            RedDotInvokeRepeating.instance?.CheckRedDots();
            RefreshAvatarRedDots();
        };
        Event_VIPLevelChanged += RefreshAvatarRedDots;
    }
}
