using System.Numerics;
using Zelk.Graphics;

namespace Zelk.Desktop.Drawing;

/// <summary>Draws the solid things of the world.</summary>
internal interface IModelDrawer
{
    /// <summary>
    /// Draws what the camera sees, before anything flat. The target is bound and cleared; depth is tested and written. Whatever
    /// else is switched on must be switched off again.
    /// </summary>
    /// <param name="camera">Who looks.</param>
    /// <param name="toClip">From the world into the picture; the world's left-handedness is dealt with in it.</param>
    /// <returns>How many draw calls it took.</returns>
    int Draw(Camera camera, in Matrix4x4 toClip);
}
