using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;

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

    internal virtual void Draw(DrawList list, float alpha, Rect? clip) =>
        UpdateMesh().Draw(list, Rect.ToWorld, alpha, Material ?? Material.Default, clip);

    /// <summary>Builds the mesh if something changed.</summary>
    private protected GraphicMesh UpdateMesh()
    {
        var size = Rect.Size;
        if (isStale || size != builtSize) Build(size);
        return mesh;
    }

    /// <summary>Fills the empty mesh, in the space whose origin is the pivot: <see cref="RectTransform.Rect"/> gives the room.</summary>
    protected abstract void BuildMesh(GraphicMesh mesh);

    protected override void OnEnabled() => MarkStale();

    protected override void OnDisabled() => Canvas.MarkStale(Rect);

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
