/*
 * Holds one particle's state; Particles.Age changes a copy and must write it back.
 */
using System.Numerics;

namespace Zelk.Graphics.Particles;

internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Life;
    public float Size;
    public float Turn;
    public float Spin;
    public uint Color;
}
