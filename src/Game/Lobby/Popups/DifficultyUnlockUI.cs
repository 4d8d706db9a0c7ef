using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Celebrates who has won the whole road, and shows it in the light of the next difficulty. The lobby turns there as this closes.</summary>
public sealed class DifficultyUnlockUI : BaseUI
{
    // Of Hard; those of Abyss follow.
    private const int Title = 1910010;
    private const int Praise = 1910012;
    private const int Outlook = 1910014;

    private Transform sceneryPlace = null!;
    private Image heroImage = null!;
    private Label titleText = null!;
    private Label nameText = null!;
    private Label praiseText = null!;
    private Label outlookText = null!;
    private RewardIcons rewards = null!;
    private Button closeButton = null!;

    private DifficultyLevel difficulty;
    private SceneObject? scenery;

    public override void OnCreate() => closeButton.OnClick.AddListener(OnCloseButtonClick);

    public override void OnShow()
    {
        SoundSystem.PlayOneShot("Jingle_LevelUp");
        TopBars.Hide();
        difficulty = UnlockAnnouncements.TakeDifficulty() ?? DifficultyLevel.Hard;
        ShowScenery();
        heroImage.Sprite = SpriteAtlasSystem.GetCharacterIllustration(HeroModel.CurUseHeroGameData?.ID ?? 0);
        var place = difficulty - DifficultyLevel.Hard;
        TextSystem.SetText(titleText, Title + place);
        TextSystem.SetText(nameText, GamePlaySystem.DifficultyNameList[(int)difficulty]);
        TextSystem.SetText(praiseText, Praise + place);
        TextSystem.SetText(outlookText, Outlook + place);
        rewards.Show(TableDataSystem.GetAllMainStageTableData().FirstOrDefault(row => row.Mode == (int)difficulty + 1)?.VictoryReward ?? []);
    }

    public override void OnHide()
    {
        TopBars.Revert();
        scenery?.Destroy();
        scenery = null;
    }

    // As the lobby is about to look, but that the hero stands in the island's place. It comes and goes with the popup.
    private void ShowScenery()
    {
        scenery = SceneryLight.MakeScenery(1, difficulty, sceneryPlace);
        scenery?.GetComponent<Canvas>()?.OverrideSorting = false;
        scenery?.FindInTree("island")?.SetActive(false);
    }

    private void OnCloseButtonClick()
    {
        Close();
        GamePlaySystem.SetDifficulty(difficulty);
        UISystem.Get<HomeUI>()?.RefreshMode();
        LobbyPopups.ShowNext();
    }
}
