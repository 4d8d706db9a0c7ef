/*
 * Poses the parts below a root object, one Joint for each part that a clip names. Each Show starts
 * all joints from their rest pose, lays the clip's tracks on top and writes the result, mixed with
 * the held pose while a slide runs. StartFade must come before the first Show of the new clip,
 * since it holds the pose that is on the figure at that moment.
 */
using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Animation;

/// <summary>Moves the parts below an object as a clip tells, and slides from one clip into the next.</summary>
internal sealed class Puppet
{
    private readonly List<Joint> joints = [];
    private readonly Dictionary<Clip, int[]> places = [];
    private readonly SceneObject root;
    private float fade;
    private float fadeSeconds;

    /// <summary>
    /// Binding every clip now lets the joints note their rest pose before a clip has moved them, so
    /// the figure must stand at rest here.
    /// </summary>
    public Puppet(SceneObject root, ClipSet set)
    {
        this.root = root;
        foreach (var clip in set)
            Bind(clip);
    }

    /// <summary>Begins to slide from the present pose into whatever is shown next.</summary>
    public void StartFade(float seconds)
    {
        (fade, fadeSeconds) = (0, seconds);
        // The pose is taken as it stands, even halfway through another slide, so nothing jumps.
        foreach (var joint in joints)
            joint.Hold();
    }

    /// <param name="clip">What is shown.</param>
    /// <param name="time">In the clip.</param>
    /// <param name="delta">How much of a running slide has passed since the last call.</param>
    public void Show(Clip clip, float time, float delta)
    {
        fade += delta;
        if (!places.TryGetValue(clip, out var numbers)) numbers = Bind(clip);
        // This includes parts the clip has no track for: what the last clip moved goes back to
        // rest.
        foreach (var joint in joints)
            joint.Rest();
        for (var i = 0; i < clip.Tracks.Length; i++)
            if (numbers[i] >= 0)
                joints[numbers[i]].Add(clip.Tracks[i].Channel, clip.Tracks[i].At(time, clip.Loops ? clip.Seconds : 0));
        var share = fadeSeconds <= 0 ? 1 : Math.Min(1, fade / fadeSeconds);
        // Eases the slide in and out: a quarter of the time gives about 0.16 of the way, half of
        // it gives 0.5.
        share = share * share * (3 - 2 * share);
        foreach (var joint in joints)
            joint.Apply(share);
    }

    /// <summary>Puts every part back where it stood.</summary>
    public void Reset()
    {
        foreach (var joint in joints)
        {
            joint.Rest();
            joint.Apply(1);
        }
    }

    /// <summary>
    /// Gives each track the index of its joint, or -1 where the figure lacks the part, which Show
    /// then skips.
    /// </summary>
    private int[] Bind(Clip clip)
    {
        var numbers = new int[clip.Tracks.Length];
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = Find(clip.Tracks[i].Part);
        return places[clip] = numbers;
    }

    // Clips are shared by figures that lack some of the parts.
    private int Find(string name)
    {
        var part = root.FindInTree(name);
        if (part == null) return -1;
        // Tracks of the same part must share a joint, or the joints would overwrite each other's
        // pose.
        var known = joints.FindIndex(joint => joint.Place == part.Transform);
        if (known >= 0) return known;
        joints.Add(new Joint(part.Transform));
        return joints.Count - 1;
    }

    private sealed class Joint(Transform place)
    {
        private readonly Vector3 restPosition = place.LocalPosition;
        private readonly Quaternion restTurn = place.LocalRotation;
        private readonly Vector3 restSize = place.LocalScale;
        private readonly bool restShown = place.SceneObject.IsActive;
        private (Vector3 Position, Quaternion Turn, Vector3 Size) held = (place.LocalPosition, place.LocalRotation, place.LocalScale);
        private (Vector3 Position, Quaternion Turn, Vector3 Size, bool IsShown) next;

        public Transform Place => place;

        public void Hold() => held = (place.LocalPosition, place.LocalRotation, place.LocalScale);

        public void Rest() => next = (restPosition, restTurn, restSize, restShown);

        /// <summary>
        /// Values are relative to rest: a move of 0 or a size of 1 changes nothing, and a size of
        /// 1.5 on a rest size of 2 gives 3. Only Show replaces the rest value.
        /// </summary>
        public void Add(Channel channel, Vector3 value)
        {
            switch (channel)
            {
                case Channel.Move: next.Position += value; break;
                case Channel.Turn: next.Turn *= Angles.FromEuler(value); break;
                case Channel.Size: next.Size *= value; break;
                case Channel.Show: next.IsShown = value.X > 0.5f; break;
            }
        }

        /// <summary>
        /// Visibility isn't mixed but switches at once, even at the start of a slide. From a share
        /// of 1 on, the held pose no longer counts.
        /// </summary>
        public void Apply(float share)
        {
            if (share < 1)
            {
                next.Position = Vector3.Lerp(held.Position, next.Position, share);
                next.Turn = Quaternion.Slerp(held.Turn, next.Turn, share);
                next.Size = Vector3.Lerp(held.Size, next.Size, share);
            }
            if (place.LocalPosition != next.Position) place.LocalPosition = next.Position;
            if (place.LocalRotation != next.Turn) place.LocalRotation = next.Turn;
            place.LocalScale = next.Size;
            if (place.SceneObject.IsActive != next.IsShown) place.SceneObject.SetActive(next.IsShown);
        }
    }
}
