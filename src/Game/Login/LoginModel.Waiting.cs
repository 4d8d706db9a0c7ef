namespace GameFramework;

/// <summary>
/// Whatever is lost, refused or damaged on the way: no stretch of the sign-in that goes on without the player takes longer than
/// <see cref="LongestWait"/>, and each ends in a question.
/// </summary>
public static partial class LoginModel
{
    private const float LongestWait = 30;

    private static Action? giveUp;
    private static int waits;

    /// <summary>Begins a stretch, in place of the one before.</summary>
    /// <param name="end">What comes when nothing did.</param>
    private static void WaitOrElse(Action end)
    {
        giveUp = end;
        Watch(++waits).Forget();
    }

    /// <summary>The player has something to do, or is in.</summary>
    private static void StopWaiting()
    {
        waits++;
        giveUp = null;
    }

    private static async Task Watch(int wait)
    {
        await Wait.UnscaledSeconds(LongestWait);
        if (wait != waits) return;
        Logger.E("登录超时，尚未收到：" + string.Join(", ", FirstAnswers.Missing));
        GiveUp();
    }

    private static void GiveUp()
    {
        var end = giveUp;
        StopWaiting();
        end?.Invoke();
    }

    /// <summary>Takes an answer. One that can't be used ends the stretch as if it had never come.</summary>
    internal static void Take(Action answer)
    {
        try
        {
            answer();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            GiveUp();
        }
    }

    /// <summary>Asks the login service for what the sign-in can't go on without.</summary>
    /// <param name="service">The path below the service's address.</param>
    /// <param name="request">None sends an empty body.</param>
    /// <param name="failure">Tells the player that there is no answer.</param>
    /// <param name="again">Asks once more.</param>
    /// <param name="take">Gets the answer, which may be a refusal.</param>
    /// <param name="isPatient">Tries several times before the player is asked.</param>
    private static void Ask<T>(string service, object? request, int failure, Action again, Action<HTTPResponseData<T>> take, bool isPatient = false)
    {
        var started = run;
        WaitOrElse(() => Tell(failure, again));
        if (isPatient) LoginService.PostUntilAnswered<T>(service, request, response => Take(() => take(response)), () => started == run);
        else LoginService.Post<T>(service, request, response =>
        {
            if (started != run) return;
            if (response == null) GiveUp();
            else Take(() => take(response));
        });
    }
}
