/*
 * Draws short-lived puffs as one batch of quads. Show appends a place, birth time and random turn
 * to the live instance's list, or does nothing without one; OnUpdate drops those whose time is up;
 * Draw computes every shape from age alone, so no per-puff state is updated.
 */
using Zelk.Graphics;
using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>The little clouds in which the fallen vanish, all in one drawing: dozens may fall at once.</summary>
public sealed class MowPuffs : Flat
{
    private const float Seconds = 0.45f;
    private const int Bits = 6;

    private static MowPuffs? instance;

    /// <summary>
    /// Ordered oldest first, because Show appends with the current time; OnUpdate relies on this to
    /// stop at the first puff still young and remove only from the front.
    /// </summary>
    private readonly List<(Vector2 At, float Born, float Turn)> puffs = [];

    [Authored] public Sprite? Sprite { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    static MowPuffs() => Statics.Register(typeof(MowPuffs), static () => instance = null);

    public static void Show(Vector3 place)
    {
        if (instance.IsAlive()) instance.puffs.Add((place.Flat(), Clock.Time, Chance.Value * MathF.Tau));
    }

    public override void Draw(DrawList list, Camera? camera)
    {
        if (puffs.Count == 0 || Sprite == null) return;
        list.Use(Sprite.Texture, Look);
        // Four corners for each bit, so 3 puffs reserve 3 * 6 * 4 = 72; the loops below must fill
        // exactly that many.
        var corners = list.AddQuads(puffs.Count * Bits * 4);
        var tex = Sprite.TexCoords;
        var corner = 0;
        foreach (var (at, born, turn) in puffs)
        {
            var age = (Clock.Time - born) / Seconds;
            // Spreading starts fast and slows down, while fading starts slowly: at age 0.5 both
            // out1 and the alpha factor are 0.75.
            var out1 = 1 - (1 - age) * (1 - age);
            var color = (Color * new Color(1, 1, 1, 1 - age * age)).Packed;
            for (var bit = 0; bit < Bits; bit++)
            {
                var (sin, cos) = MathF.SinCos(turn + bit * MathF.Tau / Bits);
                // The bits sit on a ring whose radius grows from 0.15 to 0.65, flattened to 0.8 of
                // its height and raised by 0.3.
                var middle = at + new Vector2(sin, cos * 0.8f) * (0.15f + 0.5f * out1) + new Vector2(0, 0.3f);
                // Large and small bits alternate, and each shrinks to 0.4 of its size by the end.
                var half = (bit % 2 == 0 ? 0.26f : 0.18f) * (1 - age * 0.6f);
                // Texture Y runs against world Y, so the lower corners take the texture's Max.Y.
                corners[corner++] = new(new(middle.X - half, middle.Y - half, Transform.Position.Z), new(tex.Min.X, tex.Max.Y), color);
                corners[corner++] = new(new(middle.X - half, middle.Y + half, Transform.Position.Z), tex.Min, color);
                corners[corner++] = new(new(middle.X + half, middle.Y + half, Transform.Position.Z), new(tex.Max.X, tex.Min.Y), color);
                corners[corner++] = new(new(middle.X + half, middle.Y - half, Transform.Position.Z), tex.Max, color);
            }
        }
    }

    protected override void OnCreated() => instance = this;

    protected override void OnDisabled() => puffs.Clear();

    protected override void OnUpdate()
    {
        var gone = 0;
        while (gone < puffs.Count && Clock.Time - puffs[gone].Born >= Seconds) gone++;
        if (gone > 0) puffs.RemoveRange(0, gone);
    }
}
