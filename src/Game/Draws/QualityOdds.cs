using Zelk.Texts;

namespace GameFramework;

/// <summary>How likely a draw brings each quality. Its labels, each beside a frame, stand for the qualities from 1.</summary>
public sealed class QualityOdds : BindableBehaviour
{
    private readonly List<Label> chances = [];

    internal void Show(IEnumerable<(int Quality, int Weight)> prizes)
    {
        EnsureCreated();
        var odds = DrawOdds.ByQuality(prizes);
        for (var i = 0; i < chances.Count; i++)
        {
            chances[i].SceneObject.Parent!.SetActive(odds.ContainsKey(i + 1));
            chances[i].Text = odds.GetValueOrDefault(i + 1, "");
        }
    }

    protected override void OnCreated() => SceneObject.GetComponentsInTree(chances, includeInactive: true);
}
