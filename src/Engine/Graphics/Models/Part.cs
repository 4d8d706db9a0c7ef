using Zelk.Graphics.Shapes;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Graphics.Models;

/// <summary>A rigid piece of a model: a few solids that <see cref="Shape"/> describes, or a mesh from a file.</summary>
public sealed class Part : Component
{
    // On a screen of the design's size.
    private const float PixelsPerUnitInBattle = 75;

    private Form? form;

    /// <summary>The solids the part is made of; docs/models.md tells how they are written.</summary>
    [Authored] public string Shape { get; set { field = value; MarkStale(); } } = "";

    /// <summary>A mesh file in the place of the shape.</summary>
    [Authored] public Mesh? File { get; set { field = value; MarkStale(); } }

    /// <summary>Multiplies the paint.</summary>
    [Authored] public Color Tint { get; set; } = Color.White;

    /// <summary>A named look that replaces the tint, such as a stage's water.</summary>
    [Authored] public Material? Material { get; set; }

    /// <summary>The model that shows this part.</summary>
    internal Model? Owner { get; set; }

    public Form Form => form ??= File != null ? new Form(File) : ShapeMeshes.Get(Shape, SceneObject.Name);

    /// <summary>As fine as it gets.</summary>
    public Mesh Mesh => Form[Detail.Fine];

    /// <summary>Has other threads make what a battle will show of the part: when first drawn, that would hold up the frame.</summary>
    /// <param name="isPortrait">It will be seen from near instead.</param>
    public Task Prepare(bool isPortrait = false) => Form.Prepare(isPortrait ? Detail.Fine : ModelList.DetailAt(PixelsPerUnitInBattle * Display.Scale));

    protected override void OnEnabled()
    {
        var model = SceneObject.GetComponentInParents<Model>() ?? SceneObject.AddComponent<Model>();
        if (model != Owner) model.MarkStale();
    }

    private void MarkStale()
    {
        form = null;
        SceneObject?.GetComponentInParents<Model>()?.MarkStale();
    }
}
