using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>What a shape costs in a battle, without making it.</summary>
public static class ShapeCost
{
    /// <returns>Its corners; those that other solids cover are left out later.</returns>
    /// <exception cref="FormatException">The shape can't be read.</exception>
    public static int Corners(string shape) => ShapeText.Read(shape).Sum(static piece => piece.Solid[Detail.Plain].Points.Count);
}
