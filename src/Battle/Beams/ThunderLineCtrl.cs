/*
 * UpdateEntity hands over both ends, draws at once and starts a count of 0.25 seconds, during
 * which each late update draws the line anew.
 */
using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>Lightning that leaps from one unit to another, and is gone after a moment.</summary>
public sealed class ThunderLineCtrl : BindableBehaviour
{
    private const float Seconds = 0.25f;

    private Ray child = null!;
    private BeamEnd from;
    private BeamEnd to;
    private float left;

    public void UpdateEntity(EntityBase from, EntityBase to)
    {
        (this.from, this.to, left) = (new(from), new(to), Seconds);
        Follow();
    }

    protected override void OnLateUpdate()
    {
        // Spent already: it must not be recycled a second time.
        if (left <= 0) return;
        left -= Clock.Delta;
        if (left > 0) Follow();
        else GameLogic.RecycleInstance(SceneObject);
    }

    private void Follow() => Beam.Draw(child, from.Follow(), to.Follow());
}
