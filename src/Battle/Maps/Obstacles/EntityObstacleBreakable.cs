/*
 * Swaps an obstacle between two models, an intact one with a collider and a broken one. Creation
 * gathers the renderers of both trees once, and each later swap goes through these lists. Enabling
 * shows the whole model; PlayBrokenAnimation shows the pieces and takes the obstacle out of path
 * finding.
 */
using Zelk.Graphics.Models;
using Zelk.Physics;

namespace GameFramework;

/// <summary>An obstacle that the hero can shoot to pieces. It comes back whole in the next room.</summary>
public sealed class EntityObstacleBreakable : PauseObject
{
    private readonly List<Part> intactRenderers = [];
    private readonly List<Part> brokenRenderers = [];
    private SceneObject intactObject = null!;
    private Collider intactCollider = null!;
    private SceneObject brokenObject = null!;

    public void PlayBrokenAnimation()
    {
        ShowIntactObjectVisibile(false);
        SetBrokenObjectVisibie(true);
        MapCreator.RemoveObstacleFromPathFinding(SceneObject);
    }

    public void ShowIntactObjectVisibile(bool visible)
    {
        foreach (var part in intactRenderers)
            part.Enabled = visible;
        intactCollider.Enabled = visible;
    }

    /// <summary>The pieces lie flat on the floor, however the obstacle stood.</summary>
    public void SetBrokenObjectVisibie(bool visible)
    {
        brokenObject.SetActive(visible);
        brokenObject.Transform.Rotation = Quaternion.Identity;
        // Only the height changes: pieces at (3, 1.2, 5) end at (3, 0, 5).
        brokenObject.Transform.Position = brokenObject.Transform.Position with { Y = 0 };
        foreach (var part in brokenRenderers)
            part.Enabled = visible;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Parts on inactive children count too, so either model may be inactive at this point.
        intactObject.GetComponentsInTree(intactRenderers, includeInactive: true);
        brokenObject.GetComponentsInTree(brokenRenderers, includeInactive: true);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowIntactObjectVisibile(true);
        SetBrokenObjectVisibie(false);
    }
}
