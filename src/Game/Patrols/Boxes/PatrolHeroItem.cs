/*
 * Shows one hero and, when tapped, hands itself to the listeners, who read the hero from GameData.
 * The tap is wired once in OnCreated, so it reports whichever hero Init was last given.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A hero who strengthens patrols.</summary>
public sealed class PatrolHeroItem : ListViewItem
{
    private Button selectButton = null!;
    private Image heroBG = null!;
    private Image heroIcon = null!;
    private Label heroName = null!;

    public event Action<PatrolHeroItem>? Event_OnClickHeroCard;

    public HeroGameData? GameData { get; private set; }

    public void Init(HeroGameData hero)
    {
        EnsureCreated();
        GameData = hero;
        heroBG.Sprite = SpriteAtlasSystem.GetHeroQuality(hero.BasicTableData.Quality);
        heroIcon.Sprite = SpriteAtlasSystem.GetHero(hero.ID);
        heroName.Text = hero.Name;
        // Set for owned heroes too, so that a row used before for one not owned loses its grey.
        GetComponent<SetGrayMat>()?.SetGray(!hero.HadOwned);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        selectButton.OnClick.AddListener(() => Event_OnClickHeroCard.Raise(this));
    }
}
