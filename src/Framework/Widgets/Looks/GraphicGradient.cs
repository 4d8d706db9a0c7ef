using Zelk.Canvases;

namespace GameFramework;

/// <summary>Colours each quad of a graphic, so each letter or slice, from one side to the other.</summary>
public sealed class GraphicGradient : MeshEffect
{
    [Authored] private Color startColor = Color.Black;
    [Authored] private Color endColor = Color.White;
    [Authored] private Direction direction = Direction.TopToBottom;

    public enum Direction
    {
        LeftToRight = 0,
        RightToLeft = 1,
        BottomToTop = 2,
        TopToBottom = 3,
    }

    protected override void Modify(GraphicMesh mesh)
    {
        if (mesh.IsTriangles) return;
        var (start, end) = (startColor.Packed, endColor.Packed);
        var vertices = mesh.Vertices;
        for (var i = 0; i < vertices.Length; i++)
        {
            // Corners begin at the lower left and go round by the top.
            var (isRight, isTop) = (i % 4 >= 2, i % 4 is 1 or 2);
            var isEnd = direction switch
            {
                Direction.LeftToRight => isRight,
                Direction.RightToLeft => !isRight,
                Direction.BottomToTop => isTop,
                _ => !isTop,
            };
            vertices[i].Color = isEnd ? end : start;
        }
    }
}
