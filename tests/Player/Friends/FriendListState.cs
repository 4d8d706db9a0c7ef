/*
 * Writes each friend's role id and last energy gift time as one text line.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class FriendListState : IFeatureState
{
    public IEnumerable<string> Describe() => FriendModel.FriendDataList.Select(static friend => $"friend {friend.PlayerShowInfo.RoleId} {friend.LastGiftEnergyTimeMs}");
}
