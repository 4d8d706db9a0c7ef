using System.Numerics;

namespace Zelk.Graphics;

public enum BlendMode { Normal, Additive }

/// <summary>How something is drawn besides its picture: the effect (a shader the window knows by name), its numbers, and how it mixes with what is below.</summary>
public sealed class Material(string name)
{
    public static readonly Material Default = new("Default");

    /// <summary>Lights up what lies behind.</summary>
    public static readonly Material Glow = new("Glow") { Blend = BlendMode.Additive };

    /// <summary>Takes the colours away, as from what is off.</summary>
    public static readonly Material Gray = new("Gray") { Effect = "gray", Parameters = new(1, 0, 0, 0) };

    public string Name { get; } = name;

    /// <summary>A shader's name below content/shaders; empty for the plain one.</summary>
    public string Effect { get; init; } = "";

    public BlendMode Blend { get; init; }

    /// <summary>Four numbers the effect may read; what they mean is the effect's matter.</summary>
    public Vector4 Parameters { get; set; }
}
