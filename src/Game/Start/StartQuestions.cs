using Zelk.Platform;

namespace GameFramework;

/// <summary>What the player has to hear or decide before the sign-in. The start finds it out, but has no screen yet to ask on.</summary>
public static class StartQuestions
{
    // The texts are there later than the questions.
    private static readonly Queue<Action<Action>> waiting = new();

    static StartQuestions() => Statics.Register(typeof(StartQuestions), waiting.Clear);

    /// <summary>The game can't be played as things are: the player may try again or leave.</summary>
    public static void Refuse(int textID, params object[] values) => waiting.Enqueue(_ =>
        ConfirmUI.Ask("", TextSystem.Format(textID, values), static again =>
        {
            if (again) Application.Restart();
            else Application.Quit();
        }, ConfirmUI.ButtonLayout.NoClose, 1010082, 1010081, red: ConfirmUI.RedButton.Cancel));

    /// <summary>Says something, and the game goes on.</summary>
    public static void Tell(int textID, params object[] values) => waiting.Enqueue(next =>
        ConfirmUI.Ask("", TextSystem.Format(textID, values), _ => next(), ConfirmUI.ButtonLayout.OnlyConfirm));

    /// <summary>Offers the accounts that have played here, one after another, to a player who comes without one.</summary>
    public static void Offer(IEnumerable<(string Identity, string Name, int Level)> accounts)
    {
        var offered = new Queue<(string Identity, string Name, int Level)>(accounts);
        waiting.Enqueue(AskNext);

        void AskNext(Action next)
        {
            if (!offered.TryDequeue(out var account))
            {
                next();
                return;
            }
            ConfirmUI.Ask("", TextSystem.Format(1940005, account.Name, account.Level), isTaken =>
            {
                if (!isTaken)
                {
                    AskNext(next);
                    return;
                }
                LocalSaveSystem.SavePlatformUID(account.Identity);
                next();
            }, ConfirmUI.ButtonLayout.NoClose, 1940006, 1940007);
        }
    }

    /// <summary>Asks one after another, and goes on after the last answer.</summary>
    internal static void AskAll(Action next)
    {
        if (waiting.TryDequeue(out var ask)) ask(() => AskAll(next));
        else next();
    }
}
