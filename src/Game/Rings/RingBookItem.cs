/*
 * Paints one ring card from a MagicRingGameData and opens the details popup when the card is
 * tapped. Init comes first: it makes sure the card is created, stores the ring and paints it.
 * Refresh paints from its argument, while the red dot and the tap read the stored ring.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A ring on its card. A tap in the book tells all about it.</summary>
public sealed class RingBookItem : BindableBehaviour
{
    private Button clickButton = null!;
    private Image itemBgImage = null!;
    private Image iconImage = null!;
    private SceneObject starParent = null!;
    private SceneObject unlockParent = null!;
    private Label magicRingName = null!;
    private SetGrayMat grayMat = null!;
    private SceneObject redDot = null!;
    private MagicRingGameData? gameData;

    public Button ClickButton => clickButton;

    public void Init(MagicRingGameData data)
    {
        EnsureCreated();
        gameData = data;
        Refresh(data);
    }

    public void Refresh(MagicRingGameData data)
    {
        grayMat.SetGray(!data.IsActive);
        unlockParent.SetActive(!data.IsActive);
        starParent.SetActive(data.StarLevel > 0);
        starParent.ShowFirst(data.StarLevel);
        iconImage.Sprite = SpriteAtlasSystem.GetMagicRing(data.ID);
        itemBgImage.Sprite = SpriteAtlasSystem.GetMagicRingBookQualityBG(data.BasicTableData.Quality);
        magicRingName.Text = data.Level > 0 ? AttributeText.Plus(data.Name, $"{data.Level}") : data.Name;
        // Goes by the ring stored in Init, not by the argument, so Refresh needs the same ring
        // that Init got.
        redDot.SetActive(GetRingRedDot());
    }

    /// <summary>
    /// Without a stored ring the answer is false.
    /// </summary>
    public bool GetRingRedDot() => gameData is { } ring && (ring.IsActive ? ring.CanRise || ring.CanRaiseStar : ring.CanActivate);

    protected override void OnCreated() => clickButton.OnClick.AddListener(ClickSelectButton);

    private void ClickSelectButton()
    {
        if (gameData == null) return;
        // Show takes no ring, so the model must know the chosen one first.
        MagicRingModel.SetCurMagic(gameData.ID);
        UISystem.Show<MagicRingTips>();
    }
}
