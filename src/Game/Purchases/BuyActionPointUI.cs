/*
 * Sells energy in two ways, each with its own limit. A button handler checks the limit, sends its
 * request and hands the reply to Take, which raises the used count, announces the points and lets
 * icons fly to the top bar. The points are counted as the icons land. While the window is shown, a
 * change of the counts calls RefreshCounts, which rewrites the labels and locks a button whose
 * limit is reached.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>Energy for diamonds or for a video, a few times a day.</summary>
public sealed class BuyActionPointUI : BaseUI
{
    private const int LeftPurchasesText = 1140608;
    private const int LeftVideosText = 1140609;

    // Icons fly in this size.
    private const float FlyingIconWidth = 80;

    private Button closeButton = null!;
    private Button maskButton = null!;
    private Button costDiamondButton = null!;
    private Button watchADButton = null!;
    private Label diamondValueText = null!;
    private Label diamondAPCountText = null!;
    private Label adAPCountText = null!;
    private Label restBuyAPCountText = null!;
    private Label restWatchADCountText = null!;
    private Transform buyActionPointModel = null!;
    private Transform adActionPointModel = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        maskButton.OnClick.AddListener(Close);
        costDiamondButton.OnClick.AddListener(BuyForDiamonds);
        watchADButton.OnClick.AddListener(GainForVideo);
        diamondAPCountText.SetText($"+{GameConfig.GetDiamondAPValue()}");
        adAPCountText.SetText($"+{GameConfig.GetADAPValue()}");
    }

    public override void OnShow()
    {
        // Refreshed by hand first, because the event only reports changes from here on.
        RefreshCounts();
        UserInfoModel.Event_BuyActionPointLeftCountChanged += RefreshCounts;
    }

    public override void OnHide() => UserInfoModel.Event_BuyActionPointLeftCountChanged -= RefreshCounts;

    public override void OnLanguageChange() => RefreshCounts();

    /// <summary>
    /// Covers a window that is destroyed without being hidden; removing a handler that is no longer
    /// there does nothing.
    /// </summary>
    protected override void OnDestroyed() => UserInfoModel.Event_BuyActionPointLeftCountChanged -= RefreshCounts;

    private void RefreshCounts()
    {
        diamondValueText.Text = UIHelper.GetPriceTxt(new((int)Currency.Diamond, GameConfig.GetBuyAPCostDiamondCount()));
        restBuyAPCountText.Text = Left(LeftPurchasesText, GameConfig.GetMaxBuyAPCount(), UserInfoModel.DiamondBuyAPCount);
        restWatchADCountText.Text = Left(LeftVideosText, GameConfig.GetMaxADAPCount(), UserInfoModel.ADBuyAPCount);
        costDiamondButton.Interactable = UserInfoModel.DiamondBuyAPCount < GameConfig.GetMaxBuyAPCount();
        watchADButton.Interactable = UserInfoModel.ADBuyAPCount < GameConfig.GetMaxADAPCount();
    }

    /// <summary>
    /// With 5 allowed and 2 used this gives 3 and 5. With 7 used it gives 0 and 5, since a limit
    /// may be lower than what was used.
    /// </summary>
    private static string Left(int text, int most, int used) =>
        TextSystem.Format(text, $"<color=#1FD9A2>{Math.Max(most - used, 0)}</color>", $"<color=#1FD9A2>{most}</color>");

    private void BuyForDiamonds()
    {
        // Checked here as well as in RefreshCounts, so a click goes by the counts of this moment
        // and not by the button's last state.
        if (UserInfoModel.DiamondBuyAPCount >= GameConfig.GetMaxBuyAPCount()) return;
        if (UserInfoModel.Diamond < GameConfig.GetBuyAPCostDiamondCount())
        {
            UISystem.Show<CoinUI>();
            return;
        }
        NetworkSystem.Send(new BuyEnergyReq(), data =>
            Take(data, 1, 0, GameConfig.GetDiamondAPValue(), buyActionPointModel));
    }

    private void GainForVideo()
    {
        if (UserInfoModel.ADBuyAPCount >= GameConfig.GetMaxADAPCount()) return;
        MovieModel.StartMoviePlay(isWatched =>
        {
            // A video that was broken off sends nothing and uses up no turn.
            if (isWatched) NetworkSystem.Send(new GainEnergyByWatchVedioReq(), data => Take(data, 0, 1, GameConfig.GetADAPValue(), adActionPointModel));
        }, source: "BuyActionPoint");
    }

    private static void Take(NetworkGameData data, int bought, int watched, int points, Transform from)
    {
        // A refused reply or a repeated one must not raise the counts or the points again.
        if (!data.IsGranted() || data.IsRepeated) return;
        // RefreshBuyAPLeftCount takes totals, not differences, so the turn just used is added to
        // the present counts; bought and watched are 1 and 0, or 0 and 1.
        UserInfoModel.RefreshBuyAPLeftCount(UserInfoModel.DiamondBuyAPCount + bought, UserInfoModel.ADBuyAPCount + watched);
        // Announced before any icon flies, because CountActionPoints follows for the same points,
        // here or on landing.
        UserInfoModel.AwaitActionPoints(points);
        if (UISystem.Get<PlayerInfoPropsUI>()?.PlaceOf(Currency.ActionPoint) is not { } bar)
        {
            // Without a bar to fly to no icon would land, so the points are counted at once.
            UserInfoModel.CountActionPoints(points);
            return;
        }
        // The callback counts what its own icon carries, not the whole sum. The last argument fits
        // the icon to the bar: a bar 40 wide gives 40 / 80 = 0.5.
        TipFlyManager.PlayMultipleFly((int)Currency.ActionPoint, points, from.Position, bar.Position, TipFlyType.UIToUI,
            static icon => UserInfoModel.CountActionPoints(icon.count), 1, bar.Width / FlyingIconWidth);
    }
}
