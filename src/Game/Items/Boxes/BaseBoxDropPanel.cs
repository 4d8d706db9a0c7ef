using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The part of a box's popup that decides what is opened.</summary>
public abstract class BaseBoxDropPanel : BindableBehaviour
{
    public PropsBagData? PropsData { get; private set; }

    public virtual void Init(PropsBagData propsData) => PropsData = propsData;

    /// <returns>What to open, and how many of each; nothing when the player chose nothing.</returns>
    public abstract SelectBoxItemProtocal[] GetItems();
}
