using Zelk.Texts;

namespace GameFramework;

/// <summary>An item with its amount.</summary>
public class PropsCountItem : PropsBasicItem
{
    private static BehaviourPool<PropsCountItem>? pool;

    private Label? countText;

    static PropsCountItem() => Statics.Register(typeof(PropsCountItem), static () => pool = null);

    public new PropsCountData? Data { get => base.Data as PropsCountData; set => base.Data = value; }

    protected Label? CountText => countText;

    /// <summary>Takes an icon that belongs to no list, on the canvas below the panels.</summary>
    public static PropsCountItem GetOne()
    {
        pool ??= new(AssetSystem.Load<PropsCountItem>("PropsCountItem")!, GameNode.PoolRoot, GameNode.BattleDynamicUIContainer);
        return pool.GetInstance();
    }

    public static void Recycle(PropsCountItem item) => pool?.RecycleInstance(item);

    public static void RecycleAll() => pool?.RecycleAllInstance();

    /// <summary>Writes the amount out, which is short otherwise: 1.2K.</summary>
    public void ShowWholeCount()
    {
        if (countText != null && Data is { } data) countText.SetText($"{data.count}");
    }

    public override void Refresh()
    {
        base.Refresh();
        if (countText != null && Data is { } data) countText.Text = TextUtil.ToKMB(data.count);
    }
}
