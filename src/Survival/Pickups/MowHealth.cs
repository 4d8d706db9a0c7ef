namespace GameFramework;

/// <summary>A meal that gives health back.</summary>
public sealed class MowHealth : BaseItem
{
    /// <summary>Percent of the hero's whole health.</summary>
    [Authored] public int HpRate { get; set; } = 20;

    protected override void OnItemEvent()
    {
        MowPlayer.Default?.PlayerProp.OnHealthRegenPercent(HpRate);
        Recycle();
    }
}
