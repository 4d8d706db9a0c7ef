using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Shown while the game gets ready; each time with the next tip.</summary>
public sealed class LoadingUI : BaseUI
{
    private const int LoadingTipTextStartID = 1000300;

    private Label tipText = null!;
    private Image weaponImage = null!;
    private int tipTextIndex;

    /// <summary>One picture for each weapon type.</summary>
    [Authored] public List<Sprite> weaponSprites = [];

    public override void OnShow()
    {
        weaponImage.Sprite = weaponSprites.ElementAtOrDefault(LocalSaveSystem.LoadUserWeaponIndex() - 1) ?? weaponImage.Sprite;
        tipText.Text = TextSystem.GetText(LoadingTipTextStartID + tipTextIndex);
        tipTextIndex = TextSystem.HasText(LoadingTipTextStartID + tipTextIndex + 1) ? tipTextIndex + 1 : 0;
    }
}
