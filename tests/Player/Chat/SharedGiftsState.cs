/*
 * Writes the gift boxes to share and those received as text lines; a missing table row or receiver
 * list leaves a blank.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class SharedGiftsState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        .. GiftBoxModel.UnsendGiftBoxDataList.Select(static gift => $"gift to share {gift.id} {gift.tableData?.ID}"),
        .. GiftBoxModel.ReceiveGiftBoxDataList.Select(static gift => $"shared gift {gift.id} {gift.hasReceived} {gift.receiverList?.Count}"),
    ];
}
