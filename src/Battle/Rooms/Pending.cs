namespace GameFramework;

/// <summary>Members of rooms, maps and signs that are being built; each goes as soon as its class has it.</summary>
internal static class Pending
{
    extension(Room room)
    {
        public int Width => 17;

        public int Height => 14;

        public bool IsCreated => false;

        public bool IsCurrentWaveCreated => false;

        public bool IsLastWave => true;
    }
}
