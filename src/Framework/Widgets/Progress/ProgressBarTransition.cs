namespace GameFramework;

public enum ProgressBarTransition
{
    /// <summary>The bar jumps to its value.</summary>
    Instant = 0,

    /// <summary>The bar runs there at its own pace.</summary>
    Animation = 1,
}
