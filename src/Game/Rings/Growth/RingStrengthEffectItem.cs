using Zelk.Texts;

namespace GameFramework;

/// <summary>How long a ring's gift lasts with so many stars.</summary>
public sealed class RingStrengthEffectItem : ListViewItem
{
    private const int Lasts = 1120816;

    private SceneObject starParent = null!;
    private Label upStarEffect = null!;

    public void Init(int starCount, int validTime)
    {
        starParent.ShowFirst(starCount);
        upStarEffect.Text = TextSystem.Format(Lasts, validTime);
    }
}
