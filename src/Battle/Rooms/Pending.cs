namespace GameFramework;

/// <summary>Members of rooms, maps and signs that are being built; each goes as soon as its class has it.</summary>
internal static class Pending
{
    extension(MoveJoy joy)
    {
        public static void ResetToInitial() { }

        public void SetEnabled(bool enabled) { }
    }

    extension(FloatingText)
    {
        public static void RecycleAll() { }
    }
}
