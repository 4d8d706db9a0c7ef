using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A gift that players share: the player's own before it is sent, or one in the world chat.</summary>
public sealed class GiftBoxGameData
{
    public long id;
    public GiftBoxTableData? tableData;

    /// <summary>The player, for a gift of their own.</summary>
    public UserBaseInfo? owner;

    /// <summary>Who sent it, for one in the chat.</summary>
    public UserHeadShowInfo? sender;
    public List<RedPackHistory>? receiverList;

    /// <summary>The player has had a part of it.</summary>
    public bool hasReceived;
    public long expiredTimeMs;

    /// <summary>Kept for the history files, which name it.</summary>
    public int expiredTimer;

    /// <returns>How long it can still be taken: hours, minutes, seconds.</returns>
    public string GetExpireText() => GiftBoxModel.TimeUntil(expiredTimeMs);

    public void RefreshReceived() => hasReceived = receiverList?.Exists(static receiver => receiver.Info?.RoleId == UserInfoModel.RoleID) ?? false;
}
