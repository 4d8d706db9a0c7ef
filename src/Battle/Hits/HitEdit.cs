namespace GameFramework;


/// <summary>How a figure shows that it was hit: a white flash, a wobble, a jolt.</summary>
public sealed class HitEdit : Component, IHitFlash
{
    [Authored] public float HittedWhiteTime { get; set; } = 0.3f;

    public void Init(EntityBase entity) { }

    public void DeInit() { }

    public float GetHittedWhiteByTime(float time) => 0;

    public bool IsHittedWhiteEnd(float time) => time >= HittedWhiteTime;

    public void PlayHittedAnimation() { }

    public void HittedPosAni() { }
}
