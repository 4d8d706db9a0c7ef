namespace GameFramework;

/// <summary>A wheel of fortune that improves skills.</summary>
public sealed class MowWheelSkill : BaseItem
{
    static MowWheelSkill() => Statics.Register(typeof(MowWheelSkill), static () => { });

    /// <summary>The hero found one.</summary>
    public static event Action? Event_OnFound;

    protected override void OnItemEvent()
    {
        Recycle();
        Event_OnFound.Raise();
    }
}
