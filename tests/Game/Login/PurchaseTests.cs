/*
 * Buys recharge packs while restores of unfinished orders cross them, once within a session and
 * once over a restart. PaymentSystem takes a purchase only after the first restore, so the tests
 * wait for CanStartPurchase before they buy. Coins are the proof that an order was delivered
 * neither twice nor not at all.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Login;

public sealed class PurchaseTests : PlayTest
{
    [Fact]
    public void A_purchase_that_a_restore_runs_into_is_paid_and_delivered_once()
    {
        HostCallNative.Host = new DesktopHost { Logins = [AccountPlatform.Google] };
        PlayAsGuest();
        Until("the first restore", () => PaymentSystem.CanStartPurchase);
        var row = TableDataSystem.GetSingleRechargeTableData(1)!;

        PaymentSystem.StartPurchase(row);
        Until("the order", () => PaymentSystem.CurrentItem.orderID.Length > 0);
        // The order has its ID but the purchase is still running, which is the moment when both
        // could deliver it.
        PaymentSystem.BeginRestore();

        Until("the end", () => PaymentSystem.CanStartPurchase && UISystem.IsOpen<ConfirmUI>());
        Assert.Equal(row.Coin, UserInfoModel.Coin);
        // Nothing is left for the next start.
        PaymentSystem.BeginRestore();
        Until("the end", () => !PaymentSystem.IsRestoring);
        // The text looked for says that an unfinished order was found.
        Assert.DoesNotContain(Log.TakeLast(5), line => line.Contains("发现未完成的订单"));

        // Who has paid is asked to bind the account; the answer of the host signs the same player in from then on.
        LocalSaveSystem.SaveMusicVolume(0.25f);
        Press<ConfirmUI>("confirmButton");
        Until("the account", () => LoginModel.AccountPlatform == AccountPlatform.Google);
        // The volume was saved before the account was bound; reading it back shows that the local
        // save still belongs to this player.
        Assert.Equal(0.25f, LocalSaveSystem.LoadMusicVolume());
    }

    [Fact]
    public void An_order_from_before_a_restart_leaves_the_next_purchase_alone()
    {
        PlayAsGuest();
        Until("the first restore", () => PaymentSystem.CanStartPurchase);
        var (first, second) = (TableDataSystem.GetSingleRechargeTableData(1)!, TableDataSystem.GetSingleRechargeTableData(2)!);
        PaymentSystem.StartPurchase(first);
        Until("the order", () => PaymentSystem.CurrentItem.orderID.Length > 0);

        // Starting again here leaves the first order open, so the restore after the login has to
        // deliver it.
        Start();
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the end of the restore", () => PaymentSystem.RechargeServerHost.Length > 0 && IsInLobby && !PaymentSystem.IsRestoring);
        PaymentSystem.StartPurchase(second);
        Until("the end", () => PaymentSystem.CanStartPurchase);
        // The first pack came through the restore and the second through its purchase, so both
        // amounts must be there.
        Assert.Equal(first.Coin + second.Coin, UserInfoModel.Coin);
    }
}
