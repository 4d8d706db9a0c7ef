namespace Zelk.Desktop.Editing;

/// <param name="x">The cell's column.</param>
/// <param name="y">The cell's row.</param>
/// <param name="idFrom">What it held before; 0 for nothing.</param>
/// <param name="idTo">What it holds now.</param>
public readonly record struct MapEditChangeElement(int x, int y, int idFrom, int idTo);

/// <summary>What one step of the history changed.</summary>
public sealed class MapEditChange
{
    public List<MapEditChangeElement> elements { get; } = [];
}
