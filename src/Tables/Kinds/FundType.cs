namespace Zelk.Tables;

/// <summary>The kinds of funds.</summary>
public enum FundType
{
    eNone = 0,
    eAdventureFund = 1,
    eSignFund = 2,
}
