using Zelk.Controls;

namespace GameFramework;

/// <summary>What the plus buttons of the value bars do.</summary>
internal static class BarButtons
{
    /// <summary>Opens the feature; without one the button is not there.</summary>
    public static void LeadTo(this Button button, LobbyWay way)
    {
        button.SceneObject.SetActive(LobbyWays.Has(way));
        button.OnClick.AddListener(() => LobbyWays.Open(way));
    }
}
