/*
 * Lists the packs of one group with a countdown to the group's end. Init fetches the packs and
 * refreshes the list, whose rows then read gameDatas by index. A row's tap comes back through Buy.
 * While the page lives, an update from GiftPackModel runs Init again.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>The packs of one group, and how long they stay.</summary>
public sealed class GiftPackPage : BindableBehaviour
{
    private const int WeekGroup = 2000;

    private IReadOnlyList<GiftPackData> gameDatas = [];
    private Label downTime = null!;
    private ListView listView = null!;

    /// <summary>
    /// A group other than 2000 is treated as the month's, both in the countdown and in the name
    /// sent with a purchase.
    /// </summary>
    [Authored] public int GiftPackGroupID { get; set; } = WeekGroup;

    private bool IsWeek => GiftPackGroupID == WeekGroup;

    public void Init()
    {
        EnsureCreated();
        gameDatas = GiftPackModel.GetPacks(GiftPackGroupID);
        listView.Refresh(gameDatas.Count);
    }

    protected override void OnCreated()
    {
        GiftPackModel.Event_GiftGroupUpdate += Init;
        listView.Event_OnCreateScrollViewItem += row => row.GetComponent<GiftItem>()!.Event_OnBuyGiftPack += Buy;
        listView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<GiftItem>()!.Init(gameDatas[index]);
    }

    /// <summary>
    /// The event belongs to the type, not to an instance, so a page left subscribed would be held
    /// and refilled after its end.
    /// </summary>
    protected override void OnDestroyed() => GiftPackModel.Event_GiftGroupUpdate -= Init;

    protected override void OnUpdate()
    {
        if (Countdowns.IsDueFor(downTime)) downTime.SetText(IsWeek ? Countdowns.ToMonday() : Countdowns.Left(TimerSystem.EndOfMonthTimestampMillisecond));
    }

    private void Buy(GiftPackData pack)
    {
        var row = pack.TableData;
        UserInfoModel.Buy(new(row.Price, (GiftPriceType)row.Price_Type, RechargeBuyType.gift, IsWeek ? "WeekGift" : "MonthGift", row.Gift_Recharge, row.ID, row.ID), static data =>
        {
            data.IsGranted();
        });
    }
}
