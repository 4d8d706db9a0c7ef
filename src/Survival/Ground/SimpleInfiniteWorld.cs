namespace GameFramework;

/// <summary>
/// Lays pieces of ground around the hero and takes them up behind. A chapter may keep it to a corridor or an arena.
/// </summary>
public sealed class SimpleInfiniteWorld : Component
{
    private const float Ahead = 2;

    private readonly Dictionary<(int X, int Y), SceneObject> spawnedChunks = [];
    private readonly Dictionary<(int X, int Y), int> chunkTypes = [];
    private readonly List<(int X, int Y)> far = [];
    private List<ChunkPool> chunkPools = [];
    private Transform? player;
    private Vector2 playerPosition;
    private float nextUpdate;

    [Authored] public ChunkSpawnMethod ChunkSpawnMethod { get; set; }

    /// <summary>The chapter's ground.</summary>
    public SceneObject? singleMapChunk { get; set; }

    public List<ChunkChoice> chunkChoices { get; set; } = [];

    /// <summary>Of one cell, in units.</summary>
    public Vector2 ChunkSize { get; set; }

    /// <summary>Whether the index bounds count along x.</summary>
    public bool IsAxisX { get; set; }

    /// <summary>Whether the index bounds count along y.</summary>
    public bool IsAxisY { get; set; }

    [Authored] public int MinXIdx { get; set; }

    [Authored] public int MaxXIdx { get; set; }

    [Authored] public int MinYIdx { get; set; }

    [Authored] public int MaxYIdx { get; set; }

    /// <summary>How near the hero ground lies, or farther where a wide window shows more.</summary>
    [Authored] public float MinDistance { get; set; } = 16;

    /// <summary>Seconds of game time between two looks around.</summary>
    [Authored] public float UpdateInterval { get; set; } = 0.25f;

    [Authored] public int PreloadChunks { get; set; } = 4;

    internal IReadOnlyDictionary<(int X, int Y), SceneObject> Chunks => spawnedChunks;

    public void SetPlayer(Transform followed) => player = followed;

    /// <summary>Begins anew; what the run before laid has gone with it.</summary>
    public void OnInit()
    {
        if (ChunkSpawnMethod == ChunkSpawnMethod.SingleChunk && singleMapChunk != null) chunkChoices = [new(singleMapChunk, 1)];
        spawnedChunks.Clear();
        chunkTypes.Clear();
        chunkPools = [.. chunkChoices.Select(static choice => new ChunkPool(choice.Chunk))];
        foreach (var pool in chunkPools)
            pool.Preload(PreloadChunks);
        nextUpdate = 0;
    }

    public void UpdateChunks()
    {
        var reach = Reach();
        RemoveFar(reach);
        SpawnNear(reach);
    }

    public Vector3 ChunkPosition((int X, int Y) cell) => new(cell.X * ChunkSize.X, cell.Y * ChunkSize.Y, 0);

    /// <summary>The cell's number along one axis.</summary>
    public static int GetIdxOneDir(float pos, float size)
    {
        var index = ((int)MathF.Floor(MathF.Abs(pos) / (size / 2)) + 1) / 2;
        return pos < 0 ? -index : index;
    }

    protected override void OnLateUpdate()
    {
        if (!player.IsAlive()) return;
        playerPosition = player.Position.Flat();
        if (Clock.Time < nextUpdate) return;
        nextUpdate = Clock.Time + UpdateInterval;
        UpdateChunks();
    }

    // To the corners of what is seen, and as far as the hero comes until the next look around.
    private float Reach() => MowManager.MowCamera is { IsRunning: true } camera
        ? Math.Max(MinDistance, camera.HalfHeight * MathF.Sqrt(1 + camera.Aspect * camera.Aspect) + Ahead)
        : MinDistance;

    private void RemoveFar(float reach)
    {
        far.Clear();
        foreach (var (cell, chunk) in spawnedChunks)
        {
            if (DistanceToChunk(cell) <= reach) continue;
            chunkPools[chunkTypes[cell]].Return(chunk);
            far.Add(cell);
        }
        foreach (var cell in far)
            spawnedChunks.Remove(cell);
    }

    private void SpawnNear(float reach)
    {
        if (chunkPools.Count == 0 || ChunkSize is not { X: > 0, Y: > 0 }) return;
        var (heroX, heroY) = (GetIdxOneDir(playerPosition.X, ChunkSize.X), GetIdxOneDir(playerPosition.Y, ChunkSize.Y));
        foreach (var (x, y) in ChunkUtils.GetDirections(reach, ChunkSize.X, ChunkSize.Y))
        {
            var cell = (X: heroX + x, Y: heroY + y);
            if (IsAxisX && (cell.X < MinXIdx || cell.X > MaxXIdx) || IsAxisY && (cell.Y < MinYIdx || cell.Y > MaxYIdx)) continue;
            if (DistanceToChunk(cell) >= reach) continue;
            if (!spawnedChunks.TryGetValue(cell, out var chunk)) spawnedChunks[cell] = chunk = chunkPools[LookOf(cell)].Take();
            chunk.Transform.Position = ChunkPosition(cell);
        }
    }

    // Ground that comes back looks as it did.
    private int LookOf((int X, int Y) cell) =>
        chunkTypes.TryGetValue(cell, out var look) ? look : chunkTypes[cell] = chunkChoices.RandomIndexByWeight(static choice => choice.Weight);

    private float DistanceToChunk((int X, int Y) cell)
    {
        var outside = Vector2.Abs(playerPosition - ChunkPosition(cell).Flat()) - ChunkSize / 2;
        return Vector2.Max(outside, Vector2.Zero).Length();
    }
}
