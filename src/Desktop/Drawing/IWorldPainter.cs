using System.Numerics;
using Zelk.Graphics;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.Drawing;

/// <summary>Paints what is solid in the world: models with their shadows and the lines around them.</summary>
internal interface IWorldPainter
{
    /// <summary>Begins with what a camera sees. Until <see cref="Finish"/> the calling thread is free for other things.</summary>
    /// <param name="camera">Who looks.</param>
    /// <param name="size">How many pixels are painted; the target may have more.</param>
    /// <param name="ground">What the picture is filled with first; none leaves what the cameras before drew.</param>
    void Begin(Camera camera, Vector2 size, Color? ground);

    /// <summary>Ends painting, and has flat things come next: depth is tested, so that they stand among the models.</summary>
    /// <param name="camera">The one of <see cref="Begin"/>.</param>
    /// <param name="target">What takes the picture in the end; none is the window.</param>
    DrawCost Finish(Camera camera, RenderTexture? target);

    /// <summary>Brings the picture to its target after the last camera that belongs to it.</summary>
    void Show(Camera camera, RenderTexture? target);
}
