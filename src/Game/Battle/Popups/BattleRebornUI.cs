/*
 * Keeps the battle paused while the player decides how a fallen hero comes back. OnShow reads the
 * prices, shows the ways on offer and starts the countdown. A click stops the countdown and leads,
 * through Consume or the video's callback, to Pay, which asks the server. Only its consent books
 * the revival, revives the hero and closes the window. A refused way is hidden, and when none is
 * left or the time is over, OnGiveUpButtonClick ends the offer. The fields isOpen and isPaying
 * guard these paths against late answers and double clicks.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Offers to revive the hero, once in a battle and for a few seconds.</summary>
public sealed class BattleRebornUI : BattlePopup
{
    private const string VideoSource = "BattleReborn";
    private const int FreeCountText = 1051301;
    private const int NotEnoughDiamonds = 1931001;
    private const int NotEnoughCoins = 1931002;

    private Label countDownTimeText = null!;
    private Label freeCountText = null!;
    private ImageFillProgressBar countDownRing = null!;
    private CurrencyText coinText = null!;
    private CurrencyText diamondText = null!;
    private Button consumeCoinButton = null!;
    private Button consumeDiamondButton = null!;
    private Button watchADButton = null!;
    private Button giveUpButton = null!;

    // What the server has refused in this offer.
    private readonly HashSet<ReliveType> refused = [];

    /// <summary>
    /// Both costs are read once in OnShow, so the price on the button is the one the click is
    /// checked against.
    /// </summary>
    private long coinRebornCost;
    private long diamondRebornCost;
    private RebornCountdown countdown = null!;

    // Answers that come after the offer is over change nothing.
    private bool isOpen;
    /// <summary>
    /// True from the request until its answer; giving up is locked as well as paying.
    /// </summary>
    private bool isPaying;

    private static bool IsTaught => GuideSystem.CurrentGuideData is { name: GuideSection.Reborn, IsEnd: false };

    public override void OnCreate()
    {
        countdown = new(countDownTimeText, countDownRing);
        giveUpButton.OnClick.AddListener(OnGiveUpButtonClick);
        watchADButton.OnClick.AddListener(OnWatchADButtonClick);
        consumeDiamondButton.OnClick.AddListener(OnConsumeButtonClick);
        consumeCoinButton.OnClick.AddListener(OnCoinConsumeButtonClick);
    }

    public override void OnShow()
    {
        // Only the pause is held. The stick is left as it is, so OnHide doesn't give it back
        // either.
        HoldPause();
        isOpen = true;
        // OnHide doesn't unlock the buttons, so a payment unanswered at that time would leave them
        // locked here.
        SetPaying(false);
        countdown.Start();
        diamondRebornCost = GameConfig.GetRebornCostDiamond(BattleModel.DiamondRebornLeftCount);
        diamondText.SetCurrencyType(CurrencyType.Diamond);
        diamondText.SetValue((int)diamondRebornCost);
        coinRebornCost = GameConfig.GetRebornCostCoin(BattleModel.CoinRebornLeftCount);
        coinText.SetCurrencyType(CurrencyType.LifeCoin);
        coinText.SetValue((int)coinRebornCost);
        freeCountText.Text = TextSystem.Format(FreeCountText, BattleModel.ADRebornLeftCount, GameConfig.GetADRebornMaxCount());
        // Must come before ShowWays, or a way refused in an earlier offer would stay hidden in
        // this one.
        refused.Clear();
        ShowWays();
        if (!GuideSystem.IsGuideEnd(GuideSection.MainStageBattle))
        {
            HideLesson();
        }
        else if (!GuideSystem.IsGuideEnd(GuideSection.Reborn))
        {
            // Whatever else is being taught can wait.
            GuideSystem.Stage?.Hide();
            GuideSystem.UnlockGuide(GuideSection.Reborn, false);
            GuideSystem.Check();
        }
        // Removing first keeps the subscription single, even if the window is shown twice without
        // hiding.
        UISystem.Event_UIHide -= UISystem_Event_UIHide;
        UISystem.Event_UIHide += UISystem_Event_UIHide;
    }

    public override void OnHide()
    {
        isOpen = false;
        // Whoever answered otherwise than shown has learnt it too.
        if (IsTaught) GuideSystem.FinishCurrentGuide();
        ReleasePause();
        UISystem.Event_UIHide -= UISystem_Event_UIHide;
        ShowLesson();
    }

    /// <summary>The video is over. The tutorial gives a revival without one.</summary>
    public void OnWatchADCallback(bool succeed)
    {
        // Pay checks again that the offer is open. Without a finished video the countdown goes on
        // with the seconds it had left.
        if (succeed) Pay(ReliveType.ReliveFree, BattleModel.UseADReborn);
        else countdown.IsRunning = true;
    }

    public void OnDiamondShopClose() => countdown.IsRunning = true;

    // The tutorial explains in its own time.
    protected override void OnUpdate()
    {
        // IsTaught is tested first because HasEnded also takes time off. The offer ends one second
        // after zero: "0s" stands while the rest is between 0 and -1.
        if (!IsTaught && countdown.HasEnded()) OnGiveUpButtonClick();
    }

    /// <returns>Whether there are any.</returns>
    private bool ShowWays()
    {
        var ways = BattleModel.RebornWays.Except(refused).ToList();
        watchADButton.SceneObject.SetActive(ways.Contains(ReliveType.ReliveFree));
        consumeCoinButton.SceneObject.SetActive(ways.Contains(ReliveType.ReliveItem));
        consumeDiamondButton.SceneObject.SetActive(ways.Contains(ReliveType.ReliveDiamond));
        return ways.Count > 0;
    }

    /// <summary>
    /// Shared by the button, the end of the countdown, a price too high and a refusal that leaves
    /// no way.
    /// </summary>
    private void OnGiveUpButtonClick()
    {
        // What is being paid for comes.
        if (!isOpen || isPaying) return;
        Close();
        BattleManager.HeroEntity?.GiveupReborn();
    }

    private void OnWatchADButtonClick()
    {
        if (isPaying) return;
        // Without this the time could run out behind the video.
        countdown.IsRunning = false;
        if (IsTaught) OnWatchADCallback(true);
        else MovieModel.StartMoviePlay(OnWatchADCallback, source: VideoSource);
    }

    private void OnConsumeButtonClick() =>
        Consume(UserInfoModel.Diamond >= diamondRebornCost, NotEnoughDiamonds, ReliveType.ReliveDiamond, BattleModel.UseDiamondReborn);

    private void OnCoinConsumeButtonClick() =>
        Consume(UserInfoModel.LifeCoin >= coinRebornCost, NotEnoughCoins, ReliveType.ReliveItem, BattleModel.UseCoinReborn);

    /// <summary>
    /// Too little currency doesn't return to the choice: the player gets the message and the offer
    /// is given up. The action in use runs only after the server has agreed.
    /// </summary>
    private void Consume(bool isEnough, int refusal, ReliveType type, Action use)
    {
        if (isPaying) return;
        countdown.IsRunning = false;
        if (isEnough)
        {
            Pay(type, use);
            return;
        }
        TipsUIManager.ShowByTextID(refusal);
        OnGiveUpButtonClick();
    }

    private void Pay(ReliveType type, Action use)
    {
        // The hero is captured here, so the answer revives the one for whom the request was sent.
        if (!isOpen || isPaying || BattleManager.HeroEntity is not { } hero) return;
        SetPaying(true);
        // Health above 2147483647 is capped so that the cast can't overflow.
        var health = (int)Math.Min(hero.entityData.MaxHP, int.MaxValue);
        NetworkSystem.Send(new BattleReliveReq { Type = type, Hp = health }, data =>
        {
            // Comes before the checks below, since OnGiveUpButtonClick does nothing while isPaying
            // is set.
            SetPaying(false);
            if (!isOpen) return;
            if (!data.isSucceed)
            {
                // The player chooses again, without haste, among what is left.
                if (data.responseCode != NetworkSystem.NotAnswered) refused.Add(type);
                // A way that merely got no answer isn't in the refused set and can be tried again.
                if (!ShowWays()) OnGiveUpButtonClick();
                return;
            }
            use();
            hero.Reborn();
            Close();
        });
    }

    private void SetPaying(bool paying)
    {
        isPaying = paying;
        foreach (var button in (Button[])[consumeCoinButton, consumeDiamondButton, watchADButton, giveUpButton])
            button.Interactable = !paying;
    }

    private void UISystem_Event_UIHide(BaseUI panel)
    {
        // Resumes the countdown where it stood; the hiding of other panels doesn't touch it.
        if (panel is PrivilegeUI) countdown.IsRunning = true;
    }
}
