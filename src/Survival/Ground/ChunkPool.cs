/*
 * Lends out clones of one template: Take reuses a waiting chunk or makes one, and Return hides it
 * for the next Take, or destroys it once 25 wait.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>Pieces of ground of one look: a few wait, the rest is made and destroyed.</summary>
internal sealed class ChunkPool(SceneObject template)
{
    private const int MostIdle = 25;

    private readonly Stack<SceneObject> idle = new();

    public SceneObject Take()
    {
        if (!idle.TryPop(out var chunk)) return template.Clone(GameNode.MowWorldNode);
        chunk.SetActive(true);
        return chunk;
    }

    public void Return(SceneObject chunk)
    {
        // A chunk returned twice would otherwise be lent to two cells at once.
        if (idle.Contains(chunk)) return;
        if (idle.Count >= MostIdle)
        {
            chunk.Destroy();
            return;
        }
        chunk.SetActive(false);
        idle.Push(chunk);
    }

    public void Preload(int count)
    {
        // ToArray takes them all before any goes back; one by one, the same chunk would be taken
        // again.
        var made = Enumerable.Range(0, count).Select(_ => Take()).ToArray();
        foreach (var chunk in made)
            Return(chunk);
    }
}
