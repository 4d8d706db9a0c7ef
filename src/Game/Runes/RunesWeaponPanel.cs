/*
 * Shows the weapon runes with the cost of the next upgrade, and plays the show that tells which
 * rune the server has raised. OnClickUpgrade sends the request, and the reply goes one of three
 * ways: straight to Finish, through a short tip, or through the running light and a popup. All of
 * them end in Finish, which alone hands the reply to RunesModel, so the old levels stay visible
 * until then. aminIsPlaying blocks further upgrades from the request until Finish or a failed
 * reply.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The runes of weapons. Gold raises one of them, and a light that runs over all shows which.</summary>
public sealed class RunesWeaponPanel : BindableBehaviour
{
    private const int FirstName = 1110101;
    private const int FirstDescription = 1110201;
    private const int Group = 1;
    private const int UpgradeStep = 3002;
    private const int ResultStep = 3003;
    private const float animTime = 2.5f;
    private const float ResultDelay = 0.6f;

    private readonly List<TalentSkillItem> runeSkillItems = [];
    private readonly RuneRoulette roulette = new();
    private SetGrayMat grayMat = null!;
    private Button upgradeButton = null!;
    private Label levelCount = null!;
    private Label costPropsCount = null!;
    private Slider expSlider = null!;
    private Label userLevelText = null!;
    private SceneObject attrParent = null!;
    private ToggleButton jumpToggle = null!;
    /// <summary>
    /// Index of the lit rune, or -1 when none is lit.
    /// </summary>
    private int lastAnimationIndex = -1;

    /// <summary>From the reply until its popup has closed.</summary>
    private bool aminIsPlaying;

    private static WeaponRunesGameData? GameData => RunesModel.WeaponRuneGameDatas.GetValueOrDefault(Group);

    /// <summary>
    /// Finds the row for the next total level: at 12 it looks for Upgrade 13. Null means no data,
    /// the top reached or no such row, and callers treat all three alike.
    /// </summary>
    private static RunesWeaponGrowupCostTableData? NextCost => GameData is { MaxLevel: false } data
        ? RunesModel.TalentUpgradeCostList.FirstOrDefault(row => row.Upgrade == data.TotalLevel + 1) : null;

    public void Refresh()
    {
        // The wallet and level events call this while the panel is hidden too, and then there is
        // nothing to paint.
        if (!SceneObject.IsActiveInTree || GameData is not { } data) return;
        var cost = NextCost;
        // A comparison with null is false, so without a next cost the player is not too young.
        var isTooYoung = UserInfoModel.Level < cost?.NeedLevel;
        costPropsCount.SceneObject.Parent!.SetActive(cost != null);
        costPropsCount.Text = cost == null ? "" : ColorDefine.Amount(cost.CostCoin, UserInfoModel.Gold >= cost.CostCoin);
        // One label serves two cases: the top is reached, or the player's level is too low.
        userLevelText.Enabled = cost == null || isTooYoung;
        userLevelText.Text = cost == null ? TextSystem.GetText(1110013) : TextSystem.Format(1110027, cost.NeedLevel);
        expSlider.SceneObject.SetActive(isTooYoung);
        expSlider.Value = UserInfoModel.LevelUpProgress;
        levelCount.Text = TextSystem.Format(1110040, $"<color=#1FD9A2>{data.TotalLevel}</color>");
        grayMat.SetGray(cost == null || isTooYoung);
        var slots = data.GrowGameDatas.Values.ToList();
        for (var i = 0; i < runeSkillItems.Count; i++)
        {
            // Item i stands for entry i of GrowGameDatas. The award index and the tap handler
            // count the same way, so this order must stay the same in all three.
            var slot = slots.ElementAtOrDefault(i);
            runeSkillItems[i].Show(i, FirstName, slot?.IsActived ?? false, $"{Math.Min(slot?.Level ?? 0, slot?.MaxLevel ?? 0)}/{slot?.MaxLevel}");
        }
    }

    public void OnClickUpgrade()
    {
        if (aminIsPlaying) return;
        var cost = NextCost;
        var isSent = false;
        // The level is checked before the gold. Without a next cost both comparisons are false and
        // nothing is sent.
        if (UserInfoModel.Level < cost?.NeedLevel) TipsUIManager.Show(TextSystem.Format(1110027, cost.NeedLevel));
        else if (UserInfoModel.Gold < cost?.CostCoin) TipsUIManager.Show(TextSystem.Format(1000200, TextSystem.GetText(1020000)));
        else if (cost != null)
        {
            // Set at the request already, so that a second tap before the reply sends nothing.
            isSent = aminIsPlaying = true;
            NetworkSystem.Send(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = Group }, WeaponSlotOutLevelUpHandle);
        }
        // The tutorial has closed the screen until the answer comes.
        if (!isSent && GuideSystem.CurrentStep == UpgradeStep) FullScreenBlockUI.Hide();
    }

    protected override void OnCreated()
    {
        foreach (var child in attrParent.Transform.Children)
        {
            if (child.SceneObject.GetComponent<TalentSkillItem>() is not { } item) continue;
            runeSkillItems.Add(item);
            item.Event_OnClickItem += AttrItem_Event_OnClickItem;
        }
        SkippedShow.Remember(jumpToggle, nameof(RunesWeaponPanel));
        upgradeButton.OnClick.AddListener(OnClickUpgrade);
        RedDotManager.Register(RedDotDefine.RunesUILUBtn, upgradeButton.SceneObject, false);
        UserInfoModel.Event_GoldChanged += Refresh;
        UserInfoModel.Event_LevelChanged += Refresh;
        UserInfoModel.Event_LevelExpChanged += Refresh;
    }

    protected override void OnEnabled() => SkippedShow.Recall(jumpToggle, nameof(RunesWeaponPanel));

    private void WeaponSlotOutLevelUpHandle(NetworkGameData data)
    {
        if (!data.isSucceed)
        {
            // Finish doesn't run on this way, so the block on new upgrades is lifted here.
            aminIsPlaying = false;
            if (GuideSystem.CurrentStep == UpgradeStep) FullScreenBlockUI.Hide();
            return;
        }
        if (GuideSystem.CurrentStep == UpgradeStep)
        {
            // The next step is entered but its guide is hidden during the show; it comes back once
            // the result has been seen.
            GuideSystem.NextStep();
            UISystem.Get<GuideUI>()?.HideCurrentStep();
        }
        var reply = data.Message<WeaponSlotOutLevelUpResp>();
        var growID = TableDataSystem.GetSingleRunesWeaponTableData(reply.WeaponSlot.WeaponSlotOutId)?.GrowID;
        // Becomes -1 when the group is missing or the grown rune is not among its keys.
        var awardIndex = GameData?.GrowGameDatas.Keys.ToList().IndexOf(growID ?? -1) ?? -1;
        // A rune without an item can't be lit, so its reply is taken over without a show.
        if (awardIndex < 0 || awardIndex >= runeSkillItems.Count) Finish(reply);
        else if (jumpToggle.IsOn) ShowInPassing(reply, growID!.Value, awardIndex);
        else PlayAnim(reply, growID!.Value, awardIndex);
    }

    // Whoever skips the show raises many: a line says which one it was.
    private void ShowInPassing(WeaponSlotOutLevelUpResp reply, int growID, int awardIndex)
    {
        // The reply holds the level already reached: at 3 this compares the rows of 2 and 3.
        // Without a row below, the tip starts from 0.
        var (before, now) = (RunesWeaponUpgradeUI.AttributeAt(growID, reply.WeaponSlot.Level - 1), RunesWeaponUpgradeUI.AttributeAt(growID, reply.WeaponSlot.Level));
        SoundSystem.PlayOneShot("UI_Upgrade");
        Finish(reply);
        // Must follow Finish, which puts out the light. The rune stays lit until the next call of
        // Light.
        Light(awardIndex);
        TipsUIManager.Show($"{TextSystem.GetText(FirstName + awardIndex)}\n{now?.displayName} {before?.ValueText ?? "0"} > {now?.ValueText}");
        if (GuideSystem.CurrentStep != ResultStep) return;
        FullScreenBlockUI.Hide();
        UISystem.Get<GuideUI>()?.ShowCurrentStep();
    }

    private void PlayAnim(WeaponSlotOutLevelUpResp reply, int growID, int awardIndex)
    {
        // Must come before the tween, which takes its range from Steps. With 8 runes there are 16
        // steps, so the value runs from 0 to 15, and the last step is the awarded rune.
        roulette.Shuffle(runeSkillItems.Count, awardIndex);
        Tweening.Value(0, roulette.Steps - 1, animTime, value => OnAnimationUpdate((int)MathF.Round(value))).Ease(Ease.OutCirc).Unscaled()
            .OnEnd(() =>
            {
                // Sets the light on the last step whatever value the tween gave last; if it is
                // there already, nothing happens.
                OnAnimationUpdate(roulette.Steps - 1);
                Tweening.After(ResultDelay, () => OnAnimationComplete(reply, growID)).Unscaled();
            });
    }

    private void OnAnimationUpdate(int step)
    {
        // The tween gives many values for one step, and without this check each of them would play
        // the sound again.
        if (roulette[step] == lastAnimationIndex) return;
        SoundSystem.PlayOneShot("UI_Toggle");
        Light(roulette[step]);
    }

    private void Light(int index)
    {
        // The old light goes out first, so one rune at most is lit. An index of -1 only puts it
        // out.
        if (lastAnimationIndex >= 0) runeSkillItems[lastAnimationIndex].SetSelected(false);
        lastAnimationIndex = index;
        if (index >= 0) runeSkillItems[index].SetSelected(true);
    }

    private void OnAnimationComplete(WeaponSlotOutLevelUpResp reply, int growID)
    {
        if (GuideSystem.CurrentStep == ResultStep) FullScreenBlockUI.Hide();
        // Who has left meanwhile sees the rune next time.
        if (!SceneObject.IsActiveInTree || UISystem.Show<RunesWeaponUpgradeUI>() is not { } popup)
        {
            Finish(reply);
            return;
        }
        SoundSystem.PlayOneShot("UI_Upgrade");
        // The light rests on the awarded rune now, so its index is the one to show. It must be
        // read before Finish sets it back to -1.
        popup.Refresh(lastAnimationIndex, growID, reply.WeaponSlot.Level);
        // The reply is taken over only when the popup closes, so the panel behind it doesn't give
        // the new level away.
        popup.Event_CloseCallback += () =>
        {
            if (GuideSystem.CurrentStep == ResultStep) UISystem.Get<GuideUI>()?.ShowCurrentStep();
            Finish(reply);
        };
    }

    private void Finish(WeaponSlotOutLevelUpResp reply)
    {
        // The model comes first, because Refresh at the end reads the new levels from it.
        RunesModel.WeaponRuneUpgrade(reply);
        Light(-1);
        aminIsPlaying = false;
        Refresh();
    }

    private static void AttrItem_Event_OnClickItem(TalentSkillItem item)
    {
        // IndexID counts from 1 and the slots from 0.
        var slot = GameData?.GrowGameDatas.Values.ElementAtOrDefault(item.IndexID - 1);
        var value = slot is { IsActived: true, TableData.Attr: { } attr } ? AttributeData.GetOne(attr.id, attr.value)?.ValueText : "0";
        // The -1 evens out the count from 1: the third rune has the name 1110103 and the
        // description 1110203.
        SmallTips.SetInfoByText(TextSystem.GetText(FirstName - 1 + item.IndexID), TextSystem.Format(FirstDescription - 1 + item.IndexID, value), item.Place);
    }
}
