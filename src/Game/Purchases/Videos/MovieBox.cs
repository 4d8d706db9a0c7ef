using Zelk.Controls;

namespace GameFramework;

/// <summary>A box that videos open: a tap takes what is in it, or shows it while it is closed.</summary>
public abstract class MovieBox : BindableBehaviour
{
    private Button box = null!;
    private SetGrayMat gray = null!;
    private SceneObject right = null!;
    private SceneObject effect = null!;
    private bool isReady;

    /// <summary>The row of constants that says what is in it, and the place in that row.</summary>
    protected abstract (Constant Row, int Place) Rewards { get; }

    protected abstract void Claim();

    protected void Show(bool isReached, bool isTaken)
    {
        isReady = isReached && !isTaken;
        right.SetActive(isTaken);
        gray.SetGray(isTaken);
        effect.SetActive(isReady);
    }

    protected override void OnCreated() => box.OnClick.AddListener(() =>
    {
        if (isReady) Claim();
        else if (TableDataSystem.GetConstantRow(Rewards.Row)?.IDCount2DimArray is { } all && Rewards.Place < all.Length) ShowContent(all[Rewards.Place]);
    });

    private void ShowContent(IDCount[] content) =>
        SmallTips.SetGoods(TextSystem.GetText(1917057), [.. content.Select(static reward => new IDIntValue(reward.id, reward.count))], (RectTransform)Transform);
}
