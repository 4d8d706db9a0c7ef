using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Offers star coins when a price asks for more than the player has.</summary>
public sealed class CoinUITips : BaseUI
{
    /// <summary>So many packs are left out when none of them is enough.</summary>
    public const int SmallPacks = 3;

    // A row of packs with the space around it.
    private const float RowHeight = 322;

    private Image window = null!;
    private Button closeButton = null!;
    private Button mask = null!;
    private SceneObject gridRoot = null!;
    private float fullHeight;

    public override void OnCreate()
    {
        fullHeight = window.Rect.Height;
        closeButton.OnClick.AddListener(Close);
        mask.OnClick.AddListener(Close);
    }

    /// <param name="isLastThree">Leaves out the small packs.</param>
    public void RefreshUI(bool isLastThree)
    {
        window.Rect.Height = fullHeight - (isLastThree ? RowHeight : 0);
        RechargeItem.Fill(gridRoot, TableDataSystem.GetSpecialRecharge_Collect(isLastThree), static (item, row, _) => item.Show(row));
    }
}
