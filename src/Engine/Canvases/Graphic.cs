using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Canvases;

/// <summary>Something drawn on a canvas within its object's rectangle. Its mesh is built again only when something about it changed.</summary>
public abstract class Graphic : Component
{
    private readonly GraphicMesh mesh = new();
    private bool isStale = true;
    private System.Numerics.Vector2 builtSize;

    [Authored]
    public Color Color
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkStale();
        }
    } = Color.White;

    /// <summary>None draws plainly.</summary>
    [Authored]
    public Material? Material
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Canvas.MarkStale(Rect);
        }
    }

    /// <summary>Whether pointers hit it. What is not hit lets them through to what lies behind.</summary>
    [Authored] public bool RaycastTarget { get; set { field = value; Canvas.MarkStale(Rect); } } = true;

    public RectTransform Rect => (RectTransform)Transform;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>Has the mesh built anew before it is drawn again.</summary>
    public void MarkStale()
    {
        isStale = true;
        Canvas.MarkStale(SceneObject?.Transform);
    }

    internal void Draw(DrawList list, float alpha, Rect? clip)
    {
        var size = Rect.Size;
        if (isStale || size != builtSize) Build(size);
        var toWorld = Rect.ToWorld;
        if (SnapsToPixels) Snap(ref toWorld);
        mesh.Draw(list, toWorld, alpha, Material ?? Material.Default, clip);
    }

    /// <summary>Fills the empty mesh, in the space whose origin is the pivot: <see cref="RectTransform.Rect"/> gives the room.</summary>
    protected abstract void BuildMesh(GraphicMesh mesh);

    /// <summary>Whether it is drawn on whole pixels while it stands upright.</summary>
    private protected virtual bool SnapsToPixels => false;

    protected override void OnEnabled() => MarkStale();

    protected override void OnDisabled() => Canvas.MarkStale(Rect);

    private static void Snap(ref System.Numerics.Matrix4x4 toWorld)
    {
        if (toWorld.M11 != 1 || toWorld.M22 != 1) return;
        // The canvas's middle may lie between two pixels.
        var (scale, half) = (Display.Scale, Display.PixelSize / 2);
        toWorld.M41 = (MathF.Round(toWorld.M41 * scale + half.X) - half.X) / scale;
        toWorld.M42 = (MathF.Round(toWorld.M42 * scale + half.Y) - half.Y) / scale;
    }

    private void Build(System.Numerics.Vector2 size)
    {
        isStale = false;
        builtSize = size;
        mesh.Clear();
        BuildMesh(mesh);
        foreach (var component in SceneObject.Components)
            if (component is IMeshEffect effect)
                effect.Modify(mesh);
    }
}
