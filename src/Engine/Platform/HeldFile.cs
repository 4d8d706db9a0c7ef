namespace Zelk.Platform;

/// <summary>
/// Virus scanners, indexers and backups hold a new file for a moment. What it refuses meanwhile is tried again before anybody is told.
/// </summary>
internal static class HeldFile
{
    private const int Tries = 3;

    private static readonly TimeSpan pause = TimeSpan.FromSeconds(0.2);

    public static void Patiently(Action use) => Patiently(() =>
    {
        use();
        return true;
    });

    public static T Patiently<T>(Func<T> use)
    {
        for (var left = Tries - 1; ; left--)
            try
            {
                return use();
            }
            catch (Exception exception) when (left > 0 && exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(pause);
            }
    }
}
