/*
 * Writes the steps of the adventure funds, with free and bought rewards apart, and the days of the
 * sign fund as text lines.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class FundState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        .. FundModel.AdventureFundGameDataDic.Values.SelectMany(static steps => steps).Select(static step => $"fund step {step.ID} {step.FreeReceiveStatus} {step.BuyReceiveStatus}"),
        .. FundModel.SignFundGameDataDic.Values.Select(static day => $"fund day {day.ID} {day.ReceiveStatus}"),
    ];
}
