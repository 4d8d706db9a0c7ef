namespace GameFramework;

/// <summary>A tile that shows of its variants those that fit the cells around it.</summary>
public sealed class CustomRuleTile : Component
{
    /// <summary>The cells that a variant's pattern covers: the tile and the eight around it.</summary>
    public const int NeighborCount = 9;

    private TilingRule[] rules = [];

    /// <summary>The variants, in their order.</summary>
    public IReadOnlyList<TilingRule> m_TilingRules => rules;

    /// <summary>Each set has a bit for each neighbour: those of the same kind, all others, and of these the filled and the empty ones.</summary>
    public void Refresh(int neighbourIndexExistSameSum, int neighbourIndexMissingSameSum, int neighbourIndexExistAllSum, int neighbourIndexMissingAllSum, bool brightOrDark)
    {
        TilingRule? mainRule = null;
        foreach (var rule in rules)
        {
            rule.ApplyRule(neighbourIndexExistSameSum, neighbourIndexMissingSameSum, neighbourIndexExistAllSum, neighbourIndexMissingAllSum);
            if (!rule.is_Important) continue;
            if (mainRule == null) mainRule = rule;
            else Debug.LogError("只能有一个MainRule，现在有多个！");
        }
        if (mainRule == null) return;
        foreach (var rule in rules)
            if (rule.isCheckerboardStyle)
                rule.ApplyBrightOrDark(brightOrDark, mainRule);
    }

    protected override void OnCreated()
    {
        var found = new List<TilingRule>();
        SceneObject.GetComponentsInTree(found, includeInactive: true);
        rules = [.. found];
    }
}
