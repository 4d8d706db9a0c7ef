namespace Zelk.Graphics.Models;

/// <summary>What a part looks like, more or less finely cut. Each mesh is made when it is first wanted; equal parts share them.</summary>
public sealed class Form(Func<Detail, Mesh> make)
{
    public static readonly Form Empty = new(Mesh.Empty);

    private readonly Mesh?[] meshes = new Mesh?[4];

    /// <summary>One mesh serves for all.</summary>
    public Form(Mesh mesh) : this(_ => mesh) { }

    public Mesh this[Detail detail] => meshes[(int)detail] ??= make(detail);
}
