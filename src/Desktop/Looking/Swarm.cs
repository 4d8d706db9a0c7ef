using System.Numerics;
using Zelk.Frames;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Desktop.Looking;

/// <summary>Keeps many harmless bullets in the air, to measure a full battle.</summary>
public sealed class Swarm : Component
{
    private const float Speed = 4;

    private readonly List<Transform> flying = [];

    [Authored] public SceneObject[] Kinds { get; set; } = [];

    [Authored] public int Count { get; set; } = 300;

    /// <summary>Half the width and depth of where they fly.</summary>
    [Authored] public Vector2 Room { get; set; } = new(8, 6.5f);

    protected override void OnStarted()
    {
        for (var i = 0; i < Count; i++)
        {
            var bullet = Kinds[i % Kinds.Length].Clone(Transform).Transform;
            bullet.Position = new(Chance.Range(-Room.X, Room.X), 0.7f, Chance.Range(-Room.Y, Room.Y));
            bullet.Forward = new(Chance.Range(-1f, 1f), 0, Chance.Range(-1f, 1f));
            flying.Add(bullet);
        }
    }

    protected override void OnUpdate()
    {
        foreach (var bullet in flying)
        {
            var next = bullet.Position + bullet.Forward * (Speed * Clock.Delta);
            // Who leaves on one side comes back on the other.
            bullet.Position = next with { X = Wrap(next.X, Room.X), Z = Wrap(next.Z, Room.Y) };
        }
    }

    private static float Wrap(float place, float half) => place > half ? place - 2 * half : place < -half ? place + 2 * half : place;
}
