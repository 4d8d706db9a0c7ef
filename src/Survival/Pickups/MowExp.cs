using Zelk.Graphics;
using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>An orb of experience. The more it is worth, the larger and richer it looks.</summary>
public sealed class MowExp : BaseItem
{
    private WorldSprite? icon;
    private Vector3 originalSize;

    /// <summary>One for each step of <see cref="ConstManager.IntervalExp"/>.</summary>
    [Authored] public Sprite[] Sprites { get; set; } = [];

    public int Exp { get; set; }

    public void OnInit(int exp)
    {
        Target = null;
        Exp = exp;
        InitExpIcon();
    }

    public void InitExpIcon()
    {
        var size = -1;
        while (size + 1 < ConstManager.IntervalExp.Length && ConstManager.IntervalExp[size + 1] <= Exp) size++;
        if (size < 0)
        {
            MowManager.Data.ExpPool?.RecycleInstance(SceneObject);
            return;
        }
        if (icon != null && size < Sprites.Length) icon.Sprite = Sprites[size];
        Transform.LocalScale = size % 2 == 1 ? originalSize * ConstManager.BigExpSize : originalSize;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        icon = GetComponent<WorldSprite>();
        if (icon != null) icon.SortingOrder = MowSorting.ItemOrder;
        originalSize = Transform.LocalScale;
    }

    protected override void OnItemEvent()
    {
        if (MowPlayer.Default is not { } hero) return;
        var data = MowManager.Data;
        if (data.HeroExp.Value == 0) MowInGameModel.OnGetFirstExp();
        var gained = hero.PlayerProp.ScaleExp(Exp);
        // First back into the pool: the level that this may bring opens a screen.
        Target = null;
        data.ExpPool?.RecycleInstance(SceneObject);
        data.HeroExp.Value += gained;
    }
}
