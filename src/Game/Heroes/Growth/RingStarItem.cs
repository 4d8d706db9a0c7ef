using Zelk.Canvases;

namespace GameFramework;

/// <summary>A star in a row: reached, the next one, or still far off.</summary>
public sealed class RingStarItem : BindableBehaviour
{
    private Image curIcon = null!;
    private Image nextIcon = null!;

    public void SetIsActivation(bool isActivation, bool isNext) => (curIcon.Enabled, nextIcon.Enabled) = (isActivation, isNext);
}
