namespace GameFramework;

/// <summary>How far a room of waves has come.</summary>
public sealed class WaveRoomGameData
{
    public int waveIndex;
    public int waveCount;

    /// <summary>Seconds between two waves.</summary>
    public float waveDelta;

    public void Reset() => (waveIndex, waveCount, waveDelta) = (0, 0, 0);
}
