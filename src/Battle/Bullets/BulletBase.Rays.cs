/*
 * Grows rays and bending lines instead of moving them. A ray stretches its boxes and its scaled
 * part towards MaxDistance as flyTimer runs. In a polyline, segment i runs from point i to point i
 * + 1 and strikes with colliderList[i]; only its last point moves on, until AddPolyLineNode fixes
 * it at a bend and opens the next segment. InitRay resets all this for each shot, and
 * BeginPolyLine places the line once it is aimed. colliderList and fullSizes must match index by
 * index.
 */
using Zelk.Physics;
using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>Bullets that don't fly but grow: rays, and lines that bend at walls and units.</summary>
public partial class BulletBase
{
    // The scaled part is made three units long.
    private const float RayPartLength = 3;
    /// <summary>
    /// Least depth of a box, so that a ray of length 0 still has a shape.
    /// </summary>
    private const float Thin = 0.01f;

    /// <summary>
    /// Width and height come from the collider, while InitRay rewrites Z for each shot's reach.
    /// </summary>
    private readonly List<(Vector3 Center, Vector3 Size)> fullSizes = [];
    private readonly List<Ray> polyLineRenders = [];

    /// <summary>Part of the template that is stretched to the ray's length.</summary>
    [Authored] public SceneObject? rayScaleObject { get; set; }

    /// <summary>
    /// The lines are given the same points, so the first speaks for them.
    /// </summary>
    private Ray? FirstLine => polyLineRenders.Count > 0 ? polyLineRenders[0] : null;

    /// <summary>
    /// What is no box gets an empty entry, which keeps the indexes matched.
    /// </summary>
    private void RememberSize(Collider collider) =>
        fullSizes.Add(collider is BoxCollider box ? (box.Center, box.Size) : default);

    private void InitRay()
    {
        for (var i = 0; i < colliderList.Count; i++)
        {
            var (center, size) = fullSizes[i];
            fullSizes[i] = (center with { Z = MaxDistance * 0.5f }, size with { Z = MaxDistance });
            SetLength(i, 0);
        }
        if (Data.ballistic != BulletBallistic.PolyLine) return;
        // Drops the bends of the shot before.
        foreach (var line in polyLineRenders)
            line.PointCount = 2;
        // Init has just enabled every collider, also segments added by earlier shots; only the
        // first may strike now.
        for (var i = 0; i < colliderList.Count; i++)
            colliderList[i].Enabled = i == 0;
    }

    private void GrowRay()
    {
        if (moveDirection.LengthSquared() >= NoLength) Transform.Forward = moveDirection;
        var grown = flyTime > 0 ? Math.Clamp(flyTimer / flyTime, 0, 1) : 1;
        // 12 units take a scale of 4.
        if (rayScaleObject.IsAlive()) rayScaleObject.Transform.LocalScale = new(1, 1, grown * MaxDistance / RayPartLength);
        for (var i = 0; i < colliderList.Count; i++)
            SetLength(i, grown * fullSizes[i].Size.Z);
    }

    /// <summary>
    /// Keeps the near end at the origin: length 4 gives centre 2, so the box spans 0 to 4.
    /// </summary>
    private void SetLength(int collider, float length)
    {
        if (colliderList[collider] is not BoxCollider box) return;
        var (center, size) = fullSizes[collider];
        (box.Center, box.Size) = (center with { Z = length * 0.5f }, size with { Z = MathF.Max(length, Thin) });
    }

    /// <summary>
    /// Folds the line onto its start. The heading must be set already, as Place turns the collider
    /// by it.
    /// </summary>
    private void BeginPolyLine()
    {
        foreach (var line in polyLineRenders)
            for (var i = 0; i < line.PointCount; i++)
                line.SetPoint(i, startPosition);
        if (colliderList.Count > 0) Place(colliderList[0], startPosition);
    }

    private void GrowPolyLine()
    {
        foreach (var line in polyLineRenders)
            line.SetPoint(line.PointCount - 1, line.GetPoint(line.PointCount - 1) + moveDirection * frameDistance);
        if (FirstLine is { } first) SetLength(first.PointCount - 2, SegmentLength(first, first.PointCount - 2));
    }

    /// <summary>Bends the line: what it goes on from, and the wall that it has just left.</summary>
    private void AddPolyLineNode(Vector3 corner, Collider? hittedWall)
    {
        // The old end becomes the corner, and a new end starts on the same spot.
        foreach (var line in polyLineRenders)
        {
            line.PointCount++;
            line.SetPoint(line.PointCount - 2, corner);
            line.SetPoint(line.PointCount - 1, corner);
        }
        if (FirstLine is not { } first) return;
        // Measured again, because the corner may differ from where the end had grown to. With
        // three points this closes segment 0, and segment 1 begins.
        SetLength(first.PointCount - 3, SegmentLength(first, first.PointCount - 3));
        var segment = first.PointCount - 2;
        if (segment >= colliderList.Count) AddSegment();
        colliderList[segment].Enabled = true;
        // Callers set the new heading first, or the segment would point the old way.
        Place(colliderList[segment], corner);
        SetLength(segment, 0);
        // The new segment begins on this wall and would otherwise strike it at once.
        if (hittedWall != null) ignoredWalls.Add((colliderList[segment], hittedWall));
    }

    private void AddSegment()
    {
        var made = new SceneObject("Collider");
        made.Transform.SetParent(Transform);
        var box = made.AddComponent<BoxCollider>();
        box.IsShapeOnly = true;
        colliderList.Add(box);
        // Gives the new segment the first one's width and height.
        fullSizes.Add(fullSizes[0]);
    }

    private void Place(Collider collider, Vector3 place)
    {
        collider.Transform.Position = place;
        if (moveDirection.LengthSquared() >= NoLength) collider.Transform.Forward = moveDirection;
    }

    private static float SegmentLength(Ray line, int segment) => Vector3.Distance(line.GetPoint(segment), line.GetPoint(segment + 1));
}
