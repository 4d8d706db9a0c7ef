/*
 * Draws the gift for a number of signed days and claims it at a tap. Refresh keeps the day for the
 * click handler; a granted answer changes the status on that day and draws the cell again.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The gift for so many days in all.</summary>
public sealed class SignTotalRewardItem : BindableBehaviour
{
    private PropsRewardItem totalRewardIcon = null!;
    private Label totalDayText = null!;
    private DailySignGameData? gameData;

    public void Refresh(DailySignGameData day)
    {
        EnsureCreated();
        gameData = day;
        if (day.TableData.ExtraItemIDs is { } gift)
            totalRewardIcon.Data = new PropsRewardData(gift.id, gift.count) { status = day.ExtraAwardStatus };
        totalDayText.SetText($"{day.TableData.Day}");
    }

    protected override void OnCreated() => totalRewardIcon.Event_OnItemClick += OnClickItem;

    private bool OnClickItem(PropsBasicItem item)
    {
        // True leaves the tap to the icon when there is nothing to claim; false below means it
        // became a request.
        if (gameData is not { ExtraAwardStatus: ReceiveAwardStatus.CanReceive } day) return true;
        NetworkSystem.Send(new SignReceiveExtraRewardReq { Id = day.TableData.ID }, data =>
        {
            if (!data.IsGranted()) return;
            day.SetExtraAwardStatus(ReceiveAwardStatus.Received);
            Refresh(day);
        });
        return false;
    }
}
