using System.Numerics;

namespace Zelk.Desktop.Drawing;

/// <summary>A window that things fade out in towards its edges.</summary>
/// <param name="Edges">Left, lower, right and upper, in pixels from the lower left.</param>
/// <param name="Depth">How far inside each the full colour begins, in pixels.</param>
internal readonly record struct SoftWindow(Vector4 Edges, Vector4 Depth);
