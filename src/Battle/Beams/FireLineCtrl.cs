using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>A beam of fire, drawn anew by its owner while it shows.</summary>
public sealed class FireLineCtrl : BindableBehaviour
{
    private Ray child = null!;
    private SceneObject FrostBeamImpact = null!;

    public void UpdateLine(Vector3 startpos, Vector3 endpos)
    {
        Beam.Draw(child, startpos, endpos);
        FrostBeamImpact.Transform.Position = endpos;
    }
}
