/*
 * Init hands over the ball and the target and draws at once; from then on each late update draws
 * the line anew between where the two are now.
 */
using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>Lightning from a ball to a unit, until its owner takes it away.</summary>
public sealed class LightingLineCtrl : BindableBehaviour
{
    private Ray child = null!;
    private SceneObject @break = null!;
    private Transform? ball_child;
    private BeamEnd target;

    public void Init(Transform child, EntityBase target)
    {
        (ball_child, this.target) = (child, new(target));
        Follow();
    }

    public void UpdateLine(Vector3 startpos, Vector3 endpos)
    {
        Beam.Draw(child, startpos, endpos);
        @break.Transform.Position = endpos;
    }

    protected override void OnLateUpdate() => Follow();

    protected override void OnDisabled()
    {
        // With no ball Follow does nothing, so a late update can't draw again before the next
        // Init.
        ball_child = null;
        child.SetPoints();
    }

    private void Follow()
    {
        if (ball_child.IsAlive()) UpdateLine(ball_child.Position, target.Follow());
    }
}
