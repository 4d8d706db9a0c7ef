/*
 * Draws one row of the hero list and passes clicks on to whoever listens. Rows are reused, so Init
 * runs again with another hero and overwrites what the last one left, ending in UpdateView for all
 * that depends on ownership, stars, level and the hero in use. A click changes nothing here: the
 * row hands itself to the event, and the listener reads the hero from it.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A hero among the others.</summary>
public sealed class HeroCardItem : ListViewItem
{
    private const int NotOwned = 1906000;

    private Label heroName = null!;
    private Label levelText = null!;
    private Image heroBg = null!;
    private Image heroIcon = null!;
    private Image seclectedImg = null!;
    private Image lockFlag = null!;
    private Image selectedFlag = null!;
    private Button selectButton = null!;
    private SetGrayMat grayMat = null!;
    private SceneObject starParent = null!;
    private SceneObject redDot = null!;

    public event Action<HeroCardItem>? Eevent_Click;

    public HeroGameData? HeroGameData { get; private set; }

    public void Init(HeroGameData heroGameData)
    {
        EnsureCreated();
        HeroGameData = heroGameData;
        heroBg.Sprite = SpriteAtlasSystem.GetHeroQuality(heroGameData.BasicTableData.Quality);
        heroIcon.Sprite = SpriteAtlasSystem.GetHero(heroGameData.ID);
        heroName.Text = heroGameData.Name;
        // The row may have shown another hero before.
        SetSelectStatus(heroGameData == HeroModel.CurOperateHeroGameData);
        UpdateView();
        // Set only in Init, like the selection mark: UpdateView by itself leaves both as they
        // were.
        redDot.SetActive(HeroModel.GetHeroRedDot(heroGameData));
    }

    public void UpdateView()
    {
        if (HeroGameData is not { } hero) return;
        starParent.ShowFirst(hero.StarLevel);
        lockFlag.Enabled = !hero.HadOwned;
        SetUsed(hero == HeroModel.CurUseHeroGameData);
        grayMat.SetGray(!hero.HadOwned);
        // A hero of level 7 and a player of level 20 give "Lv.7/20": the second number is the
        // player's level, not a limit stored with the hero.
        if (hero.HadOwned) levelText.SetText($"Lv.<size=24><color=#FFBF49>{hero.Level}</color></size>/{UserInfoModel.Level}");
        else levelText.Text = TextSystem.GetText(NotOwned);
    }

    /// <summary>Marks the hero that the screen shows.</summary>
    public void SetSelectStatus(bool isSelect) => seclectedImg.Enabled = isSelect;

    /// <summary>Marks the hero who goes into battle.</summary>
    public void SetUsed(bool isUsed) => selectedFlag.SceneObject.SetActive(isUsed);

    public void OnClick() => Eevent_Click.Raise(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        selectButton.OnClick.AddListener(OnClick);
    }
}
