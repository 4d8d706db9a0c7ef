namespace GameFramework;

/// <summary>An account that the server knows is never given up for a new one: not for an old token, and not without a question.</summary>
public static partial class LoginModel
{
    // The code with which the game server has refused the sign-in.
    private static int refusal;
    private static bool hasRenewedToken;

    // A token ends with its service, and when somebody signs in elsewhere.
    private static void SignInAgain()
    {
        var code = refusal;
        refusal = 0;
        if (hasRenewedToken) Tell(TipsUIManager.GetTextOfCode(code), RenewToken, 1940007, AskToSignIn);
        else RenewToken();
    }

    private static void RenewToken()
    {
        hasRenewedToken = true;
        // Whoever was in the game comes back behind the veil.
        IsReconnecting = HasEnteredLobby;
        GetToken(isRegistration: false);
    }

    /// <summary>Asks before another account takes the place of the one that this computer knows: its key may be the only one.</summary>
    internal static void AskToReplace(string identity, Action signIn)
    {
        if ((LocalSaveSystem.LoadPlatformUID() ?? LocalSaveSystem.LoadUsername()) is not { Length: > 0 } known
            || known == identity || identity == $"{UUID}")
        {
            signIn();
            return;
        }
        StopWaiting();
        ConfirmUI.Ask("", TextSystem.GetText(1900039), isReplaced =>
        {
            if (isReplaced) signIn();
            else LoadCachedAccount();
        }, ConfirmUI.ButtonLayout.NoClose, 1900040, 1900041, red: ConfirmUI.RedButton.Confirm);
    }
}
