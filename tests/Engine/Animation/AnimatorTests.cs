/*
 * Checks how Animator chooses and plays clips, using a small set of clips and a figure kept in
 * memory in place of the built-in files. The constructor installs these files before it looks up
 * the figure and clones it. The tests then set flags, triggers and speeds, step the engine, and
 * read the name of the current state or the position of the figure's body. A trigger takes effect
 * only when a frame runs, so each check comes after a step.
 */
using System.Numerics;
using Zelk.Animation;
using Zelk.Assets;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Tests.Animation;

public class AnimatorTests : EngineTest
{
    /// <summary>
    /// A key is a time and an offset, so 0.5:0,1,0 is one unit up after half a second. Some clips
    /// are left out on purpose: there is no HeroSwordAttackPrev, no Roll and no Skill2Loop, and
    /// tests rely on that.
    /// </summary>
    private const string Clips = """
        clip Idle 1 loop
          body move 0:0,0,0 0.5:0,1,0 1:0,0,0
        clip Run 0.4 loop
          body move 0:2,0,0
        clip Dead 0.5
          body move 0:0,0,0 0.5:0,-1,0
        clip AttackPrev 0.25
        clip HeroArchAttackPrev 0.6
          body move 0:0,0,0 0.6:3,0,0
        clip AttackEnd 0.3
        clip Skill1Prev 0.2
        clip Skill1Loop 0.3 loop
        clip Skill1End 0.2
        clip Skill2Prev 0.2
        """;

    private readonly SceneObject unit;
    private readonly Animator animator;

    public AnimatorTests()
    {
        BuiltInAssets.Files = new MemoryFiles(("models/Unit.clips", Clips),
            ("models/Base.clips", "clip Idle 1 loop\nclip Run 2"), ("models/Own.clips", "base Base\nclip Run 0.5\nclip Born 3"),
            ("models/Unit.xml", """<Object is="Animator" clips="Unit"><Object name="body" at="0,5,0"/></Object>"""));
        unit = AssetLookup.Get<SceneObject>("Unit")!.Clone();
        animator = unit.GetComponent<Animator>()!;
    }

    private Vector3 Body => unit.FindChild("body")!.Transform.LocalPosition;

    [Theory]
    [InlineData("", "AttackPrev", "AttackPrev")]
    [InlineData("Arch", "AttackPrev", "HeroArchAttackPrev")]
    [InlineData("Sword", "AttackPrev", "AttackPrev")]
    [InlineData("Arch", "Dead", "Dead")]
    [InlineData("Arch", "Roll", "Idle")]
    public void A_trigger_shows_the_weapons_own_clip_before_the_plain_one(string weapon, string trigger, string expected)
    {
        // Sets every flag, so that at most one is true. An empty weapon matches none of them.
        foreach (var name in (string[])["NoWeapon", "Arch", "Sword"])
            animator.SetBool(name, name == weapon);

        animator.SetTrigger(trigger);
        Engine.StepFrames(1);

        Assert.Equal(expected, animator.CurrentState);
    }

    /// <summary>
    /// At 60 frames a second, Skill1Prev lasts 12 frames: after 6 it still plays, after 60 its loop
    /// has taken over. Skill2Prev has no loop clip to go on to and stays.
    /// </summary>
    [Theory]
    [InlineData("Run", 60, "Run")]
    [InlineData("Dead", 60, "Dead")]
    [InlineData("Skill1Prev", 6, "Skill1Prev")]
    [InlineData("Skill1Prev", 60, "Skill1Loop")]
    [InlineData("Skill2Prev", 60, "Skill2Prev")]
    public void Skills_wind_up_into_their_loop_and_everything_else_stays(string trigger, int frames, string expected)
    {
        animator.SetTrigger(trigger);
        Engine.StepFrames(frames);

        Assert.Equal(expected, animator.CurrentState);
    }

    [Fact]
    public void A_clip_moves_its_part_from_where_it_stood_and_holds_its_last_picture()
    {
        animator.SetTrigger("Dead");
        Engine.StepFrames(90);

        // The body stands at 5 and the clip's last key is -1, so offsets are added to the starting
        // place. The clip ends after half a second, and the remaining frames show that it holds.
        Assert.Equal(4, Body.Y, 3);
    }

    [Fact]
    public void Attack_speed_counts_for_attacks_only()
    {
        animator.SetFloat("AttackSpeed", 2);
        animator.SetBool("Arch", true);
        animator.SetTrigger("AttackPrev");
        // The bow's clip takes 0.6 s, or 0.3 s at double speed, which is 18 frames. After 19 it
        // has reached 3, while at normal speed it would be only about halfway.
        Engine.StepFrames(19);

        Assert.Equal(3, Body.X, 1);
    }

    [Fact]
    public void A_paused_game_stands_still_and_keeps_what_was_asked_for()
    {
        Engine.StepFrames(10);
        var before = Body;
        Clock.TimeScale = 0;
        animator.SetTrigger("Run");
        animator.SetTrigger("Dead");
        // Takes back the later request only. Run stays pending through the pause and is shown in
        // the first frame after it.
        animator.ResetTrigger("Dead");
        Engine.StepFrames(10);
        Assert.Equal((before, "Idle"), (Body, animator.CurrentState));

        Clock.TimeScale = 1;
        Engine.StepFrames(1);
        Assert.Equal("Run", animator.CurrentState);
    }

    [Fact]
    public void An_activated_figure_starts_in_its_entry_state_without_old_requests()
    {
        animator.SetTrigger("Dead");
        Engine.StepFrames(60);
        // Left pending on purpose: neither this request nor the lowered body of Dead may survive
        // switching the figure off and on.
        animator.SetTrigger("Run");
        unit.SetActive(false);
        unit.SetActive(true);
        Engine.StepFrames(1);

        Assert.Equal("Idle", animator.CurrentState);
        // Idle starts at 5 and rises, so the range leaves room for one frame of movement. A
        // leftover from Dead would show as 4.
        Assert.InRange(Body.Y, 4.99f, 5.1f);
    }

    [Fact]
    public void Clips_tell_their_lengths_without_being_drawn_and_replace_those_of_their_base()
    {
        var clips = AssetLookup.Get<ClipSet>("Own")!;

        // Run keeps its place from the base but has its new length, 0.5 instead of 2, and Born is
        // added at the end.
        Assert.Equal([("Idle", 1f), ("Run", 0.5f), ("Born", 3f)], clips.Select(clip => (clip.Name, clip.Seconds)));
    }
}
