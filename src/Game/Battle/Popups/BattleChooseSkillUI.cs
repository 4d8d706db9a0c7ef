/*
 * Lets the hero learn one of the offered skills, or all of them after a video. The opener shows
 * the panel first, where OnShow deals the cards, and then calls SetChooseSkillType, which fills
 * them. A chosen card, a watched video and an empty offer all end in Finish, which bars further
 * answers, uses up a level if one is due and closes the panel. OnHide then calls the hero's
 * LevelUp, and BattleUI decides whether another choice follows.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>
/// Decides which list the hero is asked for, which title is shown and whether the choice uses up a
/// level.
/// </summary>
public enum ChooseSkillType
{
    /// <summary>For a level gained in the battle.</summary>
    DuringBattle = 0,

    /// <summary>For the talents a hero brings along.</summary>
    BattleStart = 1,
}

/// <summary>Offers three skills, of which the hero learns one; a video brings them all.</summary>
public sealed class BattleChooseSkillUI : BattlePopup
{
    private const string VideoSource = "BattleChooseSkill";
    private const float ClosingSeconds = 0.5f;
    private const float CardSeconds = 0.2f;
    private const float CardDelay = 0.08f;
    private const float CardStartScale = 0.6f;
    private const float ChosenScale = 1.06f;
    private const float OtherScale = 0.92f;
    private const float OtherAlpha = 0.5f;

    private SceneObject talentTitle = null!;
    private SceneObject levelTitle = null!;
    [Authored] private List<SkillLevelUpItem> skillItemList = [];
    private ListView skillListView = null!;
    private Button getAllButton = null!;
    private SceneObject learned = null!;

    private List<int> waitSelectSkills = [];
    private List<int> skillIDList = [];
    private ChooseSkillType chooseSkillType;
    /// <summary>
    /// Set once an answer is taken and cleared by the next OnShow. The panel stays visible for a
    /// moment after a choice, and clicks in that time must not teach a second skill.
    /// </summary>
    private bool willClose;

    // A video that ends late must not take the skills of a later choice.
    private int openings;

    /// <summary>There was something to choose.</summary>
    public bool HasOffer => waitSelectSkills.Count > 0;

    public override void OnCreate()
    {
        foreach (var item in skillItemList)
            item.Event_OnClick += OnSkillItemOnClick;
        getAllButton.OnClick.AddListener(OnGetAllButtonClick);
        skillListView.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<SkillBasicItem>()!.SkillID = skillIDList[index];
    }

    public override void OnShow()
    {
        willClose = false;
        openings++;
        for (var i = 0; i < skillItemList.Count; i++)
            Deal(skillItemList[i], i);
        Freeze();
        getAllButton.SceneObject.SetActive(BattleModel.ADGetAllSkillEnabled && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.GetAllSkill));
        HideLesson();
    }

    /// <summary>Makes the offer. Comes right after the panel is shown.</summary>
    public void SetChooseSkillType(ChooseSkillType type)
    {
        if (BattleManager.HeroEntity is not { } hero) return;
        chooseSkillType = type;
        var isTalent = type == ChooseSkillType.BattleStart;
        talentTitle.SetActive(isTalent);
        levelTitle.SetActive(!isTalent);
        // An empty list makes HasOffer false: the panel then closes itself, and BattleUI does not
        // ask for another choice at once.
        waitSelectSkills = isTalent ? hero.GetInitialSkillSelectList() : hero.GetSkillSelectList();
        // Card and skill share their place in the two lists, on which OnSkillItemOnClick relies.
        // With two skills for three cards, the third card is hidden.
        for (var i = 0; i < skillItemList.Count; i++)
        {
            skillItemList[i].SceneObject.SetActive(i < waitSelectSkills.Count);
            if (i < waitSelectSkills.Count) skillItemList[i].SkillID = waitSelectSkills[i];
        }
        skillIDList = hero.learnSkillList;
        learned.SetActive(skillIDList.Count > 0);
        skillListView.Refresh(skillIDList.Count, true);
        // A hero who knows everything fights on.
        if (!HasOffer) Finish(ClosingSeconds);
    }

    public override void OnHide()
    {
        GoOn();
        BattleManager.HeroEntity?.LevelUp();
        ShowLesson();
    }

    public override void OnLanguageChange()
    {
        foreach (var item in skillItemList)
            item.Refresh();
    }

    private void OnSkillItemOnClick(SkillLevelUpItem chosen)
    {
        if (willClose) return;
        foreach (var item in skillItemList)
            ShowChoice(item, item == chosen);
        SoundSystem.PlayOneShot("Battle_SkillChoice");
        // The card's place gives the skill, so the list must stay as it was when the cards were
        // filled.
        Learn(waitSelectSkills[skillItemList.IndexOf(chosen)]);
        Finish(ClosingSeconds);
    }

    private void OnGetAllButtonClick()
    {
        if (willClose) return;
        // Remembers which showing the video belongs to. If it began in showing 3 and the panel has
        // been shown again since, the counter stands at 4 and the result is dropped.
        var opening = openings;
        MovieModel.StartMoviePlay(succeed =>
        {
            if (opening == openings) OnWatchADCallback(succeed);
        }, source: VideoSource);
    }

    private void OnWatchADCallback(bool succeed)
    {
        // Tested again, because a card may have been chosen while the video was awaited.
        if (!succeed || willClose) return;
        // The skills are learnt without waiting for the answer, which only lets BattleModel take
        // note of the use.
        NetworkSystem.Send(Com.Zelk.Protocol.GameProtocolNumber.CmdWatchAdvAcquireAllSkillsReq, null, ADGetAllSkillResponseHandler);
        foreach (var skill in waitSelectSkills)
            Learn(skill);
        // No chosen card has to be seen here, so the panel closes within this call.
        Finish(0);
    }

    private static void ADGetAllSkillResponseHandler(NetworkGameData data)
    {
        if (data.isSucceed) BattleModel.ADGetAllSkill();
    }

    // The cards come one after the other.
    private static void Deal(SkillLevelUpItem card, int place)
    {
        // The last choice may have left the card marked, dimmed and scaled, so all of this is
        // reset before it is dealt.
        card.Selected = false;
        card.GetComponent<CanvasGroup>()!.Alpha = 1;
        card.Transform.LocalScale = new(CardStartScale);
        // The cards start together and differ in duration: the first takes 0.2 seconds, the third
        // 0.36.
        card.Transform.ScaleTo(1, CardSeconds + place * CardDelay).Ease(Ease.OutBack).Unscaled().For(card);
    }

    private static void ShowChoice(SkillLevelUpItem card, bool isChosen)
    {
        card.Selected = isChosen;
        // The card may still be growing from the deal; two tweens would pull at the same scale.
        Tweening.Kill(card);
        card.Transform.ScaleTo(isChosen ? ChosenScale : OtherScale, CardSeconds).Ease(Ease.OutBack).Unscaled().For(card);
        if (!isChosen) card.GetComponent<CanvasGroup>()!.Alpha = OtherAlpha;
    }

    private static void Learn(int skill)
    {
        BattleManager.HeroEntity?.AddSkill(skill);
        // BattleUI shows the recorded skills as tips once the choosing is over.
        BattleModel.RecordSkillTip(skill);
    }

    private void Finish(float delay)
    {
        // Set before anything else, so that it holds during the delay. The test below also keeps
        // the used levels from passing the gained ones: at 2 of 2, a further choice uses none.
        willClose = true;
        // Further talents are offered in the way of a level, but cost none.
        if (chooseSkillType != ChooseSkillType.BattleStart && BattleModel.UsedLevelUpCount < BattleModel.LevelUpCount) BattleModel.UseLevelUp();
        // Unscaled, so that the delay does not depend on the speed of the game's clock while the
        // fight is held.
        if (delay > 0) Tweening.After(delay, Close).Unscaled().For(this);
        else Close();
    }
}
