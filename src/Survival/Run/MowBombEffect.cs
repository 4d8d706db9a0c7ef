using Zelk.Tweens;

namespace GameFramework;

/// <summary>The flash of a bomb, which goes by itself.</summary>
public sealed class MowBombEffect : Component
{
    [Authored] public float DelayTime { get; set; } = 1.5f;

    public void OnInit() => Tweening.After(DelayTime, SceneObject.Destroy).For(SceneObject);
}
