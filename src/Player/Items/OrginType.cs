namespace GameFramework;

/// <summary>Where a reward came from, when the popup must tell.</summary>
public enum OrginType
{
    Normal = 0,
    GoldTouch = 1,
}
