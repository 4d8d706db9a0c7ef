namespace Zelk.Graphics.Models;

/// <summary>How finely a shape is cut into triangles.</summary>
public enum Detail
{
    /// <summary>For portraits and whatever else is seen from near.</summary>
    Fine,

    /// <summary>The same to the eye from where the battle's camera stands, on dense screens too.</summary>
    Plain,

    /// <summary>The same to the eye in a battle on a screen of the design's size.</summary>
    Small,

    /// <summary>Just enough to throw a soft shadow; it has no colours and no normals.</summary>
    Shadow,
}
