using System.Numerics;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Layouts;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

/// <summary>Something drawn on a canvas within its object's rectangle. Its mesh is built again only when something about it changed.</summary>
public abstract class Graphic : Component
{
    private readonly GraphicMesh mesh = new();
    private bool isStale = true;
    private Rect builtFor;

    [Authored] public Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>None draws plainly.</summary>
    [Authored]
    public Material? Material
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Canvas.MarkStale(SceneObject?.Transform);
        }
    }

    /// <summary>Whether pointers hit it. What is not hit lets them through to what lies behind.</summary>
    [Authored] public bool RaycastTarget { get; set { field = value; Canvas.MarkStale(SceneObject?.Transform); } } = true;

    public RectTransform Rect => (RectTransform)Transform;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>The size its picture was drawn for, in design units; 0 when it has none.</summary>
    public virtual Vector2 NativeSize => default;

    /// <summary>Gives the rectangle the picture's own size.</summary>
    public void SetNativeSize()
    {
        if (NativeSize is not { X: > 0, Y: > 0 } size) return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.Size = size;
    }

    /// <summary>Has the mesh built anew before it is drawn again.</summary>
    public void MarkStale()
    {
        isStale = true;
        Canvas.MarkStale(SceneObject?.Transform);
    }

    internal virtual void Draw(DrawList list, in CanvasLook look) =>
        UpdateMesh().Draw(list, Rect.ToWorld, look.Alpha, look.Paint(Material), look.Clip);

    /// <summary>For values that the mesh is built from.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkStale();
    }

    /// <summary>Builds the mesh if something changed.</summary>
    private protected GraphicMesh UpdateMesh()
    {
        var place = Rect.Rect;
        if (isStale || place != builtFor) Build(place);
        return mesh;
    }

    /// <summary>Fills the empty mesh, in the space whose origin is the pivot: <see cref="RectTransform.Rect"/> gives the room.</summary>
    protected abstract void BuildMesh(GraphicMesh mesh);

    protected override void OnEnabled() => Canvas.MarkStale(Rect);

    protected override void OnDisabled() => Canvas.MarkStale(Rect);

    protected override void OnAuthoredChange()
    {
        if (this is ILayoutSized) LayoutSolver.Mark(SceneObject?.Transform as RectTransform);
    }

    private void Build(Rect place)
    {
        builtFor = place;
        mesh.Clear();
        try
        {
            BuildMesh(mesh);
            foreach (var component in SceneObject.Components)
                if (component is MeshEffect effect)
                    effect.Modify(mesh);
            // What only takes touches often covers the whole screen, and would cost as much as a picture.
            if (mesh.IsClear) mesh.Clear();
        }
        catch (Exception exception)
        {
            mesh.Clear();
            EngineLog.Error($"{GetType().Name} on \"{SceneObject.Name}\" could not be drawn", exception);
        }
        // Last, since building may set values of its own.
        isStale = false;
    }
}
