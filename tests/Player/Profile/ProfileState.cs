/*
 * Writes the player's name, level, power, VIP level, pictures and currencies as text lines. Each
 * value of Currency gets a line, so a new one shows up by itself; avatar, frame or card data that
 * is still null leaves a blank instead of throwing.
 */
using Zelk.Tables;
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class ProfileState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        $"{UserInfoModel.RoleID} {UserInfoModel.Name} level {UserInfoModel.Level} exp {UserInfoModel.LevelExp} power {UserInfoModel.BattlePower}",
        $"renamed {UserInfoModel.RenameCount} {UserInfoModel.LastRenameTimestamp} VIP {VipModel.VipLevel} {UserInfoModel.VIPLevel}",
        $"head {UserInfoModel.AvatarData?.id} frame {UserInfoModel.AvatarFrameData?.id} card {UserInfoModel.PlayerBaseInfo?.Name} {UserInfoModel.PlayerBaseInfo?.HeadId}",
        .. Enum.GetValues<Currency>().Select(currency => $"{currency} {UserInfoModel.AmountOf(currency)}"),
        .. UserInfoModel.AllAvatarDataList.Concat(UserInfoModel.AllAvatarFrameDataList).Select(avatar => $"avatar {avatar.id} {avatar.isUnlocked} {avatar.unlockProgressText}"),
    ];
}
