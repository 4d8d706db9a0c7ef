namespace Zelk.Graphics.Models;

/// <summary>
/// What a part looks like, more or less finely cut. Each mesh is made when it is first wanted, or before on another thread; equal parts
/// share them.
/// </summary>
public sealed class Form(Func<Detail, Mesh> make)
{
    public static readonly Form Empty = new(Mesh.Empty);

    private readonly Mesh?[] meshes = new Mesh?[3];

    /// <summary>One mesh serves for all.</summary>
    public Form(Mesh mesh) : this(_ => mesh) { }

    public Mesh this[Detail detail]
    {
        get
        {
            if (meshes[(int)detail] is { } made) return made;
            lock (meshes)
                return meshes[(int)detail] ??= make(detail);
        }
    }

    /// <summary>Makes on another thread what a battle will show.</summary>
    internal Task Prepare() => meshes[(int)Detail.Plain] != null && meshes[(int)Detail.Shadow] != null
        ? Task.CompletedTask
        : Task.Run(() => _ = (this[Detail.Plain], this[Detail.Shadow]));
}
