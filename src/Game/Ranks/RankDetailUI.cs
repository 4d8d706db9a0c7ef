/*
 * Shows one ranking at a time: the list, the player's own place and the first player with a hero
 * preview. The field rankType says which, and Rank looks up its data in RankModel on each use.
 * SetDisplay changes the type and redraws; the difficulty toggles lead there too. Model events run
 * Refresh for the ranking and RefreshRankFirstUserInfo for the hero. Red dots have a path of their
 * own, and a like changes the local data once the server has agreed.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A whole ranking, with its first player in the light.</summary>
public sealed class RankDetailUI : BaseUI
{
    private const float PreviewScale = 1.17f;
    private const float FootDistance = 15;

    /// <summary>
    /// The order matters: it matches the dots in RefreshRedDot, and a main stage type finds its key
    /// at its number less 1.
    /// </summary>
    private static readonly string[] badges = [RedDotDefine.MainStageRankBtn1, RedDotDefine.MainStageRankBtn2, RedDotDefine.MainStageRankBtn3];

    private Button backwardButton = null!;
    private Button helpButton = null!;
    private RawImage heroInUIImage = null!;
    private SceneObject spotlight = null!;
    private AvatarItem firstAvatarItem = null!;
    private Label firstNameText = null!;
    private Label firstPowerText = null!;
    private Label firstValueText = null!;
    private Button likeButton = null!;
    private Label likeText = null!;
    private SceneObject likedObj = null!;
    private SceneObject difficultyGroup = null!;
    private ToggleButton normalToggle = null!;
    private ToggleButton hardToggle = null!;
    private ToggleButton abyssToggle = null!;
    private SceneObject normalRedDot = null!;
    private SceneObject hardRedDot = null!;
    private SceneObject abyssRedDot = null!;
    private Button championRewardButton = null!;
    private SceneObject championRedDot = null!;
    private Label valueTitleText = null!;
    private ListView rankListView = null!;
    private RankDetailItem myRankItem = null!;
    private int rankType = RankType.MainStageNormal;

    private RankGameData Rank => RankModel.Get(rankType);

    public override void OnCreate()
    {
        backwardButton.OnClick.AddListener(Close);
        helpButton.OnClick.AddListener(static () => UISystem.Show<FunctionTipsUI>()?.Refresh(1080616, 1280000));
        likeButton.OnClick.AddListener(OnLikeButtonClick);
        // The type is read at the click, so the rewards are those of the difficulty then shown.
        championRewardButton.OnClick.AddListener(() => UISystem.Show<ChampionRewardUI>()?.RefreshUI(rankType));
        Wire(normalToggle, RankType.MainStageNormal);
        Wire(hardToggle, RankType.MainStageHard);
        Wire(abyssToggle, RankType.MainStageAbyss);
        rankListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            if (index < Rank.rankItemDataList.Count) row.GetComponent<RankDetailItem>()!.Data = Rank.rankItemDataList[index];
        };
        heroInUIImage.TurnHeroByFinger();
        // These handlers stay on while the screen is merely hidden; OnDestroyed takes them off.
        RankModel.Event_OnRankUpdate += Refresh;
        RankModel.Event_OnRankFirstUserInfoUpdate += RefreshRankFirstUserInfo;
        RedDotManager.RedDotRefreshEvent += OnRedDotRefresh;
    }

    public override void OnShow() => heroInUIImage.ShowHero(PreviewScale, -FootDistance);

    /// <summary>
    /// The hero preview is shared and may be gone already, hence the check before its camera is
    /// turned off.
    /// </summary>
    public override void OnHide() => HeroInUI.instance.OrNull()?.SetCameraVisible(false);

    public override void OnLanguageChange() => Refresh();

    /// <summary>
    /// Selects the ranking to show, redraws the screen and brings the list to its top.
    /// </summary>
    public void SetDisplay(int shown)
    {
        // Set before the toggle: its handler compares with rankType and would otherwise call
        // SetDisplay again from within.
        rankType = shown;
        if (shown == RankType.MainStageNormal) normalToggle.IsOn = true;
        Refresh();
        // An empty ranking has no row to move to.
        if (Rank.rankItemDataList.Count > 0) rankListView.MoveToTargetPosition(0, true);
    }

    protected override void OnDestroyed()
    {
        RankModel.Event_OnRankUpdate -= Refresh;
        RankModel.Event_OnRankFirstUserInfoUpdate -= RefreshRankFirstUserInfo;
        RedDotManager.RedDotRefreshEvent -= OnRedDotRefresh;
    }

    /// <summary>
    /// The player's own place counts too, even when the list has no rows.
    /// </summary>
    private static bool HasAnybody(RankGameData rank) => rank.rankItemDataList.Count > 0 || rank.myRankData.rankInfo != null;

    private void Wire(ToggleButton toggle, int shown) => toggle.onValueChanged.AddListener(isOn =>
    {
        // The toggle that goes off reports as well and is ignored; so is one for the ranking
        // already on display.
        if (isOn && rankType != shown) SetDisplay(shown);
    });

    private void Refresh()
    {
        var (rank, isMainStage) = (Rank, RankType.IsMainStage(rankType));
        // Hard and abyss are offered once somebody is ranked there. Both are checked on each
        // refresh, whichever ranking is shown.
        hardToggle.SceneObject.SetActive(HasAnybody(RankModel.MainStageHardRankData));
        abyssToggle.SceneObject.SetActive(HasAnybody(RankModel.MainStageAbyssRankData));
        difficultyGroup.SetActive(isMainStage);
        championRewardButton.SceneObject.SetActive(isMainStage);
        RefreshRedDot();
        rankListView.Refresh(rank.rankItemDataList.Count);
        // Without a place of their own the player sees no row; the data set next then changes
        // nothing in it.
        myRankItem.SceneObject.SetActive(rank.myRankData.rankInfo != null);
        myRankItem.Data = rank.myRankData;
        ShowFirst(rank);
        TextSystem.SetText(valueTitleText, rankType switch
        {
            RankType.Mow => 1280027,
            RankType.UserLevel => 1280013,
            RankType.Cup => 1020384,
            _ => 1280011,
        });
        RefreshRankFirstUserInfo();
    }

    private void ShowFirst(RankGameData rank)
    {
        // Null for an empty ranking, which turns the spotlight off and leaves the texts as they
        // were.
        var first = rank.rankItemDataList.FirstOrDefault();
        spotlight.SetActive(first != null);
        if (first?.rankInfo is not { ShowInfo: { } player } info) return;
        if (player.HeadId > 0) firstAvatarItem.Refresh(player.HeadId, player.HeadFrameId);
        firstNameText.Text = player.Name;
        firstPowerText.SetText($"{player.Power}");
        firstValueText.Text = first.RankValueText;
        likeText.Text = TextSystem.Format(1280005, info.Order.Praise);
        likedObj.SetActive(rank.isLiked);
    }

    private void OnRedDotRefresh(string key)
    {
        // The event comes for other keys too, and those are passed over.
        if (badges.Contains(key)) RefreshRedDot();
    }

    private void RefreshRedDot()
    {
        // Same order as badges: normal, hard, abyss.
        SceneObject[] dots = [normalRedDot, hardRedDot, abyssRedDot];
        for (var i = 0; i < dots.Length; i++)
            dots[i].SetActive(RedDotManager.IsValid(badges[i]));
        // Type 1 reads badges[0]. Other rankings have no key here, and an index from their type
        // could miss the array.
        if (RankType.IsMainStage(rankType)) championRedDot.SetActive(RedDotManager.IsValid(badges[rankType - 1]));
    }

    private void RefreshRankFirstUserInfo()
    {
        // The event can arrive while this screen is closed, when the shared preview must not be
        // changed. Without a first hero the preview stays as it is.
        if (UISystem.IsOpen<RankDetailUI>() && Rank is { rankFirstHero: { } hero } rank)
            HeroInUI.instance.OrNull()?.RefreshAll(hero.Id, rank.WeaponID, 0, 0);
    }

    private void OnLikeButtonClick()
    {
        // Held for the reply, since the player may have switched to another ranking by then.
        var rank = Rank;
        if (rank.isLiked) return;
        NetworkSystem.Send(new RankPraiseReq { RankId = rank.id }, data =>
        {
            data.IsGranted();
            // If two requests were under way, the second reply ends here, so the praise goes up
            // once.
            if (!data.isSucceed || rank.isLiked) return;
            rank.isLiked = true;
            // Raises the count locally, so the new number shows without loading the ranking again:
            // 7 becomes 8.
            if (rank.rankItemDataList is [{ rankInfo: { } first }, ..]) first.Order.Praise++;
            // Redraws if the liked ranking is still the one on display; otherwise the changed data
            // waits for its next refresh.
            if (rank == Rank) ShowFirst(rank);
        });
    }
}
