namespace GameFramework;

/// <summary>How screens take the answers to requests.</summary>
public static class Replies
{
    /// <summary>Tells the player why a request was refused.</summary>
    /// <returns>Whether it succeeded.</returns>
    public static bool IsGranted(this NetworkGameData reply)
    {
        if (reply.isSucceed || reply.IsTold) return reply.isSucceed;
        reply.IsTold = true;
        SoundSystem.PlayOneShot("UI_Error");
        TipsUIManager.ShowTipsByCodeID(reply.responseCode);
        return false;
    }
}
