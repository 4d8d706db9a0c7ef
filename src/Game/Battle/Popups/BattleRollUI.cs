/*
 * Runs a wheel of six slots in two rounds, on top of the animation in BasicRollUI. OnShow fills
 * the slots, and the free round lands without a given result, after which OnRollAnimationComplete
 * teaches the skill. If videos are left, the wheel turns to prizes, where a finished video sends a
 * request and the server's answer names the slot. The prize icons then fly to the currency bar and
 * raise the wallet on landing. The field state tells both rounds apart, and ShowButtons decides
 * which step the player can take next.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A wheel in a battle's room: it gives a skill for nothing, and then a prize for a video.</summary>
public sealed class BattleRollUI : BasicRollUI
{
    private const string VideoSource = "BattleRoll";
    private const int SlotCount = 6;
    private const int SkillTitle = 1051118;
    private const int PrizeTitle = 1051120;
    private const int LeftCountText = 1051121;

    // Icons fly in this size.
    private const float FlyingIconWidth = 80;

    private readonly List<BattleRollSkillTableData> allSkillList = [];
    private readonly List<SkillNameItem> skillItemList = [];
    private readonly List<PropsCountItem> propsCountItemList = [];

    private Label titleText = null!;
    private Label adLeftCountText = null!;
    private SceneObject skillItemContainer = null!;
    private SceneObject propsItemContainer = null!;
    private Transform tip = null!;
    private Button freeRollButton = null!;
    private Button adRollButton = null!;
    private Button giveUpButton = null!;
    private Button skipButton = null!;
    private Button switchToADButton = null!;
    private Button closeButton = null!;
    [Authored] private List<Image> skillImageList = [];
    [Authored] private List<Image> propsImageList = [];

    private State state;
    private int rewardIndex;
    /// <summary>
    /// Kept from the server's answer until the wheel has stopped, when PlayGetRewardAnimation pays
    /// it out.
    /// </summary>
    private IReadOnlyList<ItemProtocol> rewardList = [];
    private bool isSkipToResult;
    private bool isOpen;
    /// <summary>
    /// Set when the prize is requested and cleared only by OnShow, so one opening gives at most one
    /// prize roll.
    /// </summary>
    private bool isAsking;

    // The login has brought the prize before its icons have landed.
    private bool isCounted;

    public enum State
    {
        RollSkill = 0,
        RollProps = 1,
    }

    public override void OnCreate()
    {
        freeRollButton.OnClick.AddListener(OnFreeRollButtonClick);
        adRollButton.OnClick.AddListener(OnADRollButtonClick);
        giveUpButton.OnClick.AddListener(OnCloseButtonClick);
        skipButton.OnClick.AddListener(OnSkipButtonClick);
        closeButton.OnClick.AddListener(OnCloseButtonClick);
        switchToADButton.OnClick.AddListener(OnSwitchToADButtonClick);
        // The order of the children becomes the slot index, which must match the places on the
        // wheel. Children without the component are passed over and take no index.
        foreach (var slot in skillItemContainer.Transform.Children)
            if (slot.SceneObject.GetComponent<SkillNameItem>() is { } skill) skillItemList.Add(skill);
        foreach (var slot in propsItemContainer.Transform.Children)
            if (slot.SceneObject.GetComponent<PropsCountItem>() is { } prize) propsCountItemList.Add(prize);
    }

    public override void OnShow()
    {
        HoldPause();
        BattleManager.EnableJoy(false);
        (isOpen, isAsking) = (true, false);
        ChangeToRollSkill();
        // A working copy from which the drawn rows are taken, refilled at each opening.
        allSkillList.Clear();
        allSkillList.AddRange(TableDataSystem.GetAllBattleRollSkillTableData());
        var prizes = MainStageModel.CurrentSubStageGameData?.AdTurn ?? [];
        for (var i = 0; i < SlotCount; i++)
        {
            if (allSkillList.Count > 0)
            {
                // Draws without putting back: ChooseUseful narrows the rows still left, one is
                // picked and then removed, so no row fills two slots. With fewer than six rows the
                // last slots keep what they showed.
                var useful = BattleModel.ChooseUseful(allSkillList, static row => row.SkillID);
                var drawn = useful[GameLogic.Random(0, useful.Count)];
                skillItemList[i].SkillID = drawn.SkillID;
                allSkillList.Remove(drawn);
            }
            // Prizes keep the order of the stage's list, and slots beyond its end are left
            // untouched.
            if (i < prizes.Count) propsCountItemList[i].Data = PropsCountData.GetOne(prizes[i].id, prizes[i].value);
        }
    }

    public override void OnHide()
    {
        // From here on, a finished video or a server's answer no longer starts anything.
        isOpen = false;
        StopRoll();
        ReleasePause();
        // Without a hero there is no one to steer and no door to check, but the pause has been
        // released by then.
        if (BattleManager.HeroEntity == null) return;
        BattleManager.EnableJoy(true);
        BattleManager.RoomGenerate.CheckToOpenDoor(0);
    }

    protected override void OnInit()
    {
        (itemCount, pointerCount, fixedRoundCount, animationDuration) = (SlotCount, 1, 3, 6);
        CalculateFieldValue();
    }

    /// <summary>
    /// Turns the tip to the slot under the pointer, 60 degrees for each: slot 2 gives -2 * 360 / 6
    /// = -120. The set must hold at least one slot, as First throws on an empty one.
    /// </summary>
    protected override void OnRollAnimationUpdate() => tip.LocalAngles = new(0, 0, -pointToItemIndexSet.First() * 360f / SlotCount);

    protected override void OnRollAnimationComplete()
    {
        // The prize round ends here with only the way out; the code below belongs to the skill
        // round.
        if (state == State.RollProps)
        {
            ShowButtons(closeButton);
            PlayGetRewardAnimation();
            return;
        }
        SoundSystem.PlayOneShot("Skill_Power");
        foreach (var slot in pointToItemIndexSet)
        {
            BattleManager.HeroEntity?.AddSkill(skillItemList[slot].SkillID);
            BattleModel.RecordSkillTip(skillItemList[slot].SkillID);
        }
        // After a skip the wheel waits for a click, and OnSwitchToADButtonClick then checks
        // whether a video is left. A wheel that ran to its end goes on by itself.
        if (isSkipToResult) ShowButtons(switchToADButton);
        else if (BattleModel.ADRollLeftCount < 1) ShowButtons(closeButton);
        else ChangeToRollProps();
    }

    private void ChangeToRollSkill()
    {
        SetState(State.RollSkill);
        titleText.Text = TextSystem.GetText(SkillTitle);
        adLeftCountText.Text = "";
        ShowButtons(freeRollButton);
    }

    private void ChangeToRollProps()
    {
        // The battle shows only the gold, but prizes fly to the diamonds as well.
        UISystem.Show<PlayerInfoPropsUI>()?.SetDiamondVisible(true);
        SetState(State.RollProps);
        RandomStartAndEndAngle();
        titleText.Text = TextSystem.GetText(PrizeTitle);
        adLeftCountText.Text = TextSystem.Format(LeftCountText, BattleModel.ADRollLeftCount);
        ShowButtons(adRollButton, giveUpButton);
    }

    /// <summary>
    /// The tip is hidden with every change of round and comes back only in Roll.
    /// </summary>
    private void SetState(State state)
    {
        this.state = state;
        tip.SceneObject.SetActive(false);
        var isSkill = state == State.RollSkill;
        skillItemContainer.SetActive(isSkill);
        propsItemContainer.SetActive(!isSkill);
        foreach (var image in skillImageList)
            image.SceneObject.SetActive(isSkill);
        foreach (var image in propsImageList)
            image.SceneObject.SetActive(!isSkill);
    }

    /// <summary>
    /// Exactly the given buttons stay visible. Called with none, it hides all six, as happens while
    /// the server is being asked.
    /// </summary>
    private void ShowButtons(params ReadOnlySpan<Button> shown)
    {
        foreach (var button in (Button[])[freeRollButton, adRollButton, giveUpButton, skipButton, switchToADButton, closeButton])
            button.SceneObject.SetActive(shown.Contains(button));
    }

    /// <summary>
    /// Null leaves the result open, while the prize round passes the slot the server has named.
    /// </summary>
    private void OnFreeRollButtonClick() => Roll(null);

    private void Roll(IReadOnlyList<int>? result)
    {
        tip.SceneObject.SetActive(true);
        ShowButtons(skipButton);
        StartRoll(result);
    }

    private void OnSkipButtonClick()
    {
        // Set before SkipRoll, because OnRollAnimationComplete reads it to choose the next button.
        isSkipToResult = true;
        SkipRoll();
    }

    private void OnSwitchToADButtonClick()
    {
        if (BattleModel.ADRollLeftCount > 0) ChangeToRollProps();
        else OnCloseButtonClick();
    }

    private void OnADRollButtonClick()
    {
        if (!isAsking) MovieModel.StartMoviePlay(OnWatchADCallback, source: VideoSource);
    }

    private void OnWatchADCallback(bool succeed)
    {
        // The video may end after the window has closed or after a request has already gone out;
        // neither may ask for another prize.
        if (!succeed || !isOpen || isAsking || state != State.RollProps) return;
        isAsking = true;
        ShowButtons();
        NetworkSystem.Send(GameProtocolNumber.CmdBattleRouletteReq, null, RequestBattleADRollCallback);
    }

    private void RequestBattleADRollCallback(NetworkGameData data)
    {
        if (!isOpen) return;
        if (!data.isSucceed)
        {
            // A failed request isn't repeated: closing is all that remains.
            ShowButtons(closeButton);
            return;
        }
        // Books the roll first, so that the comparison below sets the count after this roll
        // against the server's.
        BattleModel.UserADRoll();
        // The slot is held within 0 to 5, so an index of 6 would land on slot 5 instead of
        // breaking the lookup of the prize item.
        var reply = data.Message<BattleRouletteResp>();
        (rewardList, rewardIndex, isCounted) = (reply.ItemList, Math.Clamp(reply.TurnIndex, 0, SlotCount - 1), data.IsRepeated);
        // A difference is only logged; the roll goes on with the server's prize.
        if (reply.TodayRouletteLeftCount != BattleModel.ADRollLeftCount)
            Debug.LogError($"广告转盘次数：客户端{BattleModel.ADRollLeftCount} != 服务端{reply.TodayRouletteLeftCount}");
        Roll([rewardIndex]);
    }

    private void PlayGetRewardAnimation()
    {
        var start = propsCountItemList[rewardIndex].Rectangle;
        var bar = UISystem.Show<PlayerInfoPropsUI>();
        foreach (var item in rewardList)
        {
            // Gold flies to the gold and everything else to the diamonds. An item without a target
            // gets no flight.
            if (bar?.PlaceOf(item.ItemId == (int)Currency.Gold ? Currency.Gold : Currency.Diamond) is not { } target) continue;
            // The widths turn into scales: a slot 160 wide starts its icons at 160 / 80 = 2. When
            // the login has already counted the prize, no callback is passed, or it would be added
            // twice.
            TipFlyManager.PlayMultipleFly(item.ItemId, (int)Math.Min(item.ItemCount, int.MaxValue), start.Position, target.Position, TipFlyType.UIToUI,
                isCounted ? null : RewardFlyCallback, start.Width / FlyingIconWidth, target.Width / FlyingIconWidth);
        }
    }

    /// <summary>
    /// Raises the wallet by the count of each message it gets; items other than diamonds and gold
    /// change nothing here.
    /// </summary>
    private static void RewardFlyCallback(TipFlyMessage message)
    {
        if (message.id == (int)Currency.Diamond) UserInfoModel.AddDiamond(message.count);
        else if (message.id == (int)Currency.Gold) UserInfoModel.AddGold(message.count);
    }

    private void OnCloseButtonClick()
    {
        // The currency bar was opened for the prizes and would otherwise outlast the wheel.
        if (UISystem.IsOpen<PlayerInfoPropsUI>()) UISystem.Hide<PlayerInfoPropsUI>();
        Close();
    }
}
