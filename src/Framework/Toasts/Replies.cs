namespace GameFramework;

/// <summary>How screens take the answers to requests.</summary>
public static class Replies
{
    /// <summary>Tells the player why a request was refused.</summary>
    /// <returns>Whether it succeeded.</returns>
    public static bool IsGranted(this NetworkGameData reply)
    {
        if (!reply.isSucceed) TipsUIManager.ShowTipsByCodeID(reply.responseCode);
        return reply.isSucceed;
    }
}
