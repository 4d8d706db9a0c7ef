namespace Zelk.Tables;

/// <summary>The kinds of entries on the treasury screen.</summary>
public enum TreasuryType
{
    eOther = 0,
    eFirstRecharge = 1,
    eWeekAd = 2,
    eFund = 3,
    eMonthCard = 4,
    eGift = 5,
}
