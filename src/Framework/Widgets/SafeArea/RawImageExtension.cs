using Zelk.Canvases;

namespace GameFramework;

public static class RawImageExtension
{
    /// <summary>Makes the image as large as fits into its own rectangle without distorting its texture.</summary>
    /// <param name="image">One that is turned by a quarter fits the other way round.</param>
    /// <param name="padding">The share of the room that stays free.</param>
    /// <returns>The size it took.</returns>
    public static Vector2 PreserveAspect(this RawImage image, float padding = 0)
    {
        if (image.Texture is not { } texture) return image.Rect.Size = Vector2.Zero;
        var room = image.Rect.Size * (1 - padding);
        if (MathF.Round(image.Transform.LocalAngles.Z) % 180 == 90) room = new(room.Y, room.X);
        var size = new Vector2(texture.Width, texture.Height);
        return image.Rect.Size = size * Math.Min(room.X / size.X, room.Y / size.Y);
    }
}
