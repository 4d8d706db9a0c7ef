namespace GameFramework;

/// <summary>
/// A battle whose end the server could not keep, as on a full disk. On the server another battle would take its place, so its end is told
/// again before.
/// </summary>
public static class UnpaidBattle
{
    private static Action<NetworkCallback>? report;
    private static Action<NetworkGameData>? take;

    // Those who wait for the answer.
    private static Action<bool>? waiting;

    static UnpaidBattle() => Statics.Register(typeof(UnpaidBattle), static () => (report, take, waiting) = (null, null, null), isOfAccount: true);

    /// <param name="tell">Tells the server how the battle ended.</param>
    /// <param name="takePay">Hears what that brought.</param>
    public static void Keep(Action<NetworkCallback> tell, Action<NetworkGameData> takePay) => (report, take) = (tell, takePay);

    /// <summary>Has the server count the last battle, if it could not before.</summary>
    /// <param name="then">Hears whether another one may begin.</param>
    public static void Settle(Action<bool> then)
    {
        if (report is not { } tell)
        {
            then(true);
            return;
        }
        waiting += then;
        if (waiting == then) tell(Hear);
    }

    private static void Hear(NetworkGameData data)
    {
        var (pay, heard) = (take, waiting);
        waiting = null;
        if (data.IsDecided) (report, take) = (null, null);
        if (data.isSucceed) pay?.Invoke(data);
        heard?.Invoke(data.IsDecided);
    }
}
