namespace Zelk.Graphics.Models;

/// <summary>
/// What a part looks like, more or less finely cut. Each mesh is made when it is first wanted, or before on another thread; equal parts
/// share them.
/// </summary>
public sealed class Form(Func<Detail, Mesh> make)
{
    public static readonly Form Empty = new(Mesh.Empty);

    private readonly Mesh?[] meshes = new Mesh?[4];
    private readonly Task?[] prepared = new Task?[4];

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

    /// <summary>Makes the mesh and that of its shadow on another thread. Only the main thread asks for it.</summary>
    // Once for all parts that share it: each would keep a thread waiting, while making the mesh takes several.
    public Task Prepare(Detail detail) => prepared[(int)detail] ??= Task.Run(() => _ = (this[detail], this[Detail.Shadow]));
}
