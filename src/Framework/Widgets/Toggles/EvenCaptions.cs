using Zelk.Texts;

namespace GameFramework;

/// <summary>Gives the captions of toggles in a row one size: the one that fits the longest.</summary>
internal sealed class EvenCaptions
{
    private readonly Dictionary<ToggleButton, List<Label>> labels = [];

    public void Add(ToggleButton toggle)
    {
        if (labels.ContainsKey(toggle)) return;
        var own = labels[toggle] = [];
        toggle.SceneObject.GetComponentsInTree(own, includeInactive: true);
    }

    public void Remove(ToggleButton toggle) => labels.Remove(toggle);

    /// <summary>To be called each frame: texts change with the language, and rows with the window.</summary>
    public void Refresh()
    {
        // Toggles of one kind have the same labels in the same order, such as one for each state.
        for (var place = 0; ; place++)
        {
            var (scale, isAny) = (1f, false);
            foreach (var own in labels.Values)
                if (place < own.Count)
                    (scale, isAny) = (Math.Min(scale, own[place].FittingScale), true);
            if (!isAny) return;
            foreach (var own in labels.Values)
                if (place < own.Count)
                    own[place].LargestScale = scale;
        }
    }
}
