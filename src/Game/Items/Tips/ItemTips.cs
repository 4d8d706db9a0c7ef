using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A popup about an item. There is one of each kind; it keeps its place and closes with a tap beside it.</summary>
public abstract class ItemTips<T> : BindableBehaviour where T : ItemTips<T>
{
    private static BehaviourPool<T>? pool;

    private Button mask = null!;

    static ItemTips() => Statics.Register(typeof(ItemTips<T>), static () => pool = null);

    /// <summary>Takes the one tip of this kind, from where it may still be open.</summary>
    public static T GetOne(Transform parent)
    {
        pool ??= new(AssetSystem.Load<T>(typeof(T).Name)!, GameNode.PoolRoot, parent);
        pool.RecycleAllInstance();
        var tips = pool.GetInstance();
        tips.Transform.SetParent(parent);
        return tips;
    }

    public virtual void Hide() => pool?.RecycleAllInstance();

    protected override void OnCreated() => mask.OnClick.AddListener(Hide);

    /// <summary>Shows the item's picture and name; a tap on the picture explains nothing again.</summary>
    protected static PropsBasicData? ShowItem(int id, PropsBasicItem icon, Label name, Label? type = null, Label? count = null)
    {
        icon.IgnoreSmallTips = true;
        if (PropsBasicData.GetOne(id) is not { } item) return null;
        icon.Data = item;
        name.Text = item.Name;
        if (type != null) type.Text = item.TypeName;
        count?.SetText($"{CountOf(id)}");
        return item;
    }

    private static long CountOf(int id) => (Currency)id switch
    {
        Currency.ActionPoint => UserInfoModel.ActionPoint,
        Currency.LifeCoin => UserInfoModel.LifeCoin,
        _ => GameDataUtil.GetPropsCountByID(id),
    };
}
