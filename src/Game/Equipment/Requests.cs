using Google.Protobuf;

namespace GameFramework;

/// <summary>Asks the server for something that it may refuse.</summary>
internal static class Requests
{
    /// <summary>Sends a request. The player reads why it was refused; a broken line speaks for itself.</summary>
    /// <param name="request">What is asked.</param>
    /// <param name="done">Takes the reply of a request that succeeded.</param>
    /// <param name="answered">Comes before, and also after a refusal or when nothing could be sent.</param>
    public static void Ask<T>(IMessage request, Action<T> done, Action? answered = null) where T : class, IMessage =>
        Send(request, reply => done(reply.Message<T>()), answered);

    /// <summary>The same for replies that say nothing.</summary>
    public static void Ask(IMessage request, Action? done = null) => Send(request, _ => done?.Invoke(), null);

    private static void Send(IMessage request, Action<NetworkGameData> done, Action? answered) => NetworkSystem.Send(request, reply =>
    {
        answered?.Invoke();
        if (reply.IsGranted()) done(reply);
    });
}
