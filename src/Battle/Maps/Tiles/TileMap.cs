namespace GameFramework;

/// <summary>Lays a grid over its object's plane, upright (x, y) or on the ground (x, z), and tells cells from places.</summary>
public sealed partial class TileMap : Component
{
    private const float InnerShare = 0.8660254f;

    private float sinX;
    private float cosX;
    private float sinY;
    private float cosY;

    [Authored] public int MapWidth { get; private set; } = 25;

    [Authored] public int MapHeight { get; private set; } = 25;

    /// <summary>The edge of a square cell.</summary>
    [Authored] public float GridSize { get; private set; } = 1;

    /// <summary>The first axis of the freestyle layout, in degrees.</summary>
    [Authored] public float XRotation { get; private set; } = 30;

    /// <summary>The second axis of the freestyle layout, in degrees.</summary>
    [Authored] public float YRotation { get; private set; } = 60;

    [Authored] public float IsoWidth { get; private set; } = 3;

    [Authored] public float IsoHeight { get; private set; } = 1.5f;

    /// <summary>From a hexagon's centre to its corners.</summary>
    [Authored] public float OuterRadius { get; private set; } = 0.5f;

    [Authored] public HexOrientation Orientation { get; private set; } = HexOrientation.PointySideUp;

    [Authored] public Layout MapLayout { get; private set; } = Layout.IsometricDiamond;

    /// <summary>The grid stands upright; otherwise it lies on the ground.</summary>
    [Authored] public bool Is2DMode { get; set; } = true;

    public float IsoHalfWidth { get; private set; }

    public float IsoHalfHeight { get; private set; }

    /// <summary>Where a freestyle cell's origin lies within the box around the cell, as a share of its size.</summary>
    public Vector2 FreestylePivot { get; private set; }

    public float FreestyleWidth { get; private set; }

    public float FreestyleHeight { get; private set; }

    /// <summary>From a hexagon's centre to its edges.</summary>
    public float InnerRadius { get; private set; }

    public Vector3[] HexCornersOffset { get; } = new Vector3[6];

    public void Initialize()
    {
        UpdateDerived();
        mapLength = MapWidth * MapHeight;
        if (sceneObjectArray.Length != mapLength) sceneObjectArray = new SceneObject?[mapLength];
    }

    /// <summary>Changes the number of cells. What they hold stays in its order, which is another place once the width differs.</summary>
    public void ResizeMap(int newWidth, int newHeight)
    {
        if (newWidth < 1 || newHeight < 1 || (newWidth, newHeight) == (MapWidth, MapHeight)) return;
        (MapWidth, MapHeight) = (newWidth, newHeight);
        UpdateDerived();
        mapLength = newWidth * newHeight;
        Array.Resize(ref sceneObjectArray, mapLength);
    }

    public void ChangeMode(bool is2DMode)
    {
        Is2DMode = is2DMode;
        UpdateHexCornerOffset();
    }

    public void ChangeLayout(Layout layout) => MapLayout = layout;

    public void ResizeGrid(float size) => GridSize = size;

    public void ResizeHexGrid(float outerRadius)
    {
        OuterRadius = outerRadius;
        UpdateHexInnerRadius();
        UpdateHexCornerOffset();
    }

    public void ResizeHexOrientation(HexOrientation orientation)
    {
        Orientation = orientation;
        UpdateHexCornerOffset();
    }

    public void ResizeIso(float width, float height)
    {
        (IsoWidth, IsoHeight) = (width, height);
        UpdateIsoHalfValue();
        UpdateFreestyle();
    }

    public void ChangeFreestyleRotation(float x, float y)
    {
        (XRotation, YRotation) = (x, y);
        UpdateFreestyle();
    }

    public void UpdateIsoHalfValue() => (IsoHalfWidth, IsoHalfHeight) = (IsoWidth * 0.5f, IsoHeight * 0.5f);

    public void UpdateFreestyle()
    {
        (sinX, cosX) = MathF.SinCos(Angles.ToRadians(XRotation));
        (sinY, cosY) = MathF.SinCos(Angles.ToRadians(YRotation));
        (FreestyleWidth, FreestyleHeight) = (sinY * IsoHeight + cosX * IsoWidth, cosY * IsoHeight + sinX * IsoWidth);
        FreestylePivot = new(sinY * IsoHeight / FreestyleWidth, 0);
    }

    public void UpdateHexInnerRadius() => InnerRadius = OuterRadius * InnerShare;

    public void UpdateHexCornerOffset()
    {
        var (far, near, edge) = (OuterRadius, OuterRadius / 2, InnerRadius);
        ReadOnlySpan<Vector2> corners = Orientation == HexOrientation.PointySideUp
            ? [new(-edge, -near), new(0, -far), new(edge, -near), new(edge, near), new(0, far), new(-edge, near)]
            : [new(-near, -edge), new(near, -edge), new(far, 0), new(near, edge), new(-near, edge), new(-far, 0)];
        for (var i = 0; i < corners.Length; i++)
            HexCornersOffset[i] = OnPlane(corners[i]);
    }

    protected override void OnCreated() => Initialize();

    private void UpdateDerived()
    {
        UpdateIsoHalfValue();
        UpdateFreestyle();
        UpdateHexInnerRadius();
        UpdateHexCornerOffset();
    }
}
