using Zelk.Texts;

namespace GameFramework;

/// <summary>The sections of one equipment tip. All tips take them from the same pools, and each gives back its own.</summary>
internal sealed class EquipSections
{
    private static readonly Dictionary<string, BehaviourPool<TipsChildBasePanel>> pools = [];

    private readonly List<(BehaviourPool<TipsChildBasePanel> Pool, TipsChildBasePanel Section)> shown = [];

    static EquipSections() => Statics.Register(typeof(EquipSections), pools.Clear);

    /// <summary>Shows a piece in the place of the last one.</summary>
    public void Show(RectTransform parent, PropsEquipData data)
    {
        Clear();
        // A piece that is only looked at has neither gems nor washed attributes.
        var isOwned = data.instanceID != 0;
        var hasGems = isOwned && EquipModel.StoneDic.TryGetValue(data.EquipType, out var gems) && gems.Count > 0;
        if (hasGems) Add("StoneItemPanel");
        Add("BaseAttrPanel");
        if (data.ForgingProperty is { value: > 0 }) Add("ForgingAttrPanel");
        Add("QualityAttrPanel");
        if (isOwned && data.WashPropertys.Count > 0) Add("WashAttrPanel");
        if (hasGems && EquipModel.StoneDic[data.EquipType].Exists(static gem => gem.ItemId != 0)) Add("StoneAttrPanel");

        void Add(string template)
        {
            if (!pools.TryGetValue(template, out var pool))
                pools[template] = pool = new(AssetSystem.Load<TipsChildBasePanel>(template)!, GameNode.PoolRoot);
            var section = pool.GetInstance();
            section.Transform.SetParent(parent);
            section.RefreshPanel(data);
            shown.Add((pool, section));
        }
    }

    /// <summary>A piece that nobody owns has no power yet.</summary>
    public static void ShowPower(Label score, PropsEquipData data)
    {
        score.SetText($"{data.BattlePower}");
        score.SceneObject.Parent!.SetActive(data.BattlePower > 0);
    }

    public void Clear()
    {
        foreach (var (pool, section) in shown)
        {
            section.ClearRows();
            pool.RecycleInstance(section);
        }
        shown.Clear();
    }
}
