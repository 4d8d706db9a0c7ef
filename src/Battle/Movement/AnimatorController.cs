/*
 * Runs a unit's animation state machine and measures its states in seconds. Init reads the clip
 * lengths, binds the ends and begins the first state. From then on TryPlayAnimation asks CanPlay
 * and goes through ChangeState, which tidies up the old state before Begin starts the new one;
 * EndHitted and Reborn call ChangeState directly and so skip that question. Without an Animator
 * the triggers are left out, but states still change and end.
 */
using Zelk.Animation;

namespace GameFramework;

/// <summary>Plays what a unit does. What happens at the end of a movement follows from the lengths of the clips, not from the pictures.</summary>
public partial class AnimatorController
{
    private readonly Dictionary<string, AnimatorGameState> states = BuildStates();
    private readonly Dictionary<string, float> clipSeconds = [];
    private EntityBase entity = null!;
    private Animator? animator;
    private AnimatorGameState? current;
    private AnimatorGameState? previous;
    private WeaponType weaponType;
    private WeaponType weaponTypeBeforeDizzy;
    private string weaponAttackPrev = "";
    private string weaponAttackEnd = "";

    public string CurrentState => current?.AnimationName ?? "";

    public Animator? Animator => animator;

    public virtual void Init(EntityBase entity)
    {
        this.entity = entity;
        animator = entity.mountNode.GetComponent<Animator>() ?? entity.model?.GetComponentInTree<Animator>();
        clipSeconds.Clear();
        // A clip sets every listed name that its own name contains; where several clips contain
        // the same one, the last counts.
        foreach (var clip in animator?.Clips ?? ClipSet.Empty)
            foreach (var name in AnimationName.AllNames)
                if (clip.Name.Contains(name, StringComparison.Ordinal))
                    clipSeconds[name] = clip.Seconds;
        // Has to come before Begin, which queues an end only if one is bound.
        foreach (var state in states.Values)
        {
            state.End = EndOf(state.AnimationName);
            state.ActionManager.Init(false);
        }
        states[AnimationName.Roll].RuntimeSpeed = GameConfig.GetRollAnimationSpeedCoeff();
        // A Boss stays in Born until EndBorn reports the room; another unit with IsBoss set
        // reports it at once, below.
        if (entity.entityType == EntityType.Boss)
        {
            BattleManager.EnableJoy(false);
            Begin(states[AnimationName.Born]);
            return;
        }
        Begin(states[AnimationName.Idle]);
        if (entity.IsBoss && BattleManager.RoomGenerate.CurrentRoom is { } room) BattleManager.RoomReady(room);
    }

    public void DeInit()
    {
        // The hero waits for a boss to have come, also for one that falls before.
        if (IsAnimationPlaying(AnimationName.Born) && entity.ShouldDie()) EndBorn();
        foreach (var state in states.Values)
            state.ActionManager.DeInit();
    }

    /// <summary>Changes to a state if what is going on allows it.</summary>
    public void TryPlayAnimation(string animationName)
    {
        // Comes even if the state itself is then refused.
        if (animationName == AnimationName.Hitted) entity.m_HitEdit?.PlayHittedAnimation();
        if (CanPlay(animationName)) ChangeState(states[animationName]);
    }

    /// <summary>Whether what is going on allows a state.</summary>
    public bool CanPlay(string animationName) => current?.CanSwitchTo(animationName) == true && states.ContainsKey(animationName);

    /// <summary>Stands up again.</summary>
    public void Reborn() => ChangeState(states[AnimationName.Idle]);

    public void SetAnimationSpeed(string name, float speed)
    {
        if (!states.TryGetValue(name, out var state)) return;
        // An end already queued keeps its time; the new speed counts from the next Begin.
        state.RuntimeSpeed = speed;
        // Names that begin with Attack share this one value, so the last speed set holds for them
        // all.
        if (name.StartsWith("Attack", StringComparison.Ordinal)) animator?.SetFloat("AttackSpeed", speed);
    }

    public void AddAnimationSpeed(string name, float speed)
    {
        // Adds to the factor and doesn't multiply it: 1 and 0.25 give 1.25, and a negative speed
        // slows the state down.
        if (states.TryGetValue(name, out var state)) SetAnimationSpeed(name, state.RuntimeSpeed + speed);
    }

    /// <returns>The clip's length in seconds at its own pace; 0 when there is none.</returns>
    public float GetAnimationOriginTime(string eventName) => clipSeconds.GetValueOrDefault(eventName);

    /// <returns>How many seconds the state takes now.</returns>
    public float GetAnimationScaledTime(string eventName) =>
        clipSeconds.GetValueOrDefault(eventName) / MathF.Max(states.GetValueOrDefault(eventName)?.RuntimeSpeed ?? 1, 0.01f);

    public void SetWeaponType(WeaponType weaponType)
    {
        // The joined text, weapon type and then state, is the key under which SecondsOf looks up
        // the hero's attack clips.
        this.weaponType = weaponType;
        (weaponAttackPrev, weaponAttackEnd) = (weaponType + AnimationName.AttackPrev, weaponType + AnimationName.AttackEnd);
        foreach (var type in Enum.GetValues<WeaponType>())
            animator?.SetBool(type.ToString(), type == weaponType);
    }

    public bool HasSkillLoop(int index) => clipSeconds.ContainsKey(AnimationName.SkillLoops[index]);

    public bool IsAnimationPlaying(string animationName) => CurrentState == animationName;

    public void StopAllActions()
    {
        foreach (var state in states.Values)
            state.ActionManager.ActionClear();
    }

    private void ChangeState(AnimatorGameState next)
    {
        previous = current;
        if (current != null)
        {
            // Otherwise the old state's end would still come in the middle of the new one.
            current.ActionManager.ActionClear();
            if (IsHelpless(current))
            {
                // Done before Begin, so that the next state finds the right clip names and weapon
                // flags.
                SetWeaponType(weaponTypeBeforeDizzy);
                // Begin showed Dizzy and MoveDisable with the Idle trigger, so that is the one to
                // take back.
                animator?.ResetTrigger(AnimationName.Idle);
            }
            else
            {
                animator?.ResetTrigger(current.AnimationName);
            }
        }
        Begin(next);
    }

    private static bool IsHelpless(AnimatorGameState state) => state.AnimationName is AnimationName.Dizzy or AnimationName.MoveDisable;
}
