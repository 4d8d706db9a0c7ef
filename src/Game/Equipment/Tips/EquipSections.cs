using Zelk.Texts;

namespace GameFramework;

/// <summary>Fills an equipment tip with its sections, and takes them back when the tip closes.</summary>
internal static class EquipSections
{
    private static readonly Dictionary<string, BehaviourPool<TipsChildBasePanel>> pools = [];

    static EquipSections() => Statics.Register(typeof(EquipSections), pools.Clear);

    public static void Show(RectTransform parent, PropsEquipData data)
    {
        // A piece that is only looked at has neither gems nor washed attributes.
        var isOwned = data.instanceID != 0;
        var hasGems = isOwned && EquipModel.StoneDic.TryGetValue(data.EquipType, out var gems) && gems.Count > 0;
        if (hasGems) Add("StoneItemPanel");
        Add("BaseAttrPanel");
        if (data.ForgingProperty is { value: > 0 }) Add("ForgingAttrPanel");
        Add("QualityAttrPanel");
        if (isOwned && data.WashPropertys.Count > 0) Add("WashAttrPanel");
        if (hasGems) Add("StoneAttrPanel");

        void Add(string template)
        {
            if (!pools.TryGetValue(template, out var pool))
                pools[template] = pool = new(AssetSystem.Load<TipsChildBasePanel>(template)!, GameNode.PoolRoot);
            var section = pool.GetInstance();
            section.Transform.SetParent(parent);
            section.RefreshPanel(data);
        }
    }

    /// <summary>A piece that nobody owns has no power yet.</summary>
    public static void ShowPower(Label score, PropsEquipData data)
    {
        score.SetText($"{data.BattlePower}");
        score.SceneObject.Parent!.SetActive(data.BattlePower > 0);
    }

    public static void Clear()
    {
        TipsChildBasePanel.pool.RecycleAllInstance();
        foreach (var pool in pools.Values)
            pool.RecycleAllInstance();
    }
}
