namespace GameFramework;

/// <summary>An ice spike that stands for a while.</summary>
public sealed class Bullet_CryoBone : Bullet
{
    private const float Seconds = 2;

    protected override void OnFly()
    {
        if (Age >= Seconds) End();
    }
}
