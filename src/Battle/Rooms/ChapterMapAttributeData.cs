namespace GameFramework;

/// <summary>What the current room changes about healing, experience and drops.</summary>
public sealed class ChapterMapAttributeData
{
    public static ChapterMapAttributeData Current { get; } = new();

    public ValueFloatBase HPAddPercent { get; } = new();

    public ValueBase TrapHitPercent { get; } = new();

    public ValueFloatBase MonsterExpPercent { get; } = new();

    public ValueFloatBase HPDropPercent { get; } = new();

    public ValueFloatBase GoldDropPercent { get; } = new();

    public void Init() { }
}
