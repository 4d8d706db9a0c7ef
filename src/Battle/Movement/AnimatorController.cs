namespace GameFramework;


/// <summary>Plays what a unit does, and times its attacks by the length of its clips.</summary>
public class AnimatorController
{
    public string CurrentState => "";

    public virtual void Init(EntityBase entity) { }

    public void DeInit() { }

    public void TryPlayAnimation(string animationName) { }

    public void Reborn() { }

    public void SetAnimationSpeed(string name, float speed) { }

    public void AddAnimationSpeed(string name, float speed) { }

    /// <returns>The clip's length in seconds at its own pace; 0 when there is none.</returns>
    public float GetAnimationOriginTime(string eventName) => 0;

    public float GetAnimationScaledTime(string eventName) => 0;

    public void SetWeaponType(WeaponType weaponType) { }

    public bool HasSkillLoop(int index) => false;

    public bool IsAnimationPlaying(string animationName) => false;

    public void StopAllActions() { }
}
