/*
 * Stretches a textured line between two points and scrolls its texture, repeating the picture
 * every 3 units.
 */
using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>Draws a beam whose picture runs along it.</summary>
internal static class Beam
{
    private const float PictureLength = 3;
    private const float PicturesPerSecond = 8;

    public static void Draw(Ray line, Vector3 from, Vector3 to)
    {
        line.SetPoints(from, to);
        line.TextureScale = new(Vector3.Distance(from, to) / PictureLength, 1);
        // Moves on with each call, so Draw belongs once in a frame.
        line.TextureOffset -= new Vector2(Clock.Delta * PicturesPerSecond, 0);
    }
}
