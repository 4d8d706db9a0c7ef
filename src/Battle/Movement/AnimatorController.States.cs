namespace GameFramework;

/// <summary>What may follow what, and what each state does when its time is over.</summary>
public partial class AnimatorController
{
    private static readonly string[] skillEnds = AnimationName.SkillEnds;

    private static Dictionary<string, AnimatorGameState> BuildStates()
    {
        string[] skills = AnimationName.SkillPrevs;
        string[] held = [AnimationName.Dizzy, AnimationName.MoveDisable, AnimationName.Dead];
        string[] free = [AnimationName.Idle, AnimationName.Run, AnimationName.Hitted, AnimationName.AttackPrev, AnimationName.Roll, .. held, .. skills];
        var found = new Dictionary<string, AnimatorGameState>();
        Add(AnimationName.Born);
        Add(AnimationName.Dead);
        foreach (var name in (string[])[AnimationName.Idle, AnimationName.Run, AnimationName.Roll, AnimationName.Hitted])
            Add(name, [.. free.Where(next => next != name)]);
        foreach (var name in (string[])[AnimationName.Dizzy, AnimationName.MoveDisable])
            Add(name, free);
        Add(AnimationName.AttackPrev, AnimationName.AttackEnd, AnimationName.Run, AnimationName.Roll, AnimationName.Dizzy, AnimationName.MoveDisable, AnimationName.Dead);
        Add(AnimationName.AttackEnd, [AnimationName.Idle, AnimationName.Run, AnimationName.AttackPrev, AnimationName.Roll, .. held, .. skills]);
        for (var i = 0; i < skills.Length; i++)
        {
            Add(skills[i], skillEnds[i], AnimationName.Dead);
            Add(skillEnds[i], [AnimationName.Idle, AnimationName.Run, AnimationName.AttackPrev, AnimationName.Dead, .. skills]);
        }
        return found;

        void Add(string name, params string[] next) => found[name] = new(name, next);
    }

    private void Begin(AnimatorGameState state)
    {
        current = state;
        var name = state.AnimationName;
        switch (name)
        {
            case AnimationName.Born:
                if (BattleManager.HeroEntity is { attackCtrl: { } attack }) attack.Disabled = true;
                Play(state, GetAnimationScaledTime(name), EndBorn);
                break;
            case AnimationName.Run:
                // What was left of the attack is dropped.
                if (previous?.AnimationName is AnimationName.AttackPrev or AnimationName.AttackEnd)
                {
                    states[AnimationName.AttackPrev].ActionManager.ActionClear();
                    states[AnimationName.AttackEnd].ActionManager.ActionClear();
                }
                animator?.SetTrigger(name);
                break;
            case AnimationName.Roll:
                Play(state, GetAnimationScaledTime(name), () => (entity.moveCtrl as HeroMoveController)?.RollEnd());
                break;
            case AnimationName.Hitted:
                Play(state, GetAnimationScaledTime(name), EndHitted);
                break;
            case AnimationName.AttackPrev:
                Play(state, AttackSeconds(name), entity.Attack);
                break;
            case AnimationName.AttackEnd:
                Play(state, AttackSeconds(name), entity.AttackFinish);
                break;
            case AnimationName.Dead:
                StopAllActions();
                Play(state, GetAnimationScaledTime(name), entity.DeadFinish);
                break;
            case AnimationName.Dizzy or AnimationName.MoveDisable:
                StopAllActions();
                if (previous == null || !IsHelpless(previous)) weaponTypeBeforeDizzy = weaponType;
                SetWeaponType(WeaponType.NoWeapon);
                animator?.SetTrigger(AnimationName.Idle);
                break;
            default:
                BeginSkill(state);
                break;
        }
    }

    private void BeginSkill(AnimatorGameState state)
    {
        var name = state.AnimationName;
        if (Array.IndexOf(AnimationName.SkillPrevs, name) is >= 0 and var skill) Play(state, GetAnimationScaledTime(name), () => entity.PerformSkill(skill));
        else if (Array.IndexOf(skillEnds, name) is >= 0 and var ended) Play(state, GetAnimationScaledTime(name), () => entity.PerformSkillFinish(ended));
        else animator?.SetTrigger(name);
    }

    private void Play(AnimatorGameState state, float seconds, Action onEnd)
    {
        state.ActionManager.ActionClear();
        animator?.SetTrigger(state.AnimationName);
        state.ActionManager.AddActionWaitDelegate(seconds, onEnd);
    }

    // The hero's clips differ with the weapon.
    private float AttackSeconds(string name) => entity.IsPlayer
        ? GetAnimationOriginTime(weaponType + name) / MathF.Max(states[name].RuntimeSpeed, 0.01f)
        : GetAnimationScaledTime(name);

    private void EndBorn()
    {
        current = states[AnimationName.Idle];
        if (BattleManager.RoomGenerate.CurrentRoom is { } room) BattleManager.RoomReady(room);
    }

    private void EndHitted()
    {
        if (previous != null) ChangeState(previous);
        entity.HittedFinish();
    }
}
