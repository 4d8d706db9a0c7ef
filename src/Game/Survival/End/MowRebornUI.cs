/*
 * Offers a fallen hero a revival for a video or diamonds while a countdown runs. Both ways lead to
 * OnMowBattleReliveReq, which revives the hero only when the server agrees; giving up or running
 * out of time reports the defeat instead. isOpen keeps a hidden panel from acting, and isAsking
 * keeps a second request or a surrender from cutting in while one is under way. OnHide lets the
 * run go on, whatever closed the panel.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The hero fell. A video or diamonds bring them back, within a few seconds.</summary>
public sealed class MowRebornUI : BaseUI
{
    private const string VideoSource = "MowReborn";
    private const int FreeCountText = 1051301;
    private const int NotEnoughDiamonds = 1000050;

    private Label countDownTimeText = null!;
    private Label freeCountText = null!;
    private ImageFillProgressBar countDownRing = null!;
    private CurrencyText diamondText = null!;
    private Button consumeDiamondButton = null!;
    private Button watchADButton = null!;
    private Button giveUpButton = null!;

    private long diamondRebornCost;
    private RebornCountdown countdown = null!;
    private bool isOpen;
    private bool isAsking;

    public override void OnCreate()
    {
        countdown = new(countDownTimeText, countDownRing);
        giveUpButton.OnClick.AddListener(OnGiveUpButtonClick);
        watchADButton.OnClick.AddListener(OnWatchADButtonClick);
        consumeDiamondButton.OnClick.AddListener(OnConsumeButtonClick);
    }

    public override void OnShow()
    {
        MowManager.GamePause();
        isOpen = true;
        SetAsking(false);
        countdown.Start();
        var prices = TableDataSystem.GetConstantRow(Constant.NightRevivalPrices)?.IntArray ?? [0];
        // The price follows the number of diamond revivals and stays at the last entry: with [10,
        // 20, 50], counts 0, 1 and 2 cost 10, 20 and 50, and so does 5 cost 50. The array needs at
        // least one entry, as Clamp throws if its upper bound is below the lower.
        diamondRebornCost = prices[Math.Clamp(MowInGameModel.DiamondRebornCount, 0, prices.Length - 1)];
        diamondText.SetCurrencyType(CurrencyType.Diamond);
        diamondText.SetValue((int)diamondRebornCost);
        var isFree = MowInGameModel.ADRebornCount >= 1;
        watchADButton.SceneObject.SetActive(isFree);
        freeCountText.Text = isFree
            ? TextSystem.Format(FreeCountText, MowInGameModel.ADRebornCount, TableDataSystem.GetConstantRow(Constant.NightRevivalsForVideo)?.IntValue)
            : "";
    }

    public override void OnHide()
    {
        isOpen = false;
        RunScreens.GoOn();
    }

    protected override void OnUpdate()
    {
        if (isOpen && countdown.HasEnded()) OnGiveUpButtonClick();
    }

    private void OnGiveUpButtonClick()
    {
        // What is being paid for comes.
        if (!isOpen || isAsking) return;
        MowPlayer.Default?.OnDefeated();
        Close();
    }

    private void OnWatchADButtonClick()
    {
        if (isAsking) return;
        countdown.IsRunning = false;
        MovieModel.StartMovieQuickPlay(hasWatched =>
        {
            // With canCountAfter false, a request that fails after the video leaves the clock
            // stopped.
            if (hasWatched) OnMowBattleReliveReq(ReliveType.ReliveFree, canCountAfter: false);
        }, VideoSource);
    }

    private void OnConsumeButtonClick()
    {
        // IsRunning is read before the request stops the clock, so a failure restores the state
        // from before the tap.
        if (UserInfoModel.Diamond < diamondRebornCost) TipsUIManager.ShowByTextID(NotEnoughDiamonds);
        else OnMowBattleReliveReq(ReliveType.ReliveDiamond, countdown.IsRunning);
    }

    // Nobody runs out of time while the server thinks.
    private void OnMowBattleReliveReq(ReliveType type, bool canCountAfter)
    {
        if (!isOpen || isAsking) return;
        SetAsking(true);
        countdown.IsRunning = false;
        NetworkSystem.Send(new MowBattleReliveReq { Type = type }, data =>
        {
            SetAsking(false);
            // The answer goes into the model even if the panel has been hidden meanwhile; only the
            // hero and the countdown depend on it being open.
            if (data.isSucceed) MowInGameModel.OnMowBattleReliveResp(data.Message<MowBattleReliveResp>());
            if (!isOpen || MowPlayer.Default is not { } hero) return;
            if (!data.isSucceed)
            {
                countdown.IsRunning = canCountAfter;
                return;
            }
            hero.OnReborn();
            Close();
        });
    }

    private void SetAsking(bool asking)
    {
        isAsking = asking;
        foreach (var button in (Button[])[consumeDiamondButton, watchADButton, giveUpButton])
            button.Interactable = !asking;
    }
}
