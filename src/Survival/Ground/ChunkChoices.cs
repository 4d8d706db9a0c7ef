namespace GameFramework;

public enum ChunkSpawnMethod
{
    /// <summary>All ground looks the same.</summary>
    SingleChunk = 0,

    /// <summary>Each cell draws its look.</summary>
    RandomChunks = 1,
}

/// <summary>A look of the ground, and how often it comes.</summary>
public sealed record ChunkChoice(SceneObject Chunk, float Weight);

public static class IEnumerableExtensions
{
    /// <returns>The place of an element drawn by weight; 0 when there is none to draw.</returns>
    public static int RandomIndexByWeight<T>(this IReadOnlyList<T> list, Func<T, float> weight)
    {
        var drawn = list.Sum(weight) * Chance.Value;
        var sum = 0f;
        for (var i = 0; i < list.Count; i++)
            if (drawn <= (sum += weight(list[i])))
                return i;
        return 0;
    }
}
