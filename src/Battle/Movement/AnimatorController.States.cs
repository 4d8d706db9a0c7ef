/*
 * Holds the rules of the animation state machine: which state may follow which, what entering one
 * does, and what is called when its time is up. The table from BuildStates only serves CanPlay;
 * Begin starts whatever it is given. On entry Begin queues the state's End on that state's own
 * ActionManager, after the delay from SecondsOf, so a unit without an Animator keeps its timing
 * too. Init binds End through EndOf before the first Begin, or nothing would be queued.
 */
namespace GameFramework;

/// <summary>What may follow what, and what each state does when its time is over.</summary>
public partial class AnimatorController
{
    private const float SecondsWithoutClip = 1;

    private static readonly string[] skillEnds = AnimationName.SkillEnds;

    /// <summary>
    /// Each controller gets its own set, as a state carries its speed, queue and End. Born and Dead
    /// list no successor, so CanPlay refuses everything there; EndBorn and Reborn lead out without
    /// asking the table.
    /// </summary>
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
            // Paired by index, so SkillEnds needs an entry for each of SkillPrevs. Once begun, a
            // skill gives way only to its own end or to Dead.
            Add(skills[i], skillEnds[i], AnimationName.Dead);
            Add(skillEnds[i], [AnimationName.Idle, AnimationName.Run, AnimationName.AttackPrev, AnimationName.Dead, .. skills]);
        }
        return found;

        void Add(string name, params string[] next) => found[name] = new(name, next);
    }

    /// <summary>
    /// The place found in the array is captured, so entity gets the skill's index. Idle, Run, Dizzy
    /// and MoveDisable get null and last until another state is asked for.
    /// </summary>
    private Action? EndOf(string name) => name switch
    {
        AnimationName.Born => EndBorn,
        AnimationName.Roll => () => (entity.moveCtrl as HeroMoveController)?.RollEnd(),
        AnimationName.Hitted => EndHitted,
        AnimationName.AttackPrev => entity.Attack,
        AnimationName.AttackEnd => entity.AttackFinish,
        AnimationName.Dead => entity.DeadFinish,
        _ when Array.IndexOf(AnimationName.SkillPrevs, name) is >= 0 and var skill => () => entity.PerformSkill(skill),
        _ when Array.IndexOf(skillEnds, name) is >= 0 and var skill => () => entity.PerformSkillFinish(skill),
        _ => null,
    };

    private void Begin(AnimatorGameState state)
    {
        current = state;
        switch (state.AnimationName)
        {
            case AnimationName.Born:
                if (BattleManager.HeroEntity is { attackCtrl: { } attack }) attack.Disabled = true;
                break;
            case AnimationName.Run:
                // What was left of the attack is dropped.
                if (previous?.AnimationName is AnimationName.AttackPrev or AnimationName.AttackEnd)
                {
                    states[AnimationName.AttackPrev].ActionManager.ActionClear();
                    states[AnimationName.AttackEnd].ActionManager.ActionClear();
                }
                break;
            case AnimationName.Dead:
                StopAllActions();
                break;
            case AnimationName.Dizzy or AnimationName.MoveDisable:
                StopAllActions();
                if (previous == null || !IsHelpless(previous)) weaponTypeBeforeDizzy = weaponType;
                SetWeaponType(WeaponType.NoWeapon);
                animator?.SetTrigger(AnimationName.Idle);
                // Leaves before the trigger below: these two are shown as Idle without a weapon,
                // and no end is queued.
                return;
        }
        animator?.SetTrigger(state.AnimationName);
        if (state.End == null) return;
        state.ActionManager.ActionClear();
        var pause = state.AnimationName == AnimationName.AttackPrev ? entity.AttackPauseLeft : 0;
        // A clip of 0.6 seconds at speed 1.5 takes 0.4; with 0.2 of pause left, AttackPrev ends
        // after 0.6.
        state.ActionManager.AddActionWaitDelegate(SecondsOf(state.AnimationName) + pause, state.End);
    }

    /// <summary>How long a state takes. The hero's clips differ with the weapon; who has none gathers strength for the second skill all the same.</summary>
    internal float SecondsOf(string name) => entity.IsPlayer && name is (AnimationName.AttackPrev or AnimationName.AttackEnd)
        ? GetAnimationOriginTime(name == AnimationName.AttackPrev ? weaponAttackPrev : weaponAttackEnd) / MathF.Max(states[name].RuntimeSpeed, 0.01f)
        : animator == null && name == AnimationName.SkillPrevs[1] ? SecondsWithoutClip : GetAnimationScaledTime(name);

    private void EndBorn()
    {
        // Set without Begin, so no trigger is sent. Born is over from here on, which keeps DeInit
        // from reporting the room again.
        current = states[AnimationName.Idle];
        if (BattleManager.RoomGenerate.CurrentRoom is { } room) BattleManager.RoomReady(room);
    }

    private void EndHitted()
    {
        // Goes past the table, and the interrupted state starts over with its full time.
        if (previous != null) ChangeState(previous);
        entity.HittedFinish();
    }
}
